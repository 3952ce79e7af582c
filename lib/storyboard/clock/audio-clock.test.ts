/*
 * Tests the check that blocks and their shots cover the audio without gaps or overlaps. Blocks are
 * written as strings of edges, built into objects by one helper and turned back into strings by
 * another. Each case runs twice: without repair, where the blocks must stay as they were, and with
 * it, where they are corrected in place and each error is marked as repaired. Two more tests cover
 * an empty list and the final report.
 */
import { expect, test } from 'vitest'
import type { BlocoStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { validateContinuousAudioTimeline, validateFinalSynchronization } from './audio-clock'
import { timedSpan } from './timed-span'

/** Blocks of these edges ("0-5000 5000-9000"), each with one shot a second and a last one for the rest. */
const timeline = (edges: string): BlocoStoryboard[] =>
  edges.split(' ').map((edge, i) => {
    const [start = 0, end = 0] = edge.split('-').map(Number)
    // "0-5500" gives five shots starting at 0 to 4000, the last running to 5500. The minimum of 1
    // gives a block shorter than a second its one shot.
    const starts = Array.from({ length: Math.max(1, Math.floor((end - start) / 1000)) }, (_, k) => start + k * 1000)
    const shots = starts.map((from, k) => ({ shotId: `${i}-${k}`, ...timedSpan(from, starts[k + 1] ?? end) }))
    return { blockId: `block_00${i + 1}`, ...timedSpan(start, end), shots } as BlocoStoryboard
  })

const edgesOf = (blocks: BlocoStoryboard[]) => blocks.map(({ startMs, endMs }) => `${startMs}-${endMs}`).join(' ')

// The start of the later block holds and the end of the earlier one moves to it, in either
// direction: 5000 grows to 5100 for a gap, 5100 shrinks to 5000 for an overlap. A gap of 20 ms is
// left alone and not reported.
test.each([
  ['a gap within one frame', '0-5000 5020-10000', '0-5000 5020-10000', []],
  ['a gap', '0-5000 5100-10000', '0-5100 5100-10000', ['Gap de 100ms entre block_001 e block_002']],
  ['an overlap', '0-5100 5000-10000', '0-5000 5000-10000', ['Gap de -100ms entre block_001 e block_002']],
  [
    'an overlap longer than the last shot',
    '0-5500 3100-10000',
    '0-3100 3100-10000',
    ['Gap de -2400ms entre block_001 e block_002'],
  ],
  ['a late start', '35-10000', '0-10000', ['Primeiro bloco começa em 35ms (esperado 0ms)']],
  ['an early end', '0-9000', '0-10000', ['Último bloco termina em 9000ms mas áudio é 10000ms']],
])('%s is found and closed, and the shots tile their block', (_, edges, repaired, errors) => {
  const untouched = timeline(edges)
  const dry = validateContinuousAudioTimeline(untouched, 10_000, false)
  expect(dry).toMatchObject({ errors, wasRepaired: false, isValid: errors.length === 0 })
  // Compared with a freshly built copy, since a repair would change the blocks in place.
  expect(untouched).toEqual(timeline(edges))

  const blocks = timeline(edges)
  const report = validateContinuousAudioTimeline(blocks, 10_000)
  expect(report.errors).toEqual(errors.map((error) => `[REPAIRED] ${error}`))
  expect(report).toMatchObject({ isValid: errors.length === 0, wasRepaired: errors.length > 0 })
  expect(edgesOf(blocks)).toBe(repaired)
  for (const { startMs, endMs, shots } of blocks) {
    // Each shot must start where the one before it ends, and the first where its block starts.
    expect(shots.map((shot) => shot.startMs)).toEqual([startMs, ...shots.slice(0, -1).map((shot) => shot.endMs)])
    expect(shots.at(-1)?.endMs).toBe(endMs)
    // Matters most for the long overlap: the block is cut to 3100 while its last shot began at
    // 4000, and no shot may end up empty or negative.
    expect(Math.min(...shots.map(({ durationMs }) => durationMs))).toBeGreaterThanOrEqual(34)
  }
})

test('no blocks cover nothing', () => {
  const nothing = {
    isValid: false,
    errors: ['Nenhum bloco'],
    differenceMs: 10_000,
    wasRepaired: false,
    firstGapAt: null,
  }
  expect(validateContinuousAudioTimeline([], 10_000)).toMatchObject(nothing)
})

test('the report names gaps and shots that stay too long', () => {
  const blocks = timeline('0-1900 2000-3000')
  const long = (shotId: string, durationMs: number) => ({ shotId, durationMs })
  // One millisecond decides: 4050 is still accepted and 4051 is reported.
  blocks[0]?.shots.push(long('a', 4050) as never, long('b', 4051) as never)
  const report = validateFinalSynchronization({ blocks } as StoryboardProfissional, 12_000)
  expect(report.shotsAboveMaxDuration).toEqual([long('b', 4051)])
  expect(report.timelineGaps).toEqual([{ after: 'block_002', gapMs: 100 }])
  // The visual duration adds up the shots, not the blocks' edges: 1900 + 1000 + 4050 + 4051 =
  // 11001, which leaves 999 of the 12000 ms uncovered.
  expect(report).toMatchObject({ visualDurationMs: 11_001, uncoveredMs: 999, isSynchronized: false })
})
