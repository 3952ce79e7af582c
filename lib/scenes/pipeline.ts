import type { EstadoArquivosPipeline, RotasStoryboard } from '@/comum/contratos/storyboard'
import type { MetadadosNarracao } from '@/comum/narracao'
import type { TimelineVisual } from '@/comum/storyboard'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { atualizarJob, cancelarJob, concluirJob, criarJob, sinalDoJob } from '@/lib/storage/jobs'
import { exigirSlug } from '@/lib/storage/pasta-projeto'
import { slugify } from '@/lib/storage/slug'
import { runPipeline } from './one-shot-pipeline'
import { PEDIDO_PIPELINE } from './pipeline-request'
import { failedShots, retryShots } from './retry-shots'

type Resposta = RotasStoryboard['POST /api/quorvel/pipeline']['resposta']

/** The whole road from a script to its prompts in one request, or only the prompts that failed. */
export async function executarPipeline(corpo: Record<string, unknown>, pagina: AbortSignal): Promise<Resposta> {
  const pedido = PEDIDO_PIPELINE.parse(corpo)
  const { roteiro, jobId, somenteShotsComErro } = pedido
  if (!roteiro.trim()) throw new ErroApp(400, 'Envie o roteiro completo.')
  const slug = exigirSlug(ultimoComponente(pedido.slug || slugify(pedido.titulo || 'episodio-qv')))
  const titulo = pedido.titulo || 'Episódio Quorvel'
  const report = (percentual: number, mensagem: string) => {
    console.log(`[QV-Pipeline ${slug}] ${mensagem}`)
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }

  if (jobId) criarJob(jobId, 10)
  report(2, somenteShotsComErro ? 'Regenerando shots com falha...' : 'Iniciando pipeline audio-first...')
  if (somenteShotsComErro) {
    const { timeline, failed } = await failedShots(slug)
    const { totalShots } = timeline
    if (!failed.length) return { mensagem: 'Nenhum shot com falha.', totalShots, shotsComErro: 0 }
  }
  const signal = AbortSignal.any([pagina, sinalDoJob(jobId) ?? pagina])
  try {
    const resposta = await (somenteShotsComErro ? retryShots : runPipeline)({ ...pedido, slug, titulo, report, signal })
    if (jobId) concluirJob(jobId, resposta.totalShots)
    return resposta
  } catch (erro) {
    if (jobId) cancelarJob(jobId)
    console.error('[QV-Pipeline] Erro:', mensagemDe(erro).slice(0, 200))
    throw erro
  }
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
