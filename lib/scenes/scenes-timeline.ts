import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { BlocoStoryboard, TimelineVisual } from '@/comum/storyboard'
import { planejarShotsVisuais } from '@/lib/storyboard/classic/classic-planner'
import { gerarPromptsTimeline } from '@/lib/storyboard/classic/timeline-prompts'
import { findToldAgain, piecesOf } from '@/lib/storyboard/clock/told-again'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { withSettingOf } from '@/lib/storyboard/context/local-context'
import { timelineLock } from '@/lib/storyboard/director/visual-lock'
import { mergeStoryboardCheckpoint } from '@/lib/storyboard/merge-checkpoint'
import { createProfessionalStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import {
  isSingle,
  lerTimelineExistente,
  salvarTimeline,
  storyboardToTimeline,
  timelineToBlocks,
} from '@/lib/storyboard/timeline-store'
import { earlierScenes } from './earlier-scenes'
import type { Scenes, ScenesRun } from './scenes-run'

function modeTag({ emergencyMode, fastMode, qualityMode }: ScenesRun): string {
  if (emergencyMode) return ' [EMERGENCY]'
  if (fastMode) return ' [FAST]'
  return qualityMode ? ' [QUALITY]' : ''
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
  report(run.cutAt, 'Planejando shots visuais (modo clássico)...')
  const log = (mensagem: string) => report(46, mensagem)
  const earlier = (await earlierScenes(run)).flatMap((storyboard) => storyboard.blocks)
  const told = findToldAgain(alignment, earlier.filter(isSingle))
  const plan = planejarShotsVisuais({ ...alignment, sentences: piecesOf(alignment, told) }, log, { qualityMode })
  const blocks = mergeStoryboardCheckpoint(timelineToBlocks(plan), earlier, told, alignment.words)
  const whole = createProfessionalStoryboard(slug, roteiro, blocks, alignment.totalDurationSec, '')
  const planned = earlier.length ? storyboardToTimeline(whole, alignment) : plan
  const ready = planned.shots.filter(({ status }) => status === 'prompt_ready').length
  if (ready) log(`Preservados ${ready} prompts prontos de execução anterior`)
  await salvarTimeline(slug, planned, inWork)
  const average = planned.totalDurationSec / Math.max(planned.totalShots, 1)
  log(`Timeline salva: ${planned.totalShots} shots de ${average.toFixed(1)}s médios`)
  if (inWork) await save([]) // whoever takes up an interrupted run learns from it what that was begun for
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
  await save(withPrompts(blocks, timeline))
  return { timeline, createdAt: begun.createdAt, shotsComErro, promptsLocais }
}
