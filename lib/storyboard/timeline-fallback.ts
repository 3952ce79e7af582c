import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import type { DocumentaryContext } from './documentary-context'
import { withSettingOf } from './local-context'
import { agesOf, picturesOf, placed } from './local-picture'
import { sanitizeEnglishPrompt } from './prompt-hygiene'
import { createContextualFallback } from './prompt-repair'

/** As long as a prompt of a flat timeline may be. */
export const MAX_TIMELINE_PROMPT = 320

/** Composes prompts for the shots of a timeline without the text model; no two of them are alike. */
export function createComposer(
  { shots }: TimelineVisual,
  given: DocumentaryContext | undefined,
): (shot: TimelineShot) => string {
  const lines = shots.map(({ narrationExcerpt }) => narrationExcerpt)
  const context = given && withSettingOf(given, lines)
  const ages = agesOf(lines)
  const shown = new Set(shots.map(({ imagePrompt }) => imagePrompt))
  const positions = new Map(shots.map(({ globalIndex }, i) => [globalIndex, i]))

  const compose = ({ globalIndex, narrationExcerpt: line, visualRole: role }: TimelineShot): string[] => {
    if (!context) {
      return [
        `Documentary establishing shot ${globalIndex}. ${line.slice(0, 80)}. Cinematic documentary realism, 16:9, professional lighting.`,
      ]
    }
    const position = positions.get(globalIndex) ?? 0
    const passage = lines.slice(Math.max(0, position - 1), position + 2).join(' ')
    return [
      ...picturesOf({ line, passage, position, role }).map(
        (picture) => `${placed(picture, context.dominantBiome, ages[position])}, cinematic documentary realism, 16:9`,
      ),
      createContextualFallback(context, undefined, line, globalIndex),
    ]
  }
  return (shot) => {
    const prompts = compose(shot).map((prompt) => sanitizeEnglishPrompt(prompt, MAX_TIMELINE_PROMPT))
    const prompt = prompts.find((candidate) => !shown.has(candidate)) ?? (prompts[0] as string)
    shown.add(prompt)
    return prompt
  }
}
