import type { RespostaShotsRefeitos } from '@/comum/contratos/storyboard'
import { ErroApp } from '@/lib/base/erro-app'
import { emFila } from '@/lib/base/processo-global'
import { gerarPromptsTimeline } from '@/lib/storyboard/classic/timeline-prompts'
import { sanitizeNarrationText } from '@/lib/storyboard/prompts/prompt-hygiene'
import { lerTimelineExistente } from '@/lib/storyboard/timeline-store'
import { episodioDaTimeline } from './episode'
import type { PipelineRequest } from './pipeline-request'
import { contextOf } from './scenes-run'
import { settleScenes } from './switch-scenes'

function modeTag({ emergencyMode, fastMode }: PipelineRequest): string {
  if (emergencyMode) return ' [EMERGENCY]'
  return fastMode ? ' [FAST]' : ''
}

/** The project's shots, and those among them that a picture cannot be made of yet. */
export async function failedShots(slug: string) {
  await settleScenes(slug)
  const timeline = await lerTimelineExistente(slug)
  if (!timeline) throw new ErroApp(400, 'Timeline não encontrada. Execute o pipeline completo primeiro.')
  const failed = timeline.shots.filter(({ status, imagePrompt }) => status !== 'prompt_ready' || !imagePrompt)
  return { timeline, failed }
}

async function retry(request: PipelineRequest): Promise<RespostaShotsRefeitos> {
  const { slug, titulo, qualityMode, fastMode, emergencyMode, report, signal } = request
  const { timeline, failed } = await failedShots(slug)
  report(5, `${failed.length} shots pendentes/com erro — criando contexto...`)
  const context = await contextOf({ ...request, roteiro: sanitizeNarrationText(request.roteiro) })
  const read = context._fromLLM === true
  if (read) report(15, `Contexto pronto: ${context.primaryLocations[0] || context.primarySubject}`)
  else if (!emergencyMode) report(15, 'Contexto indisponível — usando fallback local')

  report(20, `Regenerando ${failed.length} shots em batch${modeTag(request)}...`)
  const follow = (done: number, total: number, mensagem: string) =>
    report(20 + Math.round((75 * done) / total), mensagem)
  const modes = { qualityMode, fastMode, emergencyMode: !read, signal }
  const onlyFailed = { ...timeline, shots: failed, totalShots: failed.length }
  const shotsRegenerados = (await gerarPromptsTimeline(onlyFailed, titulo, slug, follow, context, modes)).length
  const shotsComErro = failed.length - shotsRegenerados
  report(97, `Regeneração: ${shotsRegenerados} prontos, ${shotsComErro} com erro`)
  const { totalShots, totalDurationSec } = timeline
  const episodio = episodioDaTimeline(titulo, (await lerTimelineExistente(slug)) ?? timeline, totalDurationSec)
  return { episodio, slug, totalShots, shotsRegenerados, shotsComErro }
}

/** Writes the prompts that the shots on the project's timeline lack; no other is touched. */
export function retryShots(request: PipelineRequest): Promise<RespostaShotsRefeitos> {
  const { slug, inProject, jobId: _job, signal: _signal, report: _report, ...asked } = request
  return inProject(slug, ['shots com erro', asked], () => emFila(`diretor:${slug}`, () => retry(request)))
}
