import { useQuery } from '@tanstack/react-query'
import { mostrarLugar } from '@/components/documentario/lugares'
import { MostrarImagens } from '@/components/images/MostrarImagens'
import { abrirPastaDoProjeto } from '@/pagina/acoes/abrir-pasta'
import { animarCenasLocais } from '@/pagina/acoes/animacao-local'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { manterAntigas } from '@/pagina/acoes/imagens/manter-imagens'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { totalTomadas } from '@/pagina/estado/derivados'
import { useProximoPasso } from '@/pagina/estado/passos'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { recusar } from '@/pagina/estado/tela'

/** Once every image is there: makes the scenes move, and leads on to the editing. */
export function BotaoAnimacao({ principal }: { principal: boolean }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const tomadas = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const editando = useProjeto((projeto) => projeto.etapaSolicitada === 4)
  const proximo = useProximoPasso()
  const naVez = proximo === 'clipes' || (proximo === 'filme' && !editando)
  const modo = useModoAnimacao()
  const { data: resumo } = useQuery({ ...consultaAnimacoesLocais(slug), enabled: modo === 'ffmpeg' && slug !== '' })
  const animando = useTarefa('animacao')
  const decisaoPendente = useDecisaoDuracaoPendente()
  const animar = async () => {
    // Until then there is no editing to go on to.
    if (decisaoPendente) {
      mostrarLugar('decisaoDuracao', 'center')
      recusar('Decida primeiro se a duração da narração fica como está.')
      return
    }
    if (!(await manterAntigas())) return
    if (modo === 'agnes') mudarProjeto({ etapaSolicitada: 4 })
    else await animarCenasLocais()
    mostrarLugar('edicao')
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      <button
        type="button"
        className={`botao ${principal && naVez ? 'botao-principal' : 'min-h-11'}`}
        disabled={!!animando}
        onClick={animar}
      >
        {animando
          ? `⏳ ${animando.mensagem || 'Preparando animações...'}`
          : resumo?.completo
            ? '🎬 Continuar para edição'
            : `🎬 Gerar ${resumo?.pendentes ?? tomadas} animações locais e continuar para edição`}
      </button>
      {!!resumo?.concluidas && !resumo.completo && (
        <p className="text-sm text-suave">
          {resumo.concluidas} de {resumo.total} animações prontas — o próximo clique retoma somente as pendentes.
        </p>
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
