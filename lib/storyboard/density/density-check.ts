import type { DensityMetrics, HighRetentionValidation, LowDensityRange } from '@/comum/contratos/linha-do-tempo'
import type { ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import type { AlignedWord } from '@/lib/storyboard/words/aligned-words'
import { extractDensityBeats } from './density-beats'

/** How long a picture may stay, in milliseconds, and how many a block may have. */
export const DENSITY = { shortestMs: 1800, idealMs: 3200, longestIdealMs: 4000, longestMs: 5000, mostShots: 12 }

export const isLong = ({ durationMs }: ShotStoryboard): boolean => durationMs > DENSITY.longestMs

/** How many pictures hold a viewer over a block of this length with so many ideas. */
export function targetShotCount(durationMs: number, beats: number): number {
  const { shortestMs, idealMs, longestIdealMs, mostShots } = DENSITY
  const base = Math.max(Math.ceil(durationMs / longestIdealMs), beats)
  const ideal = Math.max(base, Math.min(Math.round(durationMs / idealMs), base + 2))
  return Math.min(ideal, Math.floor(durationMs / shortestMs), mostShots)
}

/** The blocks that show too few pictures, in order. */
export const detectLowVisualDensityRanges = (
  { blocks }: StoryboardProfissional,
  words: AlignedWord[],
): LowDensityRange[] =>
  blocks.flatMap((block) => {
    const { blockId, startMs, endMs, durationMs, shots } = block
    if (!shots.length) return []
    const range = (suggestedAdditionalShots: number, reason: string) => ({
      ...{ blockId, startMs, endMs, reason },
      currentShotCount: shots.length,
      suggestedAdditionalShots,
    })
    const long = shots.filter(isLong).length
    if (long) return range(long, `${long} shot(s) acima de ${DENSITY.longestMs}ms`)
    const beats = extractDensityBeats(block, words).length
    const missing = targetShotCount(durationMs, beats) - shots.length
    if (missing <= 0) return []
    const average = Math.round(durationMs / shots.length)
    const reason =
      beats > shots.length
        ? `${beats} ideias semânticas cobertas por apenas ${shots.length} shots`
        : `média de ${average}ms por shot (target: ${DENSITY.longestIdealMs}ms)`
    return range(missing, reason)
  })

const allShots = ({ blocks }: StoryboardProfissional) => blocks.flatMap(({ shots }) => shots)

export function shotLengths(storyboard: StoryboardProfissional) {
  const lengths = allShots(storyboard).map(({ durationMs }) => durationMs)
  const sum = lengths.reduce((total, length) => total + length, 0)
  // Not spread over arguments: a long film has more shots than a call takes.
  const extreme = (pick: typeof Math.max) => lengths.reduce((a, b) => pick(a, b), lengths[0] ?? 0)
  return { average: Math.round(sum / Math.max(1, lengths.length)), max: extreme(Math.max), min: extreme(Math.min) }
}

/** Every run of three or more shots in a row that play the same role. */
function repeatedRoles(shots: ShotStoryboard[]): string[][] {
  const runs: ShotStoryboard[][] = []
  for (const shot of shots) {
    const run = runs.at(-1)
    if (run?.[0]?.role === shot.role) run.push(shot)
    else runs.push([shot])
  }
  return runs.filter((run) => run.length >= 3).map((run) => run.map(({ shotId }) => shotId))
}

/** How well the pictures of a storyboard hold a viewer. */
export function validateHighRetentionVisualTimeline(
  storyboard: StoryboardProfissional,
  words: AlignedWord[],
): HighRetentionValidation {
  const { blocks, totalDurationMs } = storyboard
  const shots = allShots(storyboard)
  const idsOf = (wanted: (shot: ShotStoryboard) => boolean) => shots.filter(wanted).map(({ shotId }) => shotId)
  const { average, max, min } = shotLengths(storyboard)
  const { shortestMs, longestIdealMs } = DENSITY
  const good = shots.filter(({ durationMs }) => durationMs >= shortestMs && durationMs <= longestIdealMs).length
  const semanticSyncScore = Math.round((100 * good) / Math.max(1, shots.length)) / 100
  const shotsAboveFiveSeconds = idsOf(isLong)
  const endMs = blocks.at(-1)?.shots.at(-1)?.endMs
  const reachesEnd = endMs !== undefined && Math.abs(endMs - totalDurationMs) <= 100
  return {
    averageShotDurationMs: average,
    maximumShotDurationMs: max,
    minimumShotDurationMs: min,
    shotsAboveFiveSeconds,
    shotsBelowOneEight: idsOf(({ durationMs }) => durationMs < shortestMs),
    uncoveredVisualBeats: shots.length
      ? blocks.flatMap((block) => {
          const beats = extractDensityBeats(block, words)
          const uncovered = beats.length > block.shots.length + 1 ? beats.slice(block.shots.length) : []
          return uncovered.map(({ beatId }) => beatId)
        })
      : [],
    repeatedShotGroups: repeatedRoles(shots),
    semanticSyncScore,
    isValid: !shotsAboveFiveSeconds.length && reachesEnd && semanticSyncScore >= 0.6,
    totalShots: shots.length,
  }
}

export function calculateDensityMetrics(storyboard: StoryboardProfissional): DensityMetrics {
  const lengths = allShots(storyboard).map(({ durationMs }) => durationMs)
  return {
    totalShots: lengths.length,
    totalDurationMs: storyboard.totalDurationMs,
    avgShotDurationMs: shotLengths(storyboard).average,
    shotsAbove5s: lengths.filter((length) => length > 5000).length,
    shotsAbove4s: lengths.filter((length) => length > 4000).length,
    shotsBelow2s: lengths.filter((length) => length < 2000).length,
    recommendedTarget8m: [120, 180],
    recommendedTarget9m: [135, 200],
  }
}
