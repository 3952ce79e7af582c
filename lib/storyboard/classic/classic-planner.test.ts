/*
 * Checks where a narration is cut into shots, using sentences and words built from compact time
 * spans instead of a real alignment.
 */
import { expect, test } from 'vitest'
import { planejarShotsVisuais } from './classic-planner'

/** Sentences by their ends ("0-1.5 1.5-9"), spoken at this many words a second. */
function narration(spans: string, wordsPerSecond: number) {
  const sentences = spans.split(' ').map((span, i) => {
    const [startSec = 0, endSec = 0] = span.split('-').map(Number)
    return { text: `F${i + 1}.`, startSec, endSec }
  })
  // At 0 words a second the array is empty, so nothing is divided by zero and the planner has no
  // words to cut at.
  const words = sentences.flatMap(({ startSec, endSec }) =>
    Array.from({ length: Math.round((endSec - startSec) * wordsPerSecond) }, (_, i) => ({
      word: `w${i + 1}`,
      startSec: startSec + i / wordsPerSecond,
      endSec: startSec + (i + 1) / wordsPerSecond,
    })),
  )
  return { sentences, words, totalDurationSec: sentences.at(-1)?.endSec ?? 0, method: 'whisper' as const }
}

// Nine seconds exceed the limit of 4.5 and make ceil(9 / 4) = 3 parts. At 0.2 words a second there
// are two words of 5 seconds, and the second ends at 10, outside the sentence; one word cannot
// fill three parts, so the cut is even.
test.each([
  ['at words', '0-9', 1, true, '0-3 w1 w2 w3 | 3-6 w4 w5 w6 | 6-9 w7 w8 w9'],
  ['evenly where words are missing', '0-9', 0.2, true, '0-3 F1. | 3-6 [continuação] F1. | 6-9 [continuação] F1.'],
  ['not at all up to the limit', '0-3.8 3.8-8.3', 0, true, '0-3.8 F1. | 3.8-8.3 F2.'],
  ['after merging a short first sentence', '0-1.5 1.5-4', 0, true, '0-4 F1. F2.'],
  ['after merging a short last sentence', '0-3 3-4.1', 0, true, '0-4.1 F1. F2.'],
  ['with two short sentences alone', '0-0.8 0.8-1.6', 0, true, '0-1.6 F1. F2.'],
  ['from the very start, without a sentence that takes no time', '1.2-4 4-4 4-7', 0, true, '0-4 F1. | 4-7 F3.'],
])('a narration is cut %s', (_, spans, wordsPerSecond, qualityMode, expected) => {
  const { shots } = planejarShotsVisuais(narration(spans, wordsPerSecond), undefined, { qualityMode })
  expect(shots.map((s) => `${s.startSec}-${s.endSec} ${s.narrationExcerpt}`).join(' | ')).toBe(expected)
})

test('every part of a sentence lasts, also around a long silence', () => {
  const { words, ...rest } = narration('0-9', 0)
  const word = (startSec: number, endSec: number) => ({ word: 'w', startSec, endSec })
  // Each part must keep a word: the first ends at 0.5, the second takes in the silence up to 8.5,
  // and the last has the remaining half second.
  const silent = { ...rest, words: [...words, word(0, 0.5), word(8, 8.5), word(8.5, 9)] }
  const { shots } = planejarShotsVisuais(silent)
  expect(shots.map(({ durationSec }) => durationSec)).toEqual([0.5, 8, 0.5])
})
