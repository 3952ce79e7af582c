import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { CenaPlanejada } from '@/lib/storyboard/context/visual-plan'

/** How well a prompt keeps to its documentary. Scores run from 0 to 10; the two risks are bad when high. */
export interface PromptValidation {
  narrationAccuracy: number
  globalThemeConsistency: number
  sceneConsistency: number
  locationAccuracy: number
  timePeriodAccuracy: number
  climateAccuracy: number
  culturalAccuracy: number
  visualContinuity: number
  visualSpecificity: number
  riskOfLiteralMisinterpretation: number
  riskOfGenericImage: number
  forbiddenConflictDetected: boolean
  unsupportedContextChange: boolean
  /** Both are written for the text model that mends the prompt. */
  problems: string[]
  repairInstructions: string[]
  approved: boolean
}

const GENERIC_OPENINGS = [
  ...['a mysterious', 'an interesting', 'scientists studying', 'a scene showing', 'an image of', 'some particles'],
  ...['a facility', 'a location', 'a place'],
]

/** Long words that say nothing of what is seen. */
const EMPTY_WORDS = new Set(
  `through across between within during before after above below visible premium scientific documentary cinematic
  realism camera showing creating`.split(/\s+/),
)

const wordsOver = (length: number, text: string): string[] =>
  text
    .toLowerCase()
    .split(/\s+/)
    .filter((word) => word.length > length)

const holdsAnyWord = (prompt: string, text: string): boolean => wordsOver(3, text).some((word) => prompt.includes(word))

function showsElement(prompt: string, element: string): boolean {
  const entry = element.toLowerCase()
  if (entry.length > 6 && prompt.includes(entry)) return true
  const words = wordsOver(0, entry)
  const telling = words.filter((word) => word.length > (words.length === 1 ? 5 : 4))
  return telling.length > 0 && telling.every((word) => prompt.includes(word))
}

const isInstruction = (entry: string): boolean => ['e.g.', 'word or', 'list '].some((echo) => entry.includes(echo))

/** What a prompt shows of the elements and environments that do not belong to the documentary. */
export function detectForbiddenElements(prompt: string, context: DocumentaryContext): string[] {
  const text = prompt.toLowerCase()
  const reports = context.forbiddenOutOfContextElements.filter((element) => showsElement(text, element))
  for (const biome of context.forbiddenBiomes ?? []) {
    const entry = biome.toLowerCase().trim()
    if (entry.length < 4 || isInstruction(entry) || !text.includes(entry)) continue
    if (!reports.some((report) => report.toLowerCase().includes(entry))) reports.push(`forbidden biome: ${biome}`)
  }
  return [...new Set(reports)]
}

function isSpecific(prompt: string): boolean {
  const tokens = prompt.split(/\s+/).filter(Boolean)
  const substantive = tokens.filter(
    (token) => token.length > 5 && /^[a-z]/i.test(token) && !EMPTY_WORDS.has(token.toLowerCase()),
  )
  return tokens.length >= 40 && substantive.length >= 4
}

function narrationAccuracy(prompt: string, narration?: string): number {
  if (!narration) return 7
  const shown = wordsOver(4, narration).filter((word) => prompt.includes(word.slice(0, 6))).length
  if (shown === 0) return 5
  return shown < 3 ? 7 : 9
}

const phraseOf = (confusion: string): string => confusion.split('→')[0] ?? ''

function showsByWords(prompt: string, element: string): boolean {
  const words = wordsOver(4, element)
  const longer = words.filter((word) => word.length > 5)
  const needed = words.length > 1 && longer.length > 0 ? longer : words
  return needed.length > 0 && needed.every((word) => prompt.includes(word))
}

/** Whether the narration holds a phrase that is easily taken literally, and the prompt has fallen for it. */
function literalRisk(prompt: string, context: DocumentaryContext, narration?: string): number {
  const spoken = narration?.toLowerCase()
  if (!spoken) return 1
  const misleading = context.likelyVisualConfusions.some((confusion) => {
    const phrase = phraseOf(confusion).replace(/['"]/g, '').trim()
    return phrase.length >= 4 && wordsOver(3, phrase).some((word) => spoken.includes(word))
  })
  if (!misleading) return 1
  return context.forbiddenOutOfContextElements.some((element) => showsByWords(prompt, element)) ? 9 : 2
}

/** Scores a finished image prompt against the documentary's context, its planned scene and its narration. */
export function validatePromptUniversal(
  prompt: string,
  context: DocumentaryContext,
  scene?: CenaPlanejada,
  narration?: string,
): PromptValidation {
  const text = prompt.toLowerCase()
  const { requiredContextualAnchors, geography, primaryLocations, recurringVisualElements } = context
  const forbidden = detectForbiddenElements(prompt, context)
  const conflict = forbidden.length > 0
  const anchored = [...requiredContextualAnchors, ...geography, ...primaryLocations, ...recurringVisualElements].some(
    (entry) => holdsAnyWord(text, entry),
  )
  const specific = isSpecific(prompt)
  const generic = GENERIC_OPENINGS.some((opening) => text.startsWith(opening))
  const strayedFrom =
    conflict && scene && !scene.hasContextTransition && !holdsAnyWord(text, `${scene.environment} ${scene.location}`)
      ? scene
      : undefined
  const riskOfLiteralMisinterpretation = literalRisk(text, context, narration)

  const problems: string[] = []
  const repairInstructions: string[] = []
  const report = (problem: string, ...instructions: string[]) => {
    problems.push(problem)
    repairInstructions.push(...instructions)
  }
  if (strayedFrom) {
    const { environment, location } = strayedFrom
    report(
      `Prompt diverges from planned environment without narrative justification: ${environment}`,
      `Set the scene in: ${environment} (${location})`,
    )
  }
  if (conflict) {
    const instead =
      recurringVisualElements[0] || primaryLocations[0] || "the documentary's main subject and environment"
    report(
      `Out-of-context elements detected: ${forbidden.slice(0, 3).join(', ')}`,
      `REMOVE: ${forbidden.join(', ')}`,
      `REPLACE with: ${instead}`,
    )
  }
  if (!anchored) {
    report(
      'No contextual anchor found — image may appear disconnected from the documentary',
      `ADD at least one visual anchor from: ${requiredContextualAnchors.slice(0, 2).join(', ')}`,
    )
  }
  if (!specific) {
    report(
      'Prompt too short or generic (< 40 words or < 4 substantives)',
      'ADD specific details: exact location name, environment features, cultural elements, period-appropriate objects',
    )
  }
  if (riskOfLiteralMisinterpretation > 6) {
    const spoken = narration?.toLowerCase() ?? ''
    const confusion = context.likelyVisualConfusions.find((entry) => {
      const opening = phraseOf(entry).toLowerCase().trim().slice(0, 10)
      return opening && spoken.includes(opening)
    })
    if (confusion) {
      report(
        `Risk of literal misinterpretation: "${phraseOf(confusion).trim()}"`,
        `Correct visual: ${(confusion.split('→')[1] ?? '').trim()}`,
      )
    }
  }

  return {
    narrationAccuracy: narrationAccuracy(text, narration),
    globalThemeConsistency: conflict ? 3 : anchored ? 10 : 7,
    sceneConsistency: strayedFrom ? 4 : 8,
    locationAccuracy: conflict ? 3 : anchored ? 9 : 6,
    timePeriodAccuracy: 8,
    climateAccuracy: conflict ? 3 : 9,
    culturalAccuracy: 8,
    visualContinuity: strayedFrom ? 4 : 9,
    visualSpecificity: generic ? 3 : specific ? 9 : 6,
    riskOfLiteralMisinterpretation,
    riskOfGenericImage: generic ? 8 : specific ? 2 : 5,
    forbiddenConflictDetected: conflict,
    unsupportedContextChange: strayedFrom !== undefined,
    problems,
    repairInstructions,
    approved: !conflict && anchored && !generic && specific && riskOfLiteralMisinterpretation <= 2,
  }
}
