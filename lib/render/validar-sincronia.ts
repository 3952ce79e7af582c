import { FPS } from '@/comum/constantes'
import { TOLERANCE_MS } from '@/comum/storyboard'
import type { SynchronizationValidation } from '@/comum/video-final'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { msToFrames } from '@/lib/storyboard/clock/frame-timeline'
import { readDecodedAudioMetadata } from './audio-master'

/** Whether the picture of a film is as long as its sound, to one frame. */
export async function validateMasterSynchronization(audio: string, video: string): Promise<SynchronizationValidation> {
  const { audioDurationMs } = await readDecodedAudioMetadata(audio)
  const visualFrames = await contarFramesVideo(video)
  const visualDurationMs = Math.round((1000 * visualFrames) / FPS)
  const differenceMs = Math.abs(audioDurationMs - visualDurationMs)
  return {
    audioSamples: Math.round((48_000 * audioDurationMs) / 1000),
    audioDurationMs,
    visualFrames,
    visualDurationMs,
    differenceMs,
    differenceFrames: msToFrames(differenceMs),
    gaps: [],
    overlaps: [],
    isValid: differenceMs <= TOLERANCE_MS,
    tolerance: '1-frame',
  }
}
