import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'

const DEFAULT_STYLE = 'realistic documentary cinematography, cinematic composition, 16:9'

/** The one line that every picture of a documentary keeps to, for the prompts of its micro-shots. */
export function directorLock(context: DocumentaryContext): string {
  const { requiredContextualAnchors: anchors, forbiddenBiomes = [], forbiddenOutOfContextElements = [] } = context
  const reference = anchors ? anchors.slice(0, 2).join('; ') : context.primarySubject
  const never = [...forbiddenBiomes, ...forbiddenOutOfContextElements.slice(0, 4)].slice(0, 6)
  return [
    `Setting: ${context.dominantBiome}`,
    `Must reference ≥1 of: ${reference}`,
    `NEVER show: ${never.join(', ')}`,
    `Abstract narration → "${context.abstractFallbackVisual || reference}"`,
    `Style: ${context.visualStyle || DEFAULT_STYLE}`,
  ].join(' | ')
}

/** The same for the shots of a flat timeline. */
export function timelineLock(context: DocumentaryContext): string {
  const { requiredContextualAnchors: anchors, forbiddenBiomes = [], forbiddenOutOfContextElements = [] } = context
  const never = forbiddenBiomes.length ? forbiddenBiomes.slice(0, 6) : forbiddenOutOfContextElements.slice(0, 4)
  return [
    `Setting: ${context.dominantBiome}`,
    `Must include ≥1: ${anchors ? anchors.slice(0, 2).join('; ') : context.primarySubject}`,
    `NEVER show: ${never.join(', ')}`,
    `Abstract narration → "${context.abstractFallbackVisual || anchors?.[0] || ''}"`,
    `Style: ${context.visualStyle}`,
  ].join(' | ')
}

/** What a lock asks every picture to show: its environment and its anchors. */
export const demandedBy = (visualLock: string): string => visualLock.split(' | ').slice(0, 2).join(' ')

/** The environment that a stored lock names; empty when it names none. */
export const settingOf = (visualLock: string | undefined): string =>
  /Setting:([^|]*)/.exec(visualLock ?? '')?.[1]?.trim() ?? ''
