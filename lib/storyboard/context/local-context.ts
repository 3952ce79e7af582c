import { namesPlace } from '@/comum/glossary/look-up'
import { settingOf } from '@/comum/glossary/setting-of'
import type { DocumentaryContext } from './documentary-context'

/**
 * A context that no text model has made says nothing of where the documentary takes place; its narration does. Every
 * other context stays as it is.
 */
export function withSettingOf(context: DocumentaryContext, narration: readonly string[]): DocumentaryContext {
  const found = context._fromLLM === false ? settingOf(narration, context.title) : null
  if (!found) return context
  return {
    ...context,
    primaryLocations: found.place ? [found.place] : context.primaryLocations,
    geography: found.geography,
    dominantBiome: found.setting,
    abstractFallbackVisual: `wide establishing documentary shot of ${found.setting}, atmospheric cinematic lighting, documentary depth, natural tones`,
  }
}

/**
 * Where a composed picture takes place. Of a setting that was only guessed no more than the country or city is certain:
 * coins do not lie in the open ocean because the narration often speaks of ships.
 */
export function whereaboutsOf({ _fromLLM, dominantBiome, primaryLocations }: DocumentaryContext): string {
  if (_fromLLM !== false) return dominantBiome
  return primaryLocations.find(namesPlace) ?? ''
}
