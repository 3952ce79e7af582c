import { type BlocoStoryboard, type TimedSpan, TOLERANCE_MS } from '@/comum/storyboard'

/** The six fields of a span on the narration's clock. */
export const timedSpan = (startMs: number, endMs: number): TimedSpan => ({
  startMs,
  endMs,
  durationMs: endMs - startMs,
  startTime: startMs / 1000,
  endTime: endMs / 1000,
  duration: (endMs - startMs) / 1000,
})

/** Gives a block new edges and lets its shots tile it again. Where one would be left without room, all share it evenly. */
export function retimeBlock(block: BlocoStoryboard, startMs: number, endMs: number): void {
  Object.assign(block, timedSpan(startMs, endMs))
  const { shots } = block
  const setEnds = (endOf: (i: number) => number | undefined) => {
    let cursor = startMs
    for (const [i, shot] of shots.entries()) {
      const end = i === shots.length - 1 ? endMs : (endOf(i) ?? cursor)
      Object.assign(shot, timedSpan(cursor, end))
      cursor = end
    }
  }
  setEnds((i) => shots[i]?.endMs)
  const share = Math.floor(block.durationMs / shots.length)
  if (shots.some(({ durationMs }) => durationMs < TOLERANCE_MS)) setEnds((i) => startMs + (i + 1) * share)
}
