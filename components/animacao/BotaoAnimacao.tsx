import { MostrarImagens } from '@/components/images/MostrarImagens'
import { abrirPastaDoProjeto } from '@/pagina/acoes/abrir-pasta'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { useProjeto } from '@/pagina/estado/projeto'
import { AnimarLocais } from './AnimarLocais'
import { ProducaoHibrida } from './ProducaoHibrida'

/** Once every image is there: makes the scenes move, and leads on to the editing. */
export function BotaoAnimacao({ principal }: { principal: boolean }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const hibrido = useModoAnimacao() === 'hybrid' && slug !== ''
  return (
    <div className="grid grid-cols-1 gap-3">
      {hibrido ? (
        <ProducaoHibrida key={slug} slug={slug} principal={principal} />
      ) : (
        <AnimarLocais principal={principal} />
      )}
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => abrirPastaDoProjeto(slug)}>
          📁 Abrir pasta do projeto
        </button>
        <MostrarImagens className="botao-quieto botao-pequeno" />
      </div>
    </div>
  )
}
