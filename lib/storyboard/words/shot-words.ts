import type { ShotTimingValidation } from '@/comum/contratos/linha-do-tempo'
import type { BlocoStoryboard, ShotStoryboard, TimedSpan } from '@/comum/storyboard'
import { type AlignedWord, wordsWithin } from './aligned-words'
import type { WordLockedBeat } from './word-beats'

/** The place of one shot: the words that it stands for, and when it is seen. */
export interface ShotWordAssignment {
  shotId: string
  startWordIndex: number
  endWordIndex: number
  semanticAnchorStartMs: number
  semanticAnchorEndMs: number
  wallStartMs: number
  wallEndMs: number
  durationMs: number
  beatId: string
  sourceTextSpanText: string
}

const [SHORTEST_MS, LONGEST_MS] = [800, 4000]

type Place = Omit<ShotWordAssignment, 'shotId' | 'durationMs'>

const assignment = ({ shotId }: ShotStoryboard, place: Place): ShotWordAssignment => ({
  shotId,
  ...place,
  durationMs: place.wallEndMs - place.wallStartMs,
})

const ownText = ({ sourceTextSpan }: ShotStoryboard): string => sourceTextSpan?.text ?? ''

/** Without beats the shots share the block evenly. */
function shareEvenly({ shots, startMs, endMs }: BlocoStoryboard): ShotWordAssignment[] {
  const step = Math.floor((endMs - startMs) / shots.length)
  return shots.map((shot, k) => {
    const wallStartMs = startMs + k * step
    const wallEndMs = k === shots.length - 1 ? endMs : wallStartMs + step
    return assignment(shot, {
      startWordIndex: 0,
      endWordIndex: 0,
      semanticAnchorStartMs: wallStartMs,
      semanticAnchorEndMs: wallEndMs,
      wallStartMs,
      wallEndMs,
      beatId: 'uniform-fallback',
      sourceTextSpanText: ownText(shot),
    })
  })
}

/** When the shots of one beat are seen, from `from` on. */
function timesInBeat(beat: WordLockedBeat, count: number, from: number, isLast: boolean, blockEnd: number) {
  const end = isLast ? blockEnd : beat.wallEndMs
  if (count === 1) {
    const longest = isLast ? end : Math.min(end, from + LONGEST_MS)
    return [[from, longest - from < SHORTEST_MS ? Math.min(blockEnd, from + SHORTEST_MS) : longest] as const]
  }
  const step = Math.floor((beat.wallEndMs - beat.wallStartMs) / count)
  return Array.from(
    { length: count },
    (_, j) => [from + j * step, j === count - 1 ? end : from + (j + 1) * step] as const,
  )
}

/**
 * How many shots have been seen by the end of each beat. Shots with words of their own stay with them: their text tells
 * which these are, or their time where no beat has it. Else all are shared out evenly.
 */
function shotsUntil({ shots }: BlocoStoryboard, beats: WordLockedBeat[]): number[] {
  if (!shots.every((shot) => shot.wordLocked || ownText(shot))) {
    const shotsPerBeat = shots.length / beats.length
    return beats.map((_, e) => Math.round((e + 1) * shotsPerBeat))
  }
  let at = 0
  const own = shots.map((shot) => {
    const words = ownText(shot)
    const told = words ? beats.findIndex(({ text }, e) => e >= at && text.includes(words)) : -1
    const seen = beats.findLastIndex(({ wallStartMs }) => wallStartMs <= (shot.startMs + shot.endMs) / 2)
    at = told < 0 ? Math.max(at, seen) : told
    return at
  })
  return beats.map((_, e) => own.filter((beat) => beat <= e).length)
}

/** Shares the shots of a block out over its beats, bridges left aside. */
export function assignShotsToBeats(block: BlocoStoryboard, beats: WordLockedBeat[]): ShotWordAssignment[] {
  const { shots, startMs, endMs } = block
  if (!shots.length) return []
  if (!beats.length) return shareEvenly(block)
  const until = shotsUntil(block, beats)
  const assigned: ShotWordAssignment[] = []
  let cursor = startMs
  for (const [e, beat] of beats.entries()) {
    const group = shots.slice(assigned.length, until[e])
    if (!group.length) continue
    const { beatId, text, startWordIndex, endWordIndex, speechStartMs, speechEndMs } = beat
    const from = e === 0 ? startMs : Math.max(cursor, beat.wallStartMs)
    const times = timesInBeat(beat, group.length, from, e === beats.length - 1, endMs)
    const anchor = (j: number) => speechStartMs + Math.round((j * (speechEndMs - speechStartMs)) / group.length)
    for (const [j, [wallStartMs, wallEndMs]] of times.entries()) {
      const place = { startWordIndex, endWordIndex, wallStartMs, wallEndMs, beatId, sourceTextSpanText: text }
      const anchors = { semanticAnchorStartMs: anchor(j), semanticAnchorEndMs: anchor(j + 1) }
      assigned.push(assignment(group[j] as ShotStoryboard, { ...place, ...anchors }))
      cursor = wallEndMs
    }
  }
  return assigned
}

export const VALID_SCORE = 0.85

function reasonOf(startDriftMs: number, endDriftMs: number): string {
  if (startDriftMs < -500) return 'shot starts too early before anchor'
  if (startDriftMs > 1000) return 'shot starts too late after anchor'
  if (endDriftMs < -500) return 'shot ends too early, missing anchor'
  if (endDriftMs > 1000) return 'shot invades next semantic beat'
  return 'partial anchor coverage'
}

/** How well a shot covers the words that it stands for. */
export function scoreShotTiming(
  { startMs, endMs }: Pick<TimedSpan, 'startMs' | 'endMs'>,
  { shotId, semanticAnchorStartMs: from, semanticAnchorEndMs: to, sourceTextSpanText }: ShotWordAssignment,
  words: AlignedWord[],
): ShotTimingValidation {
  const overlap = Math.max(0, Math.min(endMs, to) - Math.max(startMs, from))
  const share = (overlap / Math.max(1, to - from)) * 0.6 + (overlap / Math.max(1, endMs - startMs)) * 0.4
  const timingScore = Math.round(share * 100) / 100
  const isValid = timingScore >= VALID_SCORE
  const [startDriftMs, endDriftMs] = [startMs - from, endMs - to]
  const spoken = wordsWithin(words, { startMs, endMs }).map(({ text }) => text)
  return {
    shotId,
    isValid,
    timingScore,
    expectedText: sourceTextSpanText,
    activeTextDuringShot: spoken.join(' ').slice(0, 100),
    reason: isValid ? 'ok' : reasonOf(startDriftMs, endDriftMs),
    startDriftMs,
    endDriftMs,
  }
}
