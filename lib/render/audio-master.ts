import path from 'node:path'
import { trocarArquivo } from '@/lib/base/pastas'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg, executarFfprobe, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'

/** What the decoded narration is: its samples, not the length that its file states, are the clock of the film. */
export interface DecodedAudioMetadata {
  wavPath: string
  sampleRate: number
  /** Of one channel. */
  totalSamples: number
  audioDurationMs: number
  audioDurationSec: number
  startTimeSec: number
  /** The length that the container states: for a master that of its source. */
  formatDurationMs: number
  differenceToCointainerMs: number
}

const TAXA = 48_000
export const ARQUIVO_AUDIO_MASTER = 'audio_master.wav'

const FATOS = [
  ...['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'stream=nb_samples,sample_rate,duration,start_time'],
  ...['-show_entries', 'format=duration', '-of', 'json'],
]

const numero = (valor: unknown) => Number.parseFloat(String(valor)) || 0

export async function readDecodedAudioMetadata(wavPath: string): Promise<DecodedAudioMetadata> {
  const { streams, format } = JSON.parse(await executarFfprobe([...FATOS, wavPath], { limiteMs: 30_000 }))
  const fluxo = streams?.[0] ?? {}
  const sampleRate = numero(fluxo.sample_rate) || TAXA
  // Plain sound states no count of samples, but its length is exact.
  const segundos = numero(fluxo.duration) || numero(format?.duration)
  const totalSamples = numero(fluxo.nb_samples) || Math.round(segundos * sampleRate)
  const audioDurationMs = Math.round((1000 * totalSamples) / sampleRate)
  const formatDurationMs = format?.duration ? Math.round(numero(format.duration) * 1000) : audioDurationMs
  return {
    wavPath,
    sampleRate,
    totalSamples,
    audioDurationMs,
    audioDurationSec: audioDurationMs / 1000,
    startTimeSec: numero(fluxo.start_time),
    formatDurationMs,
    differenceToCointainerMs: formatDurationMs - audioDurationMs,
  }
}

/**
 * Decodes a narration once, into the file that every later step measures, mixes and joins. With `ateSeg` only its
 * beginning.
 */
export async function createNormalizedAudioMaster(
  origem: string,
  pasta = path.dirname(origem),
  ateSeg?: number,
): Promise<DecodedAudioMetadata> {
  const destino = path.join(pasta, ARQUIVO_AUDIO_MASTER)
  const formatDurationMs = await probeContainerDurationMs(origem)
  await trocarArquivo(destino, async (temporario) => {
    const fim = ateSeg === undefined ? [] : ['-t', ateSeg.toFixed(3)]
    const args = ['-y', '-i', origem, ...fim, '-ar', `${TAXA}`, '-ac', '1', '-c:a', 'pcm_s16le', temporario]
    await executarFfmpeg(args, { limiteMs: limiteDoFilmeMs(formatDurationMs / 1000 || 0) })
  })
  const master = await readDecodedAudioMetadata(destino)
  console.log(
    `[AudioMaster] ${path.basename(origem)} → ${ARQUIVO_AUDIO_MASTER}: ${master.totalSamples} samples @ ${master.sampleRate} Hz, ` +
      `${master.audioDurationMs}ms (container: ${formatDurationMs}ms)`,
  )
  return { ...master, formatDurationMs, differenceToCointainerMs: formatDurationMs - master.audioDurationMs }
}
