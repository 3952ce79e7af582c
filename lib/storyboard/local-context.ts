import { settingOf } from '@/comum/glossary/setting-of'
import type { DocumentaryContext } from './documentary-context'

/**
 * A context that no text model has made says nothing of where the documentary takes place; its narration does. Every
 * other context stays as it is.
 */
export function withSettingOf(context: DocumentaryContext, narration: readonly string[]): DocumentaryContext {
  const found = context._fromLLM === false ? settingOf(narration) : null
  if (!found) return context
  return {
    ...context,
    geography: found.geography,
    dominantBiome: found.setting,
    abstractFallbackVisual: `wide establishing documentary shot of ${found.setting}, atmospheric cinematic lighting, documentary depth, natural tones`,
  }
}
