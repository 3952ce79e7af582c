import type { IncoherentShot, RespostaReprocessar } from '@/comum/contratos/linha-do-tempo'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { ErroApp } from '@/lib/base/erro-app'
import { lerMetadataExistente } from '@/lib/narracao/qv-audio-pipeline'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { detectIncoherentShots } from '@/lib/storyboard/director/coherence'
import { loadStoryboardInWork, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { changingTimeline } from './changing-timeline'

export const withoutStoryboard = () => new ErroApp(404, 'Storyboard não encontrado. Execute o pipeline primeiro.')

/** Takes the prompts of these shots away, so that the next run of the scenes writes them anew. */
function forgetPrompts({ blocks }: StoryboardProfissional, incoherent: IncoherentShot[]): number {
  const shotIds = new Set(incoherent.map(({ shotId }) => shotId))
  let count = 0
  for (const block of blocks) {
    const reset = block.shots.filter(({ shotId }) => shotIds.has(shotId))
    for (const shot of reset) {
      for (const field of ['promptFinalEn', 'prompt', 'promptPtDebug', 'negativePrompt', 'coherenceScore'] as const) {
        delete shot[field]
      }
      shot.status = 'pending'
    }
    if (reset.length) block.status = 'pending'
    count += reset.length
  }
  return count
}

async function reprocess(slug: string, dryRun: boolean): Promise<RespostaReprocessar> {
  const storyboard = await requireStoryboard(slug, withoutStoryboard())
  const { totalShots } = storyboard
  const incoherentShots = detectIncoherentShots(storyboard)
  if (!incoherentShots.length) {
    const message = 'Nenhuma cena incoerente detectada — storyboard está conforme a política documental.'
    return { slug, message, resetCount: 0, totalShots, incoherentShots }
  }
  let resetCount = incoherentShots.length
  if (!dryRun) {
    // An interrupted run would bring back what it has taken over.
    const inWork = await loadStoryboardInWork(slug)
    if (inWork && forgetPrompts(inWork, detectIncoherentShots(inWork))) {
      await saveProfessionalStoryboard(slug, inWork, true)
    }
    resetCount = forgetPrompts(storyboard, incoherentShots)
    storyboard.resetFor = (await lerMetadataExistente(slug))?.generatedAt ?? ''
    await saveProfessionalStoryboard(slug, storyboard)
  }
  const count = (wanted: string) => incoherentShots.filter(({ severity }) => severity === wanted).length
  return {
    slug,
    message: dryRun
      ? `[DRY RUN] ${resetCount} shots seriam resetados.`
      : `${resetCount} shots resetados para pending. Execute o pipeline para regerar apenas esses.`,
    resetCount,
    totalShots,
    dryRun,
    incoherentShots,
    highSeverity: count('high'),
    mediumSeverity: count('medium'),
    lowSeverity: count('low'),
  }
}

/** Finds the shots whose prompts show what the narration does not justify, and has them written anew by the next run. */
export async function reprocessIncoherent(request: Record<string, unknown>): Promise<RespostaReprocessar> {
  const slug = slugDoPedido(request.slug)
  if (request.dryRun === true) return reprocess(slug, true)
  return changingTimeline(slug, 'reprocess', () => reprocess(slug, false))
}
