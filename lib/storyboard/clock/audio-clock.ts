import { type BlocoStoryboard, type StoryboardProfissional, TOLERANCE_MS } from '@/comum/storyboard'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { retimeBlock } from './timed-span'

/** The narration's length as its sound has it, which every timeline follows. */
export async function getAuthoritativeAudioDuration(audioPath: string) {
  const durationMs = await medirDuracaoAudioMs(audioPath)
  return {
    durationMs,
    durationSec: durationMs / 1000,
    timebase: 'milliseconds' as const,
    source: 'decoded_audio' as const,
    audioPath,
  }
}

interface ContinuityReport {
  /** False also for a timeline that has just been repaired. */
  isValid: boolean
  audioDurationMs: number
  visualDurationMs: number
  differenceMs: number
  maxAllowedMs: number
  firstGapAt: string | null
  errors: string[]
  wasRepaired: boolean
}

/** Checks that the blocks cover the narration from 0 to its end without gaps, and closes in place what does not. */
export function validateContinuousAudioTimeline(
  blocks: BlocoStoryboard[],
  audioDurationMs: number,
  repair = true,
): ContinuityReport {
  const errors: string[] = []
  let firstGapAt: string | null = null
  const report = (error: string, block: BlocoStoryboard, startMs: number, endMs: number) => {
    errors.push(error)
    if (repair) retimeBlock(block, startMs, endMs)
  }

  const first = blocks[0]
  if (first && first.startMs > TOLERANCE_MS) {
    firstGapAt = first.blockId
    report(`Primeiro bloco começa em ${first.startMs}ms (esperado 0ms)`, first, 0, first.endMs)
  }
  for (const [i, next] of blocks.entries()) {
    const block = blocks[i - 1]
    const gap = block ? next.startMs - block.endMs : 0
    if (!block || Math.abs(gap) <= TOLERANCE_MS) continue
    firstGapAt ??= block.blockId
    report(`Gap de ${gap}ms entre ${block.blockId} e ${next.blockId}`, block, block.startMs, next.startMs)
  }
  const last = blocks.at(-1)
  if (!last) errors.push('Nenhum bloco')
  else if (Math.abs(last.endMs - audioDurationMs) > TOLERANCE_MS) {
    const error = `Último bloco termina em ${last.endMs}ms mas áudio é ${audioDurationMs}ms`
    report(error, last, last.startMs, audioDurationMs)
  }

  const visualDurationMs = blocks.reduce((sum, { durationMs }) => sum + durationMs, 0)
  const differenceMs = Math.abs(audioDurationMs - visualDurationMs)
  const wasRepaired = repair && blocks.length > 0 && errors.length > 0
  return {
    isValid: errors.length === 0 && differenceMs <= TOLERANCE_MS,
    audioDurationMs,
    visualDurationMs,
    differenceMs,
    maxAllowedMs: TOLERANCE_MS,
    firstGapAt,
    errors: wasRepaired ? errors.map((error) => `[REPAIRED] ${error}`) : errors,
    wasRepaired,
  }
}

interface SynchronizationReport {
  audioDurationMs: number
  visualDurationMs: number
  differenceMs: number
  maxAllowedDifferenceMs: number
  isSynchronized: boolean
  totalBlocks: number
  totalShots: number
  shotsAboveMaxDuration: { shotId: string; durationMs: number }[]
  timelineGaps: { after: string; gapMs: number }[]
  uncoveredMs: number
}

/** How the pictures cover the narration, and which of them stay too long. */
export function validateFinalSynchronization(
  storyboard: StoryboardProfissional,
  audioDurationMs: number,
  maxShotMs = 4000,
): SynchronizationReport {
  const { blocks, totalBlocks, totalShots } = storyboard
  const shots = blocks.flatMap((block) => block.shots)
  const visualDurationMs = shots.reduce((sum, { durationMs }) => sum + durationMs, 0)
  const differenceMs = Math.abs(audioDurationMs - visualDurationMs)
  return {
    audioDurationMs,
    visualDurationMs,
    differenceMs,
    maxAllowedDifferenceMs: TOLERANCE_MS,
    isSynchronized: differenceMs <= TOLERANCE_MS,
    totalBlocks,
    totalShots,
    shotsAboveMaxDuration: shots
      .filter(({ durationMs }) => durationMs > maxShotMs + 50)
      .map(({ shotId, durationMs }) => ({ shotId, durationMs })),
    timelineGaps: blocks
      .map(({ blockId, startMs }, i) => ({ after: blockId, gapMs: startMs - (blocks[i - 1]?.endMs ?? 0) }))
      .filter(({ gapMs }) => gapMs > TOLERANCE_MS),
    uncoveredMs: Math.max(0, audioDurationMs - visualDurationMs),
  }
}
