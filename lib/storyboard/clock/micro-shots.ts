import type { PalavraAlinhada } from '@/comum/narracao'
import type { BlocoStoryboard, PapelVisual, ShotStoryboard } from '@/comum/storyboard'
import { sentencesOf } from './block-reading'
import { ROLE_MOTION_HINT } from './roles'
import { excerptBetween } from './spoken-words'
import { timedSpan } from './timed-span'

/** Whole milliseconds in proportion to the weights, none below the least share while there is room; together exactly `total`. */
function shareTime(total: number, weights: number[], least: number): number[] {
  const sum = weights.reduce((a, b) => a + b, 0)
  const wanted = weights.map((weight) => Math.max(least, (weight / sum) * total))
  const excess = Math.max(1, wanted.reduce((a, b) => a + b, 0) / total)
  const shares = wanted.slice(0, -1).map((share) => Math.floor(share / excess))
  return [...shares, total - shares.reduce((a, b) => a + b, 0)]
}

/** One shot per role. They tile the block, and each lasts as its part of the sentence that it illustrates. */
export function createMicroShots(
  block: Pick<BlocoStoryboard, 'blockId' | 'text' | 'startMs' | 'endMs'>,
  roles: PapelVisual[],
  words: PalavraAlinhada[],
  minImageDuration: number,
): ShotStoryboard[] {
  const { blockId, text, startMs, endMs } = block
  const sentences = sentencesOf(text)
  const edges = [0]
  for (const sentence of sentences) edges.push((edges.at(-1) ?? 0) + sentence.length)
  const timeAt = (sentence: number) =>
    startMs + Math.round(((endMs - startMs) * (edges[sentence] ?? 0)) / (edges.at(-1) || 1))

  const sentenceOf = roles.map((_, i) =>
    Math.min(Math.floor((i * sentences.length) / roles.length), sentences.length - 1),
  )
  const weights = sentenceOf.map((k) => (sentences[k]?.length ?? 1) / sentenceOf.filter((other) => other === k).length)
  const durations = shareTime(endMs - startMs, weights, minImageDuration * 1000)

  let cursor = startMs
  return roles.map((role, i) => {
    const span = timedSpan(cursor, cursor + (durations[i] ?? 0))
    cursor = span.endMs
    const sentence = sentenceOf[i] ?? 0
    return {
      shotId: `${blockId}_shot_${String(i + 1).padStart(2, '0')}`,
      role,
      ...span,
      sourceTextSpan: {
        text: excerptBetween(words, span.startTime, span.endTime) || sentences[sentence] || text.slice(0, 80),
        startMs: timeAt(sentence),
        endMs: timeAt(sentence + 1),
      },
      motionHint: ROLE_MOTION_HINT[role],
      status: 'pending',
      imageStatus: 'pending',
      imagePath: null,
      attempts: 0,
    }
  })
}
