import { useQuery } from '@tanstack/react-query'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { exportarCenaACena } from '@/pagina/acoes/exportar-cenas'
import { useModoAnimacao } from '@/pagina/acoes/modo-animacao'
import { consultaClipesAgnes } from '@/pagina/api/animacao'
import { enderecoDe } from '@/pagina/api/cliente'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaTrabalhando, useTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { DublarLegendas } from './DublarLegendas'
import { LUGARES } from './lugares'

/** What Agnes has made of the clips that she was asked for. */
function ClipesDaAgnes({ slug }: { slug: string }) {
  const { data } = useQuery(consultaClipesAgnes(slug))
  if (!data?.total) return null
  const { total, concluidos, emAndamento, falharam } = data
  return (
    <p className="text-sm text-suave">
      🤖 Agnes AI — {concluidos} de {total} animações concluídas
      {emAndamento > 0 && ` · ${emAndamento} em andamento`}
      {falharam > 0 && ` · ${falharam} usaram fallback local (FFmpeg)`}
    </p>
  )
}

function Exportado({ slug, pasta }: { slug: string; pasta: string }) {
  return (
    <section className="nota grid grid-cols-1 gap-3" data-tom="ok">
      <div>
        <p className="font-semibold">✅ Exportação concluída!</p>
        <p className="text-sm text-suave">
          Descompacte o ZIP e arraste os <b>.mp4</b> + <b>legenda.srt</b> para o CapCut.
        </p>
      </div>
      <div className="flex min-w-0 flex-wrap items-center gap-2">
        <a
          className="botao"
          href={enderecoDe('GET /api/projetos/<slug>/baixar', { slug, consulta: { so: 'exportacao' } })}
          download
        >
          📥 Baixar ZIP
        </a>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno min-w-0 max-w-full"
          title={pasta}
          onClick={() => abrirPastaLocal(pasta)}
        >
          <span className="truncate">📁 {pasta}</span>
        </button>
      </div>
    </section>
  )
}

/** The export of scene by scene, for who edits elsewhere: how far it is, what came of it, and the ways to begin it. */
export function ResultadosExportacao() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const pasta = useProjeto((projeto) => projeto.pastaFinal)
  const exportando = useTarefa('exportacao')
  const ocupado = useTarefas(estaTrabalhando)
  const comAgnes = useModoAnimacao() !== 'ffmpeg'
  const botao = (rotulo: string, animado: boolean) => (
    <button type="button" className="botao min-h-11" disabled={ocupado} onClick={() => exportarCenaACena(animado)}>
      {exportando ? '⚙️ Gerando...' : rotulo}
    </button>
  )
  return (
    <div className="grid grid-cols-1 gap-3">
      {exportando && (
        <div className="nota">
          <p>{exportando.mensagem}</p>
          {comAgnes && <ClipesDaAgnes slug={slug} />}
        </div>
      )}
      {pasta && <Exportado slug={slug} pasta={pasta} />}
      <details id={LUGARES.exportacao} className="secao -my-2 scroll-mt-6">
        <summary>⋯ Mais opções (Exportar CapCut, Exportar Animado e mais)</summary>
        <div className="grid grid-cols-1 gap-4 py-2">
          <DublarLegendas key={slug} />
          <div className="flex flex-wrap gap-3">
            {botao('🎥 Exportar CapCut', false)}
            {botao('✨ Exportar Animado', true)}
          </div>
        </div>
      </details>
    </div>
  )
}
