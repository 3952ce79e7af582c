import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { whereaboutsOf, withSettingOf } from '@/lib/storyboard/context/local-context'
import { createLocalPictures } from '@/lib/storyboard/prompts/local-picture'
import { sanitizeEnglishPrompt } from '@/lib/storyboard/prompts/prompt-hygiene'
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
  const spoken = shots.map(({ narrationExcerpt: line, visualRole: role }) => ({ line, role }))
  const picturesAt = createLocalPictures(spoken, context ? whereaboutsOf(context) : '', context?.title)
  const shown = new Set(shots.map(({ imagePrompt }) => imagePrompt))
  const positions = new Map(shots.map(({ globalIndex }, i) => [globalIndex, i]))

  /** Every way to show a shot, the best first. */
  function* waysToShow({ globalIndex, narrationExcerpt: line }: TimelineShot): Generator<string> {
    if (!context) {
      yield `Documentary establishing shot ${globalIndex}. ${line.slice(0, 80)}. Cinematic documentary realism, 16:9, professional lighting.`
      return
    }
    for (const picture of picturesAt(positions.get(globalIndex) ?? -1)) {
      yield `${picture}, cinematic documentary realism, 16:9`
    }
    yield createContextualFallback(context, undefined, line, globalIndex)
  }
  return (shot) => {
    let prompt = ''
    for (const way of waysToShow(shot)) {
      prompt = sanitizeEnglishPrompt(way, MAX_TIMELINE_PROMPT)
      if (!shown.has(prompt)) break
    }
    shown.add(prompt)
    return prompt
  }
}
