import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { z } from 'zod'
import type { RespostaCenas } from '@/comum/contratos/storyboard'
import type { AlinhamentoNarracao, MetadadosNarracao } from '@/comum/narracao'
import { gerarSRTDoAlinhamento } from '@/comum/srt'
import type { StoryboardProfissional, TimelineVisual } from '@/comum/storyboard'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { alinharNarracaoQV } from '@/lib/narracao/alinhamento'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { atualizarJob, cancelarJob, concluirJob, criarJob } from '@/lib/storage/jobs'
import { slugify } from '@/lib/storage/slug'
import { extractTimedNarrativeBlocks } from '@/lib/storyboard/blocks'
import { planejarShotsVisuais } from '@/lib/storyboard/classic-planner'
import { createDocumentaryContext, type DocumentaryContext } from '@/lib/storyboard/documentary-context'
import { metadataFile } from '@/lib/storyboard/metadata-file'
import { sanitizeNarrationText } from '@/lib/storyboard/prompt-hygiene'
import {
  createProfessionalStoryboard,
  loadProfessionalStoryboard,
  mergeStoryboardCheckpoint,
  saveProfessionalStoryboard,
} from '@/lib/storyboard/record'
import { generateMicroShotPromptsInBatches } from '@/lib/storyboard/storyboard-prompt-generator'
import { gerarPromptsTimeline } from '@/lib/storyboard/timeline-prompts'
import { lerTimelineExistente, salvarTimeline, storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { createVisualPlan } from '@/lib/storyboard/visual-plan'
import { episodioNarrado } from './episode'
import { setScenesAside } from './set-scenes-aside'

/** A field of the wrong kind counts as not given. */
const PEDIDO = z.object({
  slug: z.string().trim().catch(''),
  roteiro: z.string().catch(''),
  titulo: z.string().trim().min(1).catch('Episódio'),
  jobId: z.string().catch(''),
  whisperModel: z.string().trim().min(1).catch('base'),
  storyboardMode: z.boolean().catch(true),
  qualityMode: z.boolean().catch(true),
  fastMode: z.boolean().catch(false),
  emergencyMode: z.boolean().catch(false),
  recriar: z.boolean().catch(false),
  duracaoSolicitadaSeg: z.number().positive().optional().catch(undefined),
})

/** One run: what was asked for, and how it reports. */
interface Run extends Omit<z.infer<typeof PEDIDO>, 'jobId'> {
  report: (percentual: number, mensagem: string) => void
  /** Ends the run once the page has gone away. */
  checkCancelled: () => void
}

interface Scenes {
  timeline: TimelineVisual
  shotsComErro: number
}

/** The new segmentation with what is finished of the stored one; with `recriar` everything begins anew. */
async function segment(run: Run, alignment: AlinhamentoNarracao, seconds: number): Promise<StoryboardProfissional> {
  run.report(44, 'Extraindo blocos narrativos temporizados...')
  if (run.recriar) {
    run.report(
      44,
      'Recriando segmentação — descartando prompts anteriores, reaproveitando roteiro/narrador/áudio/SRT...',
    )
  }
  const stored = run.recriar ? null : await loadProfessionalStoryboard(run.slug)
  const blocks = extractTimedNarrativeBlocks(alignment)
  const fresh = createProfessionalStoryboard(run.slug, run.roteiro, blocks, seconds, '')
  if (run.recriar) {
    await saveProfessionalStoryboard(run.slug, fresh)
    await setScenesAside(run.slug)
  }
  if (stored?.totalBlocks !== blocks.length) return fresh

  const merged = mergeStoryboardCheckpoint(blocks, stored)
  const done = merged.filter(({ status }) => status === 'done').length
  run.report(45, `Checkpoint: ${done}/${merged.length} blocos prontos`)
  const { totalShots, totalDurationSec, totalDurationMs } = fresh
  return { ...stored, blocks: merged, totalBlocks: merged.length, totalShots, totalDurationSec, totalDurationMs }
}

/** Timed blocks with micro-shots, each directed on its own. */
async function makeStoryboard(
  run: Run,
  alignment: AlinhamentoNarracao,
  seconds: number,
  context: DocumentaryContext,
): Promise<Scenes> {
  const { slug, titulo, emergencyMode, report, checkCancelled } = run
  const storyboard = await segment(run, alignment, seconds)
  report(47, `${storyboard.totalBlocks} blocos | ${storyboard.totalShots} micro-shots`)
  report(50, `Dirigindo storyboard ${emergencyMode ? '[EMERGENCY]' : '[PROFESSIONAL DIRECTOR]'}...`)
  const follow = (doneBlocks: number, totalBlocks: number, doneShots: number, totalShots: number) => {
    const percentual = 50 + Math.round((40 * doneBlocks) / Math.max(totalBlocks, 1))
    report(percentual, `Bloco ${doneBlocks}/${totalBlocks} | Shots ${doneShots}/${totalShots}`)
    checkCancelled()
  }
  const { blocks } = await generateMicroShotPromptsInBatches(storyboard, titulo, context, slug, follow, {
    emergencyMode,
  })
  const timeline = storyboardToTimeline(storyboard, alignment.method)
  await salvarTimeline(slug, timeline)
  const done = blocks.filter(({ status }) => status === 'done').length
  report(91, `Director: ${timeline.totalShots} shots | ${done}/${blocks.length} blocos`)
  return { timeline, shotsComErro: blocks.flatMap(({ shots }) => shots).filter(({ prompt }) => !prompt).length }
}

const modeTag = ({ emergencyMode, fastMode, qualityMode }: Run): string => {
  if (emergencyMode) return ' [EMERGENCY]'
  if (fastMode) return ' [FAST]'
  return qualityMode ? ' [QUALITY]' : ''
}

/** A flat timeline of shots, their prompts written many at a time. */
async function makeTimeline(run: Run, alignment: AlinhamentoNarracao, context: DocumentaryContext): Promise<Scenes> {
  const { slug, titulo, qualityMode, fastMode, emergencyMode, report } = run
  report(44, 'Planejando shots visuais (modo clássico)...')
  const planned = await planejarShotsVisuais(alignment, slug, (mensagem) => report(46, mensagem), { qualityMode })
  report(48, `${planned.totalShots} shots planejados`)

  const scenes = planned.shots.map(({ globalIndex, narrationExcerpt }) => ({
    sceneId: `QV${String(globalIndex).padStart(3, '0')}`,
    narrationText: narrationExcerpt,
  }))
  const plan = await createVisualPlan(context, scenes).catch(() => undefined)
  report(52, plan ? `Plano visual: ${plan.scenes.length} shots` : 'Plano visual indisponível')

  report(55, `Prompts${modeTag(run)} — ${planned.totalShots} shots...`)
  const follow = (done: number, total: number, mensagem: string) =>
    report(55 + Math.round((35 * done) / total), mensagem)
  const results = await gerarPromptsTimeline(planned, titulo, slug, follow, context, plan, {
    qualityMode,
    fastMode,
    emergencyMode,
  })
  const shotsComErro = results.filter(({ status }) => status !== 'ok').length
  report(91, `Prompts: ${results.length - shotsComErro}/${results.length} prontos`)
  return { timeline: (await lerTimelineExistente(slug)) ?? planned, shotsComErro }
}

async function run(run: Run, narration: MetadadosNarracao): Promise<RespostaCenas> {
  const { slug, titulo, roteiro, whisperModel, storyboardMode, duracaoSolicitadaSeg, report, checkCancelled } = run
  const { totalDurationSec, audioAbsPath, audioPath } = narration
  const scriptFile = metadataFile(slug, 'roteiro.txt')
  await mkdir(path.dirname(scriptFile), { recursive: true })
    .then(() => writeFile(scriptFile, roteiro))
    .catch(() => {}) // only serves to resume the project
  checkCancelled()

  report(10, 'Alinhando texto ao áudio...')
  const alignment = await alinharNarracaoQV(roteiro, audioAbsPath, totalDurationSec, slug, whisperModel, (mensagem) =>
    report(20, mensagem),
  )
  report(35, `Alinhamento ${alignment.method}: ${alignment.sentences.length} frases`)
  const srt = gerarSRTDoAlinhamento(alignment.sentences)
  const srtCuesCount = srt.split(/\r?\n\r?\n/).filter((cue) => cue.trim()).length
  report(36, `Legenda: ${srtCuesCount} cues (independente do nº de cenas visuais)`)
  checkCancelled()

  report(38, 'Criando perfil visual global...')
  const context = await createDocumentaryContext(roteiro, titulo)
  report(42, `Perfil: ${context.dominantBiome} | ${context.primarySubject}`)
  const { timeline, shotsComErro } = storyboardMode
    ? await makeStoryboard(run, alignment, totalDurationSec, context)
    : await makeTimeline(run, alignment, context)

  const narrado = { roteiro, narracao: narration, srt, srtCuesCount, duracaoSolicitadaSeg, storyboardMode }
  return {
    episodio: episodioNarrado(titulo, timeline, narrado),
    slug,
    totalDurationSec,
    totalShots: timeline.totalShots,
    shotsComErro,
    alignmentMethod: alignment.method,
    audioPath,
    storyboardMode,
  }
}

/** Turns a narrated script into its pictures' prompts, and answers the episode made of them. */
export async function gerarCenas(corpo: Record<string, unknown>, sinal: AbortSignal): Promise<RespostaCenas> {
  const { jobId, ...pedido } = PEDIDO.parse(corpo)
  if (!pedido.slug) throw new ErroApp(400, "Parâmetro 'slug' obrigatório — gere o áudio primeiro.")
  if (!pedido.roteiro.trim()) throw new ErroApp(400, "Parâmetro 'roteiro' obrigatório para alinhamento.")
  const slug = slugify(pedido.slug)
  const report = (percentual: number, mensagem: string) => {
    console.log(`[cenas] ${mensagem}`)
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }
  const checkCancelled = () => {
    if (sinal.aborted) throw new Error('Segmentação cancelada pelo usuário.')
  }

  if (jobId) criarJob(jobId, 10)
  report(2, 'Lendo áudio gerado...')
  try {
    const narration = await lerMetadataExistente(slug)
    if (!narration) throw new ErroApp(400, 'Áudio não encontrado. Execute /api/roteiro-pipeline/dublar primeiro.')
    report(5, `Áudio encontrado: ${narration.totalDurationSec.toFixed(1)}s`)
    const roteiro = sanitizeNarrationText(pedido.roteiro)
    const resposta = await run({ ...pedido, slug, roteiro, report, checkCancelled }, narration)
    if (jobId) concluirJob(jobId, resposta.totalShots)
    return resposta
  } catch (erro) {
    if (jobId) cancelarJob(jobId)
    console.error('[cenas] Erro:', mensagemDe(erro).slice(0, 300))
    throw erro
  }
}
