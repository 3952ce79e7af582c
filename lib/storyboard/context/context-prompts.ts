import type { DocumentaryContext } from './documentary-context'
import type { CenaPlanejada } from './visual-plan'

const END_LINE = '═'.repeat(62)

const bullets = (entries: string[]): string => entries.map((entry) => `  • ${entry}`).join('\n')

/** The lines that every image of the documentary must obey. */
function lockLines(context: DocumentaryContext): string[] {
  const { requiredContextualAnchors, forbiddenOutOfContextElements, documentaryTone, visualStyle } = context
  return [
    '╔══ GLOBAL CONTEXT LOCK — MANDATORY, OVERRIDES ANY ISOLATED NARRATION WORD ══╗',
    `Documentary: "${context.title}"`,
    `Subject: ${context.primarySubject}`,
    `Theme: ${context.centralTheme}`,
    `Locations: ${context.primaryLocations.join(', ')}`,
    `Period: ${context.timePeriods.join(', ')}`,
    `Climate: ${context.predominantClimate.join(', ')}`,
    `Anchors (include at least 2): ${requiredContextualAnchors.slice(0, 3).join('; ')}`,
    `NEVER show: ${forbiddenOutOfContextElements.slice(0, 5).join('; ')}`,
    `Tone: ${documentaryTone} | Style: ${visualStyle}`,
  ]
}

/** Where the pictures are set, and what to show when the narration names nothing that can be seen. */
function settingLines({ dominantBiome, forbiddenBiomes, abstractFallbackVisual }: DocumentaryContext): string[] {
  const lines: string[] = []
  if (dominantBiome) lines.push('', `DOMINANT BIOME (absolute visual lock, never leave it): ${dominantBiome}`)
  if (forbiddenBiomes?.length) {
    lines.push(
      `FORBIDDEN ENVIRONMENTS (describe none of them, nor any synonym or paraphrase): ${forbiddenBiomes.join(' | ')}`,
    )
  }
  if (abstractFallbackVisual) {
    lines.push(
      `ABSTRACT NARRATION: when the narration is figurative, emotional or hard to show literally, invent no new environment. Show this instead: "${abstractFallbackVisual}"`,
    )
  }
  return lines
}

function vocabularyLines({ concreteVisualVocabulary, likelyVisualConfusions }: DocumentaryContext): string[] {
  const lines: string[] = []
  if (concreteVisualVocabulary?.length) {
    lines.push(
      '',
      `MATERIAL VOCABULARY OF THIS PROJECT: ${concreteVisualVocabulary.join(', ')}`,
      "Prefer these materials for every concrete element. Never swap one for a similar-looking but different material because it is more iconic or more common in documentary imagery: crystal is not ice, sand is not snow, rock is not glass. Bring in another material only when the shot's own source text names it.",
    )
  }
  if (likelyVisualConfusions.length > 0) {
    lines.push('', 'SEMANTIC INTERPRETATION GUIDE:', bullets(likelyVisualConfusions.slice(0, 3)))
  }
  return lines
}

function sceneLines(scene: CenaPlanejada): string[] {
  const lines = [
    '',
    "PLANNED VISUAL — the director's brief for this shot, follow it:",
    `Environment: ${scene.environment}`,
    `Location: ${scene.location}`,
    `Time period: ${scene.timePeriod}`,
    `Shot type: ${scene.shotType}`,
    `Visual description: ${scene.visualDescription}`,
    `Connection to the narration: ${scene.connectionToNarration}`,
  ]
  if (scene.hasContextTransition && scene.contextTransitionType) {
    const reason = scene.contextTransitionReason ?? ''
    lines.push(`LEGITIMATE CONTEXT TRANSITION (${scene.contextTransitionType}): ${reason}`)
  }
  if (scene.continuityFromPrevious) lines.push(`Continuity from the previous shot: ${scene.continuityFromPrevious}`)
  if (scene.transitionToNext) lines.push(`Transition to the next shot: ${scene.transitionToNext}`)
  return lines
}

/** The documentary's context, and one planned scene if given, as every request for prompts carries it. */
export const buildGlobalContextBlock = (context: DocumentaryContext, scene?: CenaPlanejada): string =>
  [
    ...lockLines(context),
    ...settingLines(context),
    ...vocabularyLines(context),
    ...(scene ? sceneLines(scene) : []),
    END_LINE,
  ].join('\n')
