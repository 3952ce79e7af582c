import { expect, test } from 'vitest'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { buildFrameTimeline, retimeShots, splitBlockSamplesAmongShots } from './frame-timeline'
import { timedSpan } from './timed-span'

/** Blocks that end at these times, each with so many shots. */
function storyboardOf(blocks: [endMs: number, shots: number][]): StoryboardProfissional {
  const built = blocks.map(([endMs, count], b) => ({
    blockId: `b${b}`,
    ...timedSpan(blocks[b - 1]?.[0] ?? 0, endMs),
    shots: Array.from({ length: count }, (_, s) => ({ shotId: `b${b}s${s}`, ...timedSpan(0, 0) })),
  }))
  return { blocks: built } as unknown as StoryboardProfissional
}

test('the last shot of a block takes what the division leaves', () => {
  const shots = [{ shotId: 'a' }, { shotId: 'b' }, { shotId: 'c' }, { shotId: 'd' }]
  expect(splitBlockSamplesAmongShots(0, 10, shots).map(({ durationSamples }) => durationSamples)).toEqual([2, 2, 2, 4])
})

test.each([
  [[[1000, 3]], 48_000, [10, 10, 10]],
  // A shot shorter than half a frame has none, and the last one ends with the sound.
  [
    [
      [1000, 1],
      [1010, 1],
      [2000, 1],
    ],
    96_800,
    [30, 0, 31],
  ],
] as [[number, number][], number, number[]][])(
  'shots of %j on %i samples last %j frames',
  (blocks, totalSamples, frames) => {
    const storyboard = storyboardOf(blocks)
    retimeShots(storyboard, 48_000)
    const audioDurationMs = Math.round(totalSamples / 48)
    const { shots, totalFrames } = buildFrameTimeline(storyboard, { sampleRate: 48_000, totalSamples, audioDurationMs })
    expect(shots.map(({ durationFrames }) => durationFrames)).toEqual(frames)
    expect(shots.at(-1)?.endFrame).toBe(totalFrames)
  },
)
