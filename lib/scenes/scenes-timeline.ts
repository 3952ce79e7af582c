import type { AlinhamentoNarracao, PalavraAlinhada } from '@/comum/narracao'
import type { BlocoStoryboard, TimelineVisual } from '@/comum/storyboard'
import { planejarShotsVisuais } from '@/lib/storyboard/classic/classic-planner'
import { gerarPromptsTimeline } from '@/lib/storyboard/classic/timeline-prompts'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { withSettingOf } from '@/lib/storyboard/context/local-context'
import { timelineLock } from '@/lib/storyboard/director/visual-lock'
import {
  createProfessionalStoryboard,
  keepsItsShots,
  loadProfessionalStoryboard,
  mergeStoryboardCheckpoint,
  saveProfessionalStoryboard,
} from '@/lib/storyboard/record'
import {
  lerTimelineExistente,
  salvarTimeline,
  storyboardToTimeline,
  timelineToBlocks,
} from '@/lib/storyboard/timeline-store'
import type { Scenes, ScenesRun } from './scenes-run'
import { withoutOtherLines } from './scenes-storyboard'

function modeTag({ emergencyMode, fastMode, qualityMode }: ScenesRun): string {
  if (emergencyMode) return ' [EMERGENCY]'
  if (fastMode) return ' [FAST]'
  return qualityMode ? ' [QUALITY]' : ''
}

/**
 * The planned shots as blocks, where pictures of the project were timed by their words or joined by further ones: those
 * stay. Null where there are none.
 */
async function blocksWithTheirShots(slug: string, planned: TimelineVisual, words: PalavraAlinhada[]) {
  const [blocks, stored] = [timelineToBlocks(planned, words), await loadProfessionalStoryboard(slug)]
  const stays =
    stored?.totalBlocks === blocks.length && blocks.some((block, i) => keepsItsShots(block, stored.blocks[i]))
  return stays ? mergeStoryboardCheckpoint(blocks, withoutOtherLines(stored, blocks)) : null
}

/** Gives the shots of these blocks the prompts that were written for them, in order. */
function withPrompts(blocks: BlocoStoryboard[], timeline: TimelineVisual): BlocoStoryboard[] {
  const prompts = timeline.shots.map(({ imagePrompt }) => imagePrompt).values()
  return blocks.map((block) => {
    const shots = block.shots.map((shot) => {
      const prompt = prompts.next().value
      return { ...shot, prompt, promptFinalEn: prompt, status: prompt ? ('done' as const) : ('pending' as const) }
    })
    return { ...block, shots, status: shots.every(({ prompt }) => prompt) ? 'done' : 'pending' }
  })
}

/** Cuts the narration into a flat timeline of shots, and has their prompts written many at a time. */
export async function makeTimeline(
  run: ScenesRun,
  alignment: AlinhamentoNarracao,
  context: DocumentaryContext,
): Promise<Scenes> {
  const { slug, titulo, roteiro, recriar, narratedAt, qualityMode, fastMode, emergencyMode, inWork, report, signal } =
    run
  const begun = { createdAt: new Date().toISOString(), ...(recriar && { recreatedFor: narratedAt }) }
  const lines = alignment.sentences.map(({ text }) => text)
  const visualLock = timelineLock(withSettingOf(context, lines)) // for pictures that are added later
  const save = (blocks: BlocoStoryboard[]) => {
    const storyboard = createProfessionalStoryboard(slug, roteiro, blocks, alignment.totalDurationSec, visualLock)
    return saveProfessionalStoryboard(slug, { ...storyboard, ...begun }, inWork)
  }
  if (inWork) await save([]) // whoever takes up an interrupted run learns from it what that was begun for
  report(run.cutAt, 'Planejando shots visuais (modo clássico)...')
  const log = (mensagem: string) => report(46, mensagem)
  const options = { qualityMode, recriar, inWork }
  let planned = await planejarShotsVisuais(alignment, slug, log, options)
  const kept = recriar ? null : await blocksWithTheirShots(slug, planned, alignment.words)
  if (kept) {
    const whole = createProfessionalStoryboard(slug, roteiro, kept, alignment.totalDurationSec, '')
    planned = storyboardToTimeline(whole, alignment)
    await salvarTimeline(slug, planned, inWork)
  }
  report(48, `${planned.totalShots} shots planejados`)

  report(55, `Prompts${modeTag(run)} — ${planned.totalShots} shots...`)
  const follow = (done: number, total: number, mensagem: string) =>
    report(55 + Math.round((35 * done) / total), mensagem)
  const modes = { qualityMode, fastMode, emergencyMode, inWork, signal }
  const results = await gerarPromptsTimeline(planned, titulo, slug, follow, context, modes)
  const shotsComErro = results.filter(({ status }) => status !== 'ok').length
  report(91, `Prompts: ${results.length - shotsComErro}/${results.length} prontos`)
  const promptsLocais = results.filter(({ composed }) => composed).length

  const timeline = (await lerTimelineExistente(slug, inWork)) ?? planned
  await save(kept ? withPrompts(kept, timeline) : timelineToBlocks(timeline, alignment.words))
  return { timeline, createdAt: begun.createdAt, shotsComErro, promptsLocais }
}
