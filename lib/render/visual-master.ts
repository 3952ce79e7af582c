import path from 'node:path'
import type { ShotDaTransicao, TransicaoCalculada } from '@/comum/transicoes'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { darNome, descartar, trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import {
  codificarTrecho,
  juntarPedacos,
  type Pedaco,
  prepararTrecho,
  semInicio,
  separarPedacos,
} from '@/lib/ffmpeg/pedacos'
import { PEDACOS_DE_UMA_VEZ } from '@/lib/ffmpeg/vaga'
import { nomeDaCena } from '@/lib/storage/arquivos-do-projeto'
import type { FrameTimeline } from '@/lib/storyboard/clock/frame-timeline'
import { readDecodedAudioMetadata } from './audio-master'

/** What the renderers read of a timeline. */
type TimelineDoFilme = Pick<FrameTimeline, 'fps' | 'totalFrames'> & {
  shots: { shotId: string; durationFrames: number }[]
}

interface ShotDoFilme {
  shotId: string
  clipe: string | null
  quadros: number
  /** The shot by itself, from its first frame to its last. */
  corpo: Pedaco[]
}

/** A shot as the film shows it after a crossfade from the one before, or all of it after a clean cut. */
async function entrar(
  { clipe, quadros, corpo }: ShotDoFilme,
  anterior: ShotDoFilme | undefined,
  transicao: TransicaoCalculada | undefined,
  arquivo: string,
): Promise<Pedaco[]> {
  if (!anterior || !transicao?.frames) return corpo
  const { tipo } = transicao
  const frames = Math.min(transicao.frames, quadros)
  const resto = { clipe: anterior.clipe, de: anterior.quadros, ate: anterior.quadros + frames }
  const passagem = await codificarTrecho({ clipe, de: 0, ate: frames }, `${arquivo}-passagem.mp4`, {
    tipo,
    anterior: resto,
  })
  const depois = await semInicio(corpo, frames)
  return [passagem, ...(depois ?? (await prepararTrecho({ clipe, de: frames, ate: quadros }, `${arquivo}-depois`)))]
}

/** Has each shot brought to its length, in a folder that goes when `usar` has ended. */
async function comShots(
  { shots }: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  pasta: string,
  usar: (shots: ShotDoFilme[], arquivoDe: (i: number) => string) => Promise<void>,
): Promise<void> {
  await descartar(pasta)
  await criarPasta(pasta)
  const arquivoDe = (i: number) => path.join(pasta, `${i}`)
  try {
    const prontos = await mapearComLimite(shots, PEDACOS_DE_UMA_VEZ, async ({ shotId, durationFrames: quadros }, i) => {
      const clipe = clipes.get(shotId) ?? null
      const corpo = quadros ? await prepararTrecho({ clipe, de: 0, ate: quadros }, arquivoDe(i)) : []
      return { shotId, clipe, quadros, corpo }
    })
    await usar(prontos, arquivoDe)
  } finally {
    await descartar(pasta)
  }
}

/** Writes every shot that has a clip as a file of its own, "cena_007.mp4" for the seventh. */
export async function escreverCenas(
  timeline: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  pasta: string,
): Promise<void> {
  await criarPasta(pasta)
  const numerados = timeline.shots.map((shot, i) => ({ ...shot, numero: i + 1 }))
  const shots = numerados.filter(({ shotId, durationFrames }) => clipes.has(shotId) && durationFrames)
  if (!shots.length) return
  await comShots({ ...timeline, shots }, clipes, `${pasta}-pedacos`, async (prontos) => {
    await separarPedacos(
      prontos.map(({ corpo }) => corpo),
      pasta,
      'cena_',
    )
  })
  const nome = (numero: number) => path.join(pasta, `${nomeDaCena(numero)}.mp4`)
  // From the last on: numbers only grow.
  for (const [i, { numero }] of [...shots.entries()].reverse()) {
    if (numero !== i + 1) await darNome(nome(i + 1), nome(numero))
  }
}

/** Says what happens between each two shots in a row; where it says nothing there is a clean cut. */
type Transicoes = (shots: (ShotDaTransicao & { shotId: string })[]) => TransicaoCalculada[]

/**
 * The picture of a whole film: each shot exactly as long as the timeline says, black where it has no clip.
 * Only the crossfades and what clips lack are encoded, the rest is copied from the clips. That keeps their quality, and
 * memory does not grow with the film. A crossfade shows what a clip has beyond the end of its shot, else its last picture.
 */
export async function renderVisualMasterComTransicoes(
  timeline: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  saida: string,
  transicoes: Transicoes,
): Promise<void> {
  if (!timeline.shots.length) throw new Error('Nenhum shot no timeline.')
  // Beside the film: a long one needs more room than a folder for temporary files may have.
  const pasta = path.join(path.dirname(saida), '.pedacos')
  await comShots(timeline, clipes, pasta, async (shots, arquivoDe) => {
    const visiveis = shots.filter(({ quadros }) => quadros > 0)
    const passagens = transicoes(
      visiveis.map(({ shotId, clipe, quadros }) => ({ shotId, durationFrames: quadros, temClipeReal: clipe !== null })),
    )
    const pedacos = await mapearComLimite(visiveis, PEDACOS_DE_UMA_VEZ, (shot, i) =>
      entrar(shot, visiveis[i - 1], passagens[i - 1], arquivoDe(i)),
    )
    await juntarPedacos(pedacos.flat(), saida)
  })
}

/** The same with clean cuts only. */
export const renderVisualMaster = (
  timeline: TimelineDoFilme,
  clipes: ReadonlyMap<string, string>,
  saida: string,
): Promise<void> => renderVisualMasterComTransicoes(timeline, clipes, saida, () => [])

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
