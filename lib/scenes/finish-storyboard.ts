import type { DiagnosticoShots } from '@/comum/contratos/storyboard'
import type { Episodio } from '@/comum/episodio'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { StoryboardProfissional, TimelineVisual } from '@/comum/storyboard'
import { mensagemDe } from '@/lib/base/erro-app'
import { carregarProjeto } from '@/lib/storage/projetos'
import { validateContinuousAudioTimeline, validateFinalSynchronization } from '@/lib/storyboard/clock/audio-clock'
import { exportTimelineCsv, exportTimelineJson } from '@/lib/storyboard/clock/timeline-export'
import { loadProfessionalStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { lerTimelineExistente, salvarTimeline, storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { repairExistingShotTiming } from '@/lib/storyboard/words/word-locked-timeline'
import { storeWithScenes } from './renumber-project'
import type { ScenesRun } from './scenes-run'
import { countDone, countPrompts } from './scenes-storyboard'
import { expandirProjeto } from './visual-density'

const ACCEPTABLE_PCT = 5

const countShots = ({ blocks }: StoryboardProfissional): number =>
  blocks.reduce((sum, { shots }) => sum + shots.length, 0)

/**
 * Lets each picture of a project begin on its words, and adds those that are missing. What fails leaves the project as it
 * was: its scenes are good without.
 */
async function refine({ slug, report }: ScenesRun): Promise<void> {
  const attempt = async (percentual: number, ignored: string, work: () => Promise<string>) => {
    const outcome = await work().catch((failure) => `${ignored}: ${mensagemDe(failure).slice(0, 60)}`)
    report(percentual, outcome)
  }
  report(83, 'Reparando sincronização semântica (word-locked)...')
  await attempt(85, 'Sync word-locked ignorada', async () => {
    await repairExistingShotTiming(slug, storeWithScenes)
    return 'Sync word-locked OK'
  })
  report(86, 'Expandindo densidade visual (alta retenção)...')
  await attempt(89, 'Expansão de densidade ignorada', async () => {
    const { originalShotCount, expandedShotCount, newShotsCreated } = await expandirProjeto(slug)
    return `Densidade: ${originalShotCount} → ${expandedShotCount} shots (+${newShotsCreated} novos)`
  })
}

/** What became of the planned shots on their way to the timeline. */
function compareShots(planned: number, stages: Record<string, number>, final: number): DiagnosticoShots {
  const trail = Object.entries({ storyboard_criado: planned, ...stages, timeline_final: final })
  return {
    imagensEstimadas: planned,
    imagensGeradas: final,
    desvioPct: planned ? Number(((Math.abs(final - planned) / planned) * 100).toFixed(1)) : 0,
    trilha: trail.map(([stage, shots]) => `${stage}=${shots}`).join(' → '),
  }
}

function warnOfDeviation({ imagensEstimadas, imagensGeradas, desvioPct, trilha }: DiagnosticoShots, run: ScenesRun) {
  if (desvioPct <= ACCEPTABLE_PCT) return
  const counts = `Shots estimados=${imagensEstimadas} vs finais=${imagensGeradas}`
  const warning = `${counts} (desvio ${desvioPct.toFixed(1)}%) — trilha: ${trilha}`
  console.warn('[shot_count_mismatch]', warning)
  run.report(92, `Aviso: ${warning}`)
}

/** The project's scenes as they are by now. One that was never saved has only its storyboard, which the timeline follows. */
async function readScenes(
  slug: string,
  storyboard: StoryboardProfissional,
  alignment: AlinhamentoNarracao,
  toEpisode: (timeline: TimelineVisual, createdAt: string) => Episodio,
): Promise<{ timeline: TimelineVisual; episodio: Episodio }> {
  const [project, stored] = await Promise.all([carregarProjeto(slug), lerTimelineExistente(slug)])
  if (project?.episodio && stored) return { timeline: stored, episodio: project.episodio }
  const timeline = storyboardToTimeline(storyboard, alignment)
  await salvarTimeline(slug, timeline)
  return { timeline, episodio: toEpisode(timeline, storyboard.createdAt) }
}

/** What follows once a project has its new scenes: their pictures on the words, as many as they need, and the exports. */
export async function finishStoryboard(
  run: ScenesRun,
  alignment: AlinhamentoNarracao,
  directed: StoryboardProfissional,
  audioPath: string,
  toEpisode: (timeline: TimelineVisual, createdAt: string) => Episodio,
) {
  const { slug, report } = run
  const stages: Record<string, number> = { pos_director: countShots(directed) }
  if (alignment.words.length) await refine(run)
  const storyboard = (await loadProfessionalStoryboard(slug)) ?? directed
  if (alignment.words.length) stages.pos_repair_density = countShots(storyboard)
  const { timeline, episodio } = await readScenes(slug, storyboard, alignment, toEpisode)
  const { totalShots } = timeline
  const diagnosticoShots = compareShots(directed.totalShots, stages, totalShots)
  warnOfDeviation(diagnosticoShots, run)

  const durationMs = Math.round(alignment.totalDurationSec * 1000)
  const { wasRepaired, errors } = validateContinuousAudioTimeline(storyboard.blocks, durationMs)
  if (wasRepaired) {
    await saveProfessionalStoryboard(slug, storyboard)
    report(92, `Timeline reparada: ${errors.length} gap(s) corrigidos`)
  }
  const { isSynchronized, differenceMs } = validateFinalSynchronization(storyboard, durationMs)
  await exportTimelineJson(storyboard, audioPath, durationMs, slug)
  await exportTimelineCsv(storyboard, slug)
  const sync = isSynchronized ? `sync OK (diff ${differenceMs}ms)` : `sync DIFF ${differenceMs}ms`
  report(91, `Director: ${totalShots} shots | ${countDone(storyboard)}/${storyboard.totalBlocks} blocos | ${sync}`)
  return { timeline, episodio, diagnosticoShots, shotsComErro: countPrompts(storyboard).shotsComErro }
}
