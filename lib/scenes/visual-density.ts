import type { DensityExpansionResult } from '@/comum/contratos/linha-do-tempo'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoNumero } from '@/comum/registro'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import {
  calculateDensityMetrics,
  detectLowVisualDensityRanges,
  validateHighRetentionVisualTimeline,
} from '@/lib/storyboard/density/density-check'
import { expandStoryboardVisualDensity } from '@/lib/storyboard/density/high-retention-density'
import { requireStoryboard } from '@/lib/storyboard/record'
import { alignScriptWordsToAudio } from '@/lib/storyboard/words/aligned-words'
import { changingTimeline } from './changing-timeline'
import { renderHighRetentionPreview } from './clip-previews'
import { moveToHeardWords } from './heard-times'
import { storeWithScenes } from './renumber-project'
import { noStoryboard, PREVIEW_SECONDS } from './semantic-sync'

/** Gives a project the pictures that it lacks; those that it has, and their clips, go along with their words. */
export const expandirProjeto = (slug: string): Promise<DensityExpansionResult> =>
  expandStoryboardVisualDensity(slug, storeWithScenes)

/** Tells where a project shows too few pictures, shows it, or adds them. */
export async function visualDensity(
  request: Record<string, unknown>,
): Promise<RespostaDe<'POST /api/quorvel/expand-visual-density'>> {
  const slug = slugDoPedido(request.slug)
  if (request.analyzeOnly) {
    const words = await alignScriptWordsToAudio(slug)
    const storyboard = await requireStoryboard(slug, noStoryboard())
    const lowDensityRanges = detectLowVisualDensityRanges(storyboard, words)
    const validation = validateHighRetentionVisualTimeline(storyboard, words)
    const needsExpansion = lowDensityRanges.length > 0 || validation.shotsAboveFiveSeconds.length > 0
    const metrics = calculateDensityMetrics(storyboard)
    return { slug, mode: 'analyze', lowDensityRanges, validation, metrics, needsExpansion }
  }
  if (request.previewOnly) {
    const previewSeconds = comoNumero(request.previewSeconds) ?? PREVIEW_SECONDS
    const previewPath = await renderHighRetentionPreview(slug, previewSeconds)
    return { slug, mode: 'preview', previewPath, previewSeconds }
  }
  const { validationReport: validation, ...expanded } = await changingTimeline(slug, 'density', async () => {
    await moveToHeardWords(slug)
    return expandirProjeto(slug)
  })
  const lowDensityRangesCount = expanded.lowDensityRanges.length
  return { ...expanded, mode: 'expand', ok: true, lowDensityRangesCount, validation }
}
