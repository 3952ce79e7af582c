import type { PalavraAlinhada } from '@/comum/narracao'
import type { BlocoStoryboard, PapelVisual, ShotStoryboard } from '@/comum/storyboard'
import { sentencesOf } from './block-reading'
import { ROLE_MOTION_HINT } from './roles'
import { excerptBetween, excerptStart } from './spoken-words'
import { timedSpan } from './timed-span'

/** Whole milliseconds in proportion to the weights, none below the least share while there is room; together exactly `total`. */
function shareTime(total: number, weights: number[], least: number): number[] {
  const sum = weights.reduce((a, b) => a + b, 0)
  const wanted = weights.map((weight) => Math.max(least, (weight / sum) * total))
  const excess = Math.max(1, wanted.reduce((a, b) => a + b, 0) / total)
  const shares = wanted.slice(0, -1).map((share) => Math.floor(share / excess))
  return [...shares, total - shares.reduce((a, b) => a + b, 0)]
}

/** Nobody sees what a picture shows in less. */
const SHORTEST_MS = 1000

/** Where the shots of a block end. Each cut waits for the words of the next shot, as long as both can still be seen. */
function endsOnWords(words: PalavraAlinhada[], startMs: number, durations: number[]): number[] {
  const ends: number[] = []
  for (const duration of durations) ends.push((ends.at(-1) ?? startMs) + duration)
  for (const [i, end] of ends.slice(0, -1).entries()) {
    const heard = Math.round((excerptStart(words, end / 1000) ?? 0) * 1000)
    const room = [heard - (ends[i - 1] ?? startMs), (ends[i + 1] ?? end) - heard]
    if (Math.min(...room) >= SHORTEST_MS) ends[i] = heard
  }
  return ends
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
  const ends = endsOnWords(words, startMs, shareTime(endMs - startMs, weights, minImageDuration * 1000))

  return roles.map((role, i) => {
    const span = timedSpan(ends[i - 1] ?? startMs, ends[i] ?? endMs)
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
