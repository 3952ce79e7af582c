import { useQuery } from '@tanstack/react-query'
import { mostrarLugar } from '@/components/documentario/lugares'
import { animarCenasLocais } from '@/pagina/acoes/animacao-local'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { totalTomadas } from '@/pagina/estado/derivados'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { BotaoAnimar } from './BotaoAnimar'

/** Moves the pictures on this machine that have no clip yet, and leads on to the editing. */
export function AnimarLocais({ principal }: { principal: boolean }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const tomadas = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const modo = useModoAnimacao()
  const { data: resumo } = useQuery({ ...consultaAnimacoesLocais(slug), enabled: modo !== 'agnes' && slug !== '' })
  const animar = async () => {
    if (modo === 'agnes') mudarProjeto({ etapaSolicitada: 4 })
    else await animarCenasLocais()
    mostrarLugar('edicao')
  }
  return (
    <>
      <BotaoAnimar principal={principal} animar={animar}>
        {resumo?.completo
          ? '🎬 Continuar para edição'
          : `🎬 Gerar ${resumo?.pendentes ?? tomadas} animações locais e continuar para edição`}
      </BotaoAnimar>
      {!!resumo?.concluidas && !resumo.completo && (
        <p className="text-sm text-suave">
          {resumo.concluidas} de {resumo.total} animações prontas — o próximo clique retoma somente as pendentes.
        </p>
      )}
    </>
  )
}
