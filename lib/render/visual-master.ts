import { mkdir, rm } from 'node:fs/promises'
import { availableParallelism } from 'node:os'
import path from 'node:path'
import pLimit from 'p-limit'
import { calcularTransicoesDaTimeline, type TransicaoModo } from '@/comum/transicoes'
import { trocarArquivo } from '@/lib/base/pastas'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import { codificarTrecho, juntarPedacos, type Pedaco, prepararTrecho } from '@/lib/ffmpeg/pedacos'
import { readDecodedAudioMetadata } from './audio-master'
import type { FrameTimeline } from './frame-timeline'

/** What the renderers read of a timeline. */
export type TimelineDoFilme = Pick<FrameTimeline, 'fps' | 'totalFrames'> & {
  shots: { shotId: string; durationFrames: number }[]
}

/**
 * The picture of a whole film: each shot exactly as long as the timeline says, black where it has no clip.
 * Only the crossfades and what clips lack are encoded, the rest is copied from the clips. That keeps their quality, and
 * neither time nor memory depends on how much is copied.
 */
export async function renderVisualMasterComTransicoes(
  timeline: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  saida: string,
  modo: TransicaoModo,
): Promise<void> {
  const shots = timeline.shots
    .filter(({ durationFrames }) => durationFrames > 0)
    .map(({ shotId, durationFrames }) => ({ durationFrames, clipe: clipes.get(shotId) ?? null }))
  if (!shots.length) throw new Error('Nenhum shot no timeline.')
  const transicoes = calcularTransicoesDaTimeline(
    shots.map(({ durationFrames, clipe }) => ({ durationFrames, temClipeReal: clipe !== null })),
    modo,
    timeline.fps,
  )

  // Beside the film: a long one needs more room than a folder for temporary files may have.
  const pasta = path.join(path.dirname(saida), '.pedacos')
  await rm(pasta, { recursive: true, force: true })
  await mkdir(pasta, { recursive: true })
  try {
    const porShot = await pLimit(2 * availableParallelism()).map(shots, async ({ clipe, durationFrames }, i) => {
      const pedacos: Pedaco[] = []
      const { tipo, frames } = transicoes[i - 1] ?? { tipo: '', frames: 0 }
      const antes = shots[i - 1]
      if (antes && frames) {
        const anterior = { clipe: antes.clipe, de: antes.durationFrames, ate: antes.durationFrames + frames }
        const passagem = path.join(pasta, `${i}-passagem.mp4`)
        pedacos.push(await codificarTrecho({ clipe, de: 0, ate: frames }, passagem, { tipo, anterior }))
      }
      const resto = { clipe, de: frames, ate: durationFrames }
      return [...pedacos, ...(await prepararTrecho(resto, path.join(pasta, `${i}`)))]
    })
    await juntarPedacos(porShot.flat(), saida)
  } finally {
    await rm(pasta, { recursive: true, force: true })
  }
}

/** The same with clean cuts only. */
export const renderVisualMaster = (
  timeline: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  saida: string,
): Promise<void> => renderVisualMasterComTransicoes(timeline, clipes, saida, 'desligadas')

/** Joins sound to a picture, which is copied. The film ends with its sound. */
export const muxAudioIntoVisualMaster = (video: string, audio: string, saida: string): Promise<void> =>
  trocarArquivo(saida, async (temporario) => {
    const { audioDurationSec } = await readDecodedAudioMetadata(audio)
    const args = [
      ...['-y', '-i', video, '-i', audio, '-map', '0:v', '-map', '1:a', '-c:v', 'copy', '-c:a', 'aac', '-b:a', '192k'],
      ...['-t', `${audioDurationSec}`, '-movflags', '+faststart', temporario],
    ]
    await executarFfmpeg(args, { limiteMs: limiteDoFilmeMs(audioDurationSec) })
  })
