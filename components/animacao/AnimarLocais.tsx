import { useQuery } from '@tanstack/react-query'
import { mostrarLugar } from '@/components/documentario/lugares'
import { animarCenasLocais } from '@/pagina/acoes/animacao-local'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { terminaNaExportacao, totalTomadas } from '@/pagina/estado/derivados'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { BotaoAnimar } from './BotaoAnimar'

/** Moves the pictures on this machine that have no clip yet, and leads on to the editing. */
export function AnimarLocais({ principal }: { principal: boolean }) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const tomadas = useProjeto((projeto) => totalTomadas(projeto.episodio))
  const semFilme = useProjeto(terminaNaExportacao)
  const destino = semFilme ? 'exportação' : 'edição'
  const modo = useModoAnimacao()
  const { data: resumo } = useQuery({ ...consultaAnimacoesLocais(slug), enabled: modo !== 'agnes' && slug !== '' })
  const animar = async () => {
    if (modo !== 'agnes') await animarCenasLocais()
    else if (!semFilme) mudarProjeto({ etapaSolicitada: 4 })
    mostrarLugar(semFilme ? 'exportacao' : 'edicao')
  }
  return (
    <>
      <BotaoAnimar principal={principal} animar={animar}>
        {resumo?.completo
          ? `🎬 Continuar para ${destino}`
          : `🎬 Gerar ${resumo?.pendentes ?? tomadas} animações locais e continuar para ${destino}`}
      </BotaoAnimar>
      {!!resumo?.concluidas && !resumo.completo && (
        <p className="text-sm text-suave">
          {resumo.concluidas} de {resumo.total} animações prontas — o próximo clique retoma somente as pendentes.
        </p>
      )}
    </>
  )
}
