/*
 * Replaces rejected image prompts and extends negative ones, guided by the documentary's context.
 * A repair asks the model once and accepts its answer only if it is long enough and free of
 * forbidden elements; otherwise a prompt is assembled from the planned scene and the context. That
 * fallback uses no model, and its index makes neighbouring shots differ in light and framing. The
 * negative prompt is built separately, by adding words from the context's forbidden elements to a
 * given base.
 */
import { comoRegistro } from '@/comum/registro'
import { valePerguntar } from '@/lib/ia-texto/aprendido'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { CenaPlanejada } from '@/lib/storyboard/context/visual-plan'
import { textOr } from '@/lib/storyboard/model-answer'
import { detectForbiddenElements, type PromptValidation } from './prompt-validation'
import { PROMPT_ENDING, repairRequest } from './repair-request'

const LIGHTINGS = [
  'soft overcast documentary lighting',
  'dramatic directional side light',
  'blue hour dusk atmospheric glow',
  'golden hour warm backlight',
  'harsh midday high contrast',
  'misty diffused ambient light',
  'cold grey overcast sky',
]

/** No golden hour stands beside noon. */
const HOUR =
  /\b(?:dawn|dusk|sunrise|sunset|noon|midday|night|midnight|morning|evening|twilight|(?:golden|blue) hour)\b/i

const FRAMINGS = [
  'wide establishing',
  'medium tracking',
  'aerial overview',
  'slow pull-back',
  'low angle ground-level',
  'extreme wide establishing',
  'tight detail close-up',
]

/** What a prompt made without the model shows: the planned picture, else the documentary's own surroundings. */
function describeScene(context: DocumentaryContext, scene: CenaPlanejada | undefined, lighting: string): string {
  // A description of 50 characters or fewer is passed over for the more general sources below; a
  // longer one is cut at 220.
  if (scene && scene.visualDescription.length > 50) return `${scene.visualDescription.slice(0, 220)}, ${lighting}`
  if (context.abstractFallbackVisual) return `${context.abstractFallbackVisual}, ${lighting}`

  const { dominantBiome, geography, primaryLocations, primarySubject, timePeriods, predominantClimate } = context
  const [firstPlace] = primaryLocations
  // The scene's own value gives way only when null or undefined, whereas an empty string from the
  // context passes on to the next candidate.
  const environment = scene?.environment ?? (dominantBiome || geography[0] || firstPlace || 'primary environment')
  const location = scene?.location ?? (firstPlace || primarySubject)
  const period = scene?.timePeriod ?? (timePeriods[0] || 'present day')
  const climate = predominantClimate[0] ? `, ${predominantClimate[0]} conditions` : ''
  const anchor = context.requiredContextualAnchors[0] || primarySubject
  return `${environment} in ${location}, ${period}${climate}, ${lighting}. The scene includes ${anchor}, maintaining visual coherence with the documentary's central theme of ${context.centralTheme}`
}

/** A safe prompt without the text model. Light and framing vary with the index; the narration does not matter. */
export function createContextualFallback(
  context: DocumentaryContext,
  scene: CenaPlanejada | undefined,
  _narration: string,
  variantIndex = 0,
): string {
  // Both possible descriptions are searched for a time of day, whichever of them ends up in the
  // prompt.
  const described = [scene?.visualDescription, context.abstractFallbackVisual].join(' ')
  // If the description says "at noon", the three lights that name an hour drop out and four
  // remain, so index 4 starts again at the first. Some lights name no hour, so the list cannot
  // become empty and the remainder below is defined.
  const fitting = LIGHTINGS.filter((light) => !HOUR.test(light) || !HOUR.test(described))
  const lighting = fitting[variantIndex % fitting.length] ?? ''
  // A planned shot type wins over the rotation; then only the light varies with the index.
  const framing = scene?.shotType ?? FRAMINGS[variantIndex % FRAMINGS.length]
  return `${framing} documentary shot: ${describeScene(context, scene, lighting)}. ${context.visualStyle}. ${PROMPT_ENDING}`
}

/** Has the model rewrite a rejected prompt. Never fails: without a usable answer the contextual fallback serves. */
export async function repairVisualPrompt(
  prompt: string,
  context: DocumentaryContext,
  scene: CenaPlanejada | undefined,
  narration: string,
  validation: PromptValidation,
  shotType = 'establishing',
  variantIndex = 0,
): Promise<string> {
  // No request is sent when `valePerguntar` says no.
  if (!valePerguntar()) return createContextualFallback(context, scene, narration, variantIndex)
  try {
    // Built inside the try, so an error here leads to the fallback as well.
    const request = repairRequest(prompt, context, scene, narration, validation, shotType)
    const answer = await geminiJSON(request, 0.3, 512, 30_000)
    const repaired = textOr(comoRegistro(answer).repairedPrompt, '')
    // The rewritten prompt must itself pass the check for forbidden elements; one that fails is
    // dropped, not sent back for another attempt.
    if (repaired.length > 30 && detectForbiddenElements(repaired, context).length === 0) return repaired
  } catch {
    // The fallback is as good an answer as any.
  }
  return createContextualFallback(context, scene, narration, variantIndex)
}

/** A negative prompt that also names what does not belong to this documentary. */
export function buildDynamicNegativePrompt(context: DocumentaryContext, base: string): string {
  const terms = base.split(',').map((term) => term.trim().toLowerCase())
  // The limit of ten applies before known words are removed, so fewer may be added. With the base
  // "blurry, skyscrapers", the element "Modern skyscraper / cars" adds only "modern": "cars" is
  // too short, and "skyscraper" is contained in a term already there.
  const words = context.forbiddenOutOfContextElements
    .flatMap((element) => element.toLowerCase().split(/[\s,;/-]+/))
    .filter((word) => word.length > 4)
    .slice(0, 10)
    .filter((word) => !terms.some((term) => term.includes(word.slice(0, 12))))
  return [base, ...words].join(', ')
}
