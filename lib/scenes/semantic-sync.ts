import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoNumero } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { getAuthoritativeAudioDuration } from '@/lib/storyboard/clock/audio-clock'
import { requireStoryboard } from '@/lib/storyboard/record'
import { alignScriptWordsToAudio } from '@/lib/storyboard/words/aligned-words'
import { repairExistingShotTiming, validateWordLockedTimeline } from '@/lib/storyboard/words/word-locked-timeline'
import { changingTimeline } from './changing-timeline'
import { renderSemanticSyncPreview } from './clip-previews'
import { areTimesEstimated, moveToHeardWords } from './heard-times'
import { storeWithScenes } from './renumber-project'

export const PREVIEW_SECONDS = 60
const VALIDATIONS_TOLD = 50

export const noStoryboard = () => new ErroApp(404, 'Storyboard não encontrado.')

/** Checks whether each picture begins with its words, shows it, or sees to it; `heardOnly` where an estimate had put it. */
export async function semanticSync(
  request: Record<string, unknown>,
): Promise<RespostaDe<'POST /api/quorvel/repair-semantic-sync'>> {
  const slug = slugDoPedido(request.slug)
  if (request.validateOnly) {
    const [words, narration] = [await alignScriptWordsToAudio(slug), await resolverAudioPath(slug)]
    const storyboard = await requireStoryboard(slug, noStoryboard())
    const { durationMs } = await getAuthoritativeAudioDuration(narration)
    return { slug, mode: 'validate', ...validateWordLockedTimeline(storyboard, words, durationMs) }
  }
  if (request.previewOnly) {
    const previewSeconds = comoNumero(request.previewSeconds) ?? PREVIEW_SECONDS
    return { slug, mode: 'preview', previewPath: await renderSemanticSyncPreview(slug, previewSeconds), previewSeconds }
  }
  if (request.heardOnly) {
    const moved =
      (await areTimesEstimated(slug)) && (await changingTimeline(slug, 'heard', () => moveToHeardWords(slug)))
    return { slug, mode: 'heard', moved }
  }
  const { validations, ...repaired } = await changingTimeline(slug, 'words', async () => {
    await moveToHeardWords(slug)
    return repairExistingShotTiming(slug, storeWithScenes)
  })
  return { ...repaired, mode: 'repair', ok: true, validations: validations.slice(0, VALIDATIONS_TOLD) }
}
