import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { BlocoStoryboard } from '@/comum/storyboard'
import { planejarShotsVisuais } from '@/lib/storyboard/classic/classic-planner'
import { gerarPromptsTimeline } from '@/lib/storyboard/classic/timeline-prompts'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { createProfessionalStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { lerTimelineExistente, timelineToBlocks } from '@/lib/storyboard/timeline-store'
import type { Scenes, ScenesRun } from './scenes-run'

function modeTag({ emergencyMode, fastMode, qualityMode }: ScenesRun): string {
  if (emergencyMode) return ' [EMERGENCY]'
  if (fastMode) return ' [FAST]'
  return qualityMode ? ' [QUALITY]' : ''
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
  const save = (blocks: BlocoStoryboard[]) => {
    const storyboard = createProfessionalStoryboard(slug, roteiro, blocks, alignment.totalDurationSec, '')
    return saveProfessionalStoryboard(slug, { ...storyboard, ...begun }, inWork)
  }
  if (inWork) await save([]) // whoever takes up an interrupted run learns from it what that was begun for
  report(run.cutAt, 'Planejando shots visuais (modo clássico)...')
  const log = (mensagem: string) => report(46, mensagem)
  const planned = await planejarShotsVisuais(alignment, slug, log, { qualityMode, recriar, inWork })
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
  await save(timelineToBlocks(timeline, alignment.words))
  return { timeline, createdAt: begun.createdAt, shotsComErro, promptsLocais }
}
