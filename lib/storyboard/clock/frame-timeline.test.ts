import { expect, test } from 'vitest'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { buildFrameTimeline, retimeShots, splitBlockSamplesAmongShots, takeTimesOfScenes } from './frame-timeline'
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

test.each([
  ['keeps its share of it', [1000, 3000, 2000], [166, 500, 334]],
  ['gets the same where a length is missing', [1000, 0, 2000], [333, 333, 334]],
])('each shot of a block %s', (_, lengths, samples) => {
  const shots = lengths.map((durationMs, i) => ({ shotId: `${i}`, durationMs }))
  const ranges = splitBlockSamplesAmongShots(500, 1500, shots)
  expect(ranges.map(({ durationSamples }) => durationSamples)).toEqual(samples)
  expect(ranges.at(-1)?.endSample).toBe(1500)
})

test('times that an earlier film evened out come back from the scenes, but never from scenes of another narration', () => {
  const storyboard = storyboardOf([
    [3000, 3],
    [5000, 2],
  ])
  retimeShots(storyboard, 48_000)
  const cuts = () => storyboard.blocks.flatMap(({ shots }) => shots.map(({ endMs }) => endMs))
  takeTimesOfScenes(
    storyboard,
    [0, 0.4, 1.1, 3, 9].map((inicioSeg) => ({ inicioSeg })),
  )
  expect(cuts()).toEqual([400, 1100, 3000, 4000, 5000])
  takeTimesOfScenes(storyboard, [{ inicioSeg: 0 }])
  expect(cuts()).toEqual([400, 1100, 3000, 4000, 5000])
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
