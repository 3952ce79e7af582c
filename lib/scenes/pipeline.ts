import type { EstadoArquivosPipeline, RotasStoryboard } from '@/comum/contratos/storyboard'
import type { MetadadosNarracao } from '@/comum/narracao'
import { slugify } from '@/comum/slug'
import type { TimelineVisual } from '@/comum/storyboard'
import { ErroApp } from '@/lib/base/erro-app'
import { lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { lerPedido } from '@/lib/base/pedido'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { comJob } from '@/lib/storage/com-job'
import { exigirSlug } from '@/lib/storage/pasta-projeto'
import { runPipeline } from './one-shot-pipeline'
import { PEDIDO_PIPELINE } from './pipeline-request'
import { failedShots, retryShots } from './retry-shots'

type Resposta = RotasStoryboard['POST /api/quorvel/pipeline']['resposta']

/** The whole road from a script to its prompts in one request, or only the prompts that failed. */
export async function executarPipeline(corpo: Record<string, unknown>, pagina: AbortSignal): Promise<Resposta> {
  const pedido = lerPedido(PEDIDO_PIPELINE, corpo)
  const { jobId, somenteShotsComErro } = pedido
  const slug = exigirSlug(ultimoComponente(pedido.slug || slugify(pedido.titulo || 'episodio-qv')))
  const titulo = pedido.titulo || 'Episódio Quorvel'
  return comJob(
    {
      jobId,
      cenasAlvo: 10,
      // Where no shot had failed, the job stays as it is.
      contarCenas: (resposta: Resposta) => ('episodio' in resposta ? resposta.totalShots : undefined),
      pagina,
      inicio: [2, somenteShotsComErro ? 'Regenerando shots com falha...' : 'Iniciando pipeline audio-first...'],
      log: `[QV-Pipeline ${slug}]`,
    },
    async ({ relatar: report, sinal: signal, noProjeto: inProject }): Promise<Resposta> => {
      if (somenteShotsComErro) {
        const { timeline, failed } = await failedShots(slug)
        const { totalShots } = timeline
        if (!failed.length) return { mensagem: 'Nenhum shot com falha.', totalShots, shotsComErro: 0 }
      }
      const make = somenteShotsComErro ? retryShots : runPipeline
      return make({ ...pedido, slug, titulo, report, signal, inProject })
    },
  )
}

/** Which of the documentary's files a project has. */
export async function arquivosDoPipeline(pedido: string | null): Promise<EstadoArquivosPipeline> {
  if (!pedido) throw new ErroApp(400, 'slug ausente')
  const slug = exigirSlug(ultimoComponente(pedido))
  const ler = <T>(nome: string) => lerJsonSeguro<T | null>(arquivoQV(slug, nome), null)
  const [metadata, alignment, timeline] = await Promise.all([
    ler<MetadadosNarracao>('narration_metadata.json'),
    ler('narration_alignment.json'),
    ler<TimelineVisual>('visual_timeline.json'),
  ])
  return {
    slug,
    audioReady: metadata !== null,
    alignmentReady: alignment !== null,
    timelineReady: timeline !== null,
    metadata,
    timeline,
  }
}
