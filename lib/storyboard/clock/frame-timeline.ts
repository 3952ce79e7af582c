import { FPS } from '@/comum/constantes'
import type { ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import type { ShotSampleRange } from '@/comum/video-final'
import { timedSpan } from './timed-span'

export interface FrameTimelineShot {
  shotId: string
  blockId: string
  imagePath?: string
  startFrame: number
  endFrame: number
  durationFrames: number
  startMs: number
  endMs: number
  durationMs: number
}

/** Every shot in whole frames on the narration's clock: without gaps, from 0 to the last frame of the film. */
export interface FrameTimeline {
  version: 'audio-master-timeline-v1'
  fps: number
  sampleRate: number
  totalFrames: number
  totalSamples: number
  audioDurationMs: number
  shots: FrameTimelineShot[]
}

/** The sound that a film is timed on. */
interface AudioClock {
  sampleRate: number
  totalSamples: number
  audioDurationMs: number
}

export const msToFrames = (ms: number, fps = FPS): number => Math.round((ms * fps) / 1000)

/** Every shot of a block gets the same length; the last one takes what the division leaves. */
export function splitBlockSamplesAmongShots(
  start: number,
  end: number,
  shots: Pick<ShotStoryboard, 'shotId'>[],
): ShotSampleRange[] {
  const length = Math.floor((end - start) / shots.length)
  return shots.map(({ shotId }, i) => {
    const startSample = start + i * length
    const endSample = i === shots.length - 1 ? end : startSample + length
    return { shotId, startSample, endSample, durationSamples: endSample - startSample }
  })
}

/** Puts every shot on the samples of the decoded narration, in place; the blocks stay where their words are. */
export function retimeShots({ blocks }: StoryboardProfissional, sampleRate: number): ShotSampleRange[] {
  const toSample = (ms: number) => Math.round((ms * sampleRate) / 1000)
  const toMs = (sample: number) => Math.round((1000 * sample) / sampleRate)
  return blocks.flatMap(({ startMs, endMs, shots }) => {
    const ranges = splitBlockSamplesAmongShots(toSample(startMs), toSample(endMs), shots)
    for (const [i, { startSample, endSample }] of ranges.entries()) {
      Object.assign(shots[i] as ShotStoryboard, timedSpan(toMs(startSample), toMs(endSample)))
    }
    return ranges
  })
}

export function buildFrameTimeline(
  { blocks }: StoryboardProfissional,
  { sampleRate, totalSamples, audioDurationMs }: AudioClock,
): FrameTimeline {
  const totalFrames = Math.round((totalSamples * FPS) / sampleRate)
  const all = blocks.flatMap(({ blockId, shots }) => shots.map((shot) => ({ blockId, shot })))
  let cursor = 0
  const shots = all.map(({ blockId, shot: { shotId, imagePath, startMs, endMs } }, i): FrameTimelineShot => {
    const startFrame = cursor
    const end = i === all.length - 1 ? totalFrames : msToFrames(endMs)
    cursor = Math.min(Math.max(startFrame, end), totalFrames)
    return {
      shotId,
      blockId,
      ...(imagePath && { imagePath }),
      startFrame,
      endFrame: cursor,
      durationFrames: cursor - startFrame,
      startMs,
      endMs,
      durationMs: endMs - startMs,
    }
  })
  return {
    version: 'audio-master-timeline-v1',
    fps: FPS,
    sampleRate,
    totalFrames,
    totalSamples,
    audioDurationMs,
    shots,
  }
}
