import { FPS } from '@/comum/constantes'
import type { Cena } from '@/comum/episodio'
import type { ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import type { ShotSampleRange } from '@/comum/video-final'
import { validateContinuousAudioTimeline } from './audio-clock'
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
export interface AudioClock {
  sampleRate: number
  totalSamples: number
  audioDurationMs: number
}

export const msToFrames = (ms: number, fps = FPS): number => Math.round((ms * fps) / 1000)

/**
 * Every shot keeps its share of its block, and with it the words that it was timed by; the last one takes what rounding
 * leaves. Where a length is missing, all get the same.
 */
export function splitBlockSamplesAmongShots(
  start: number,
  end: number,
  shots: Pick<ShotStoryboard, 'shotId' | 'durationMs'>[],
): ShotSampleRange[] {
  const lengths = shots.every(({ durationMs }) => durationMs > 0) ? shots.map(({ durationMs }) => durationMs) : null
  const total = lengths?.reduce((sum, length) => sum + length, 0) ?? shots.length
  let covered = 0
  let startSample = start
  return shots.map(({ shotId }, i) => {
    covered += lengths?.[i] ?? 1
    const endSample = start + Math.floor(((end - start) * covered) / total)
    const range = { shotId, startSample, endSample, durationSamples: endSample - startSample }
    startSample = endSample
    return range
  })
}

/**
 * Gives the shots the times that their scenes have, in place. Films of earlier versions evened them out within each
 * block when they stored them. What doesn't fit the block is of other scenes and changes nothing.
 */
export function takeTimesOfScenes({ blocks }: StoryboardProfissional, scenes: Pick<Cena, 'inicioSeg'>[]): void {
  if (scenes.length !== blocks.reduce((sum, { shots }) => sum + shots.length, 0)) return
  let first = 0
  for (const { startMs, endMs, shots } of blocks) {
    const later = scenes.slice(first + 1, first + shots.length).map(({ inicioSeg }) => Math.round(1000 * inicioSeg))
    const cuts = [startMs, ...later, endMs]
    first += shots.length
    if (cuts.some((cut, i) => i > 0 && !(cut > (cuts[i - 1] ?? 0)))) continue
    for (const [i, shot] of shots.entries()) Object.assign(shot, timedSpan(cuts[i] ?? startMs, cuts[i + 1] ?? endMs))
  }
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

/** What a film is cut by. */
interface TimedBlocks {
  blocks: { blockId: string; shots: Pick<ShotStoryboard, 'shotId' | 'imagePath' | 'startMs' | 'endMs'>[] }[]
}

export function buildFrameTimeline(
  { blocks }: TimedBlocks,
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

/** Brings blocks and shots onto the narration, in place: blocks keep their words, shots tile them to the sample. */
export function timeFilm(storyboard: StoryboardProfissional, scenes: Pick<Cena, 'inicioSeg'>[], audio: AudioClock) {
  takeTimesOfScenes(storyboard, scenes)
  const continuity = validateContinuousAudioTimeline(storyboard.blocks, audio.audioDurationMs)
  const shotSampleRanges = retimeShots(storyboard, audio.sampleRate)
  return { continuity, shotSampleRanges, timeline: buildFrameTimeline(storyboard, audio) }
}
