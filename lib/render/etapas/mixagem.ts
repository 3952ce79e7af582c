import { descartar } from '@/lib/base/pastas'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { medirDuracaoMidiaSeg } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg, executarFfprobe, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import { ARGS_MASTER, comGrafo, prepararImagem } from '@/lib/ffmpeg/filtros'
import { substituirMaster } from '@/lib/render/versoes'

export const TAXA = 48_000

/** The format of everything that is mixed. */
export const FORMATO_DA_MIXAGEM = `aresample=${TAXA},aformat=channel_layouts=stereo`

/** A mono voice at full level on both sides: converted in the usual way it would lose 3 dB. */
const NOS_DOIS_LADOS = `aresample=${TAXA},pan=stereo|FL=FL+FC|FR=FR+FC`

/**
 * Keeps peaks 1 dB below full scale, also between the samples and after the film's lossy encoding, which both add
 * some. The limiter looks 5 ms ahead and hands everything on so much later: the samples that this costs are taken back.
 */
const LIMITADOR = 'apad=pad_len=239,alimiter=limit=0.8:attack=5:release=50:level=0,atrim=start_sample=239'

/** What is laid under or beside all that is heard until now. */
interface Camada {
  /** What FFmpeg reads besides that, each with its "-i"; these inputs count from 1. */
  entradas: string[]
  /** Statements that lead to [camada], in the format of the mix. */
  filtros: string[]
  /** How `sidechaincompress` lowers it while something else is heard. */
  ducking?: string
  limiterAtivado: boolean
}

/** Mixes a layer into a sound, which keeps its level and its length. */
export async function mixar(som: string, camada: Camada, mixagem: string): Promise<void> {
  const { entradas, filtros, ducking, limiterAtivado } = camada
  const grafo = [
    ...filtros,
    // Where the layer ended early, FFmpeg would hoard the rest of the sound that lowers it.
    ...(ducking ? [`[camada]apad[cheia];[cheia][0:a]sidechaincompress=${ducking}[baixa]`] : []),
    `[0:a]${NOS_DOIS_LADOS}[voz]`,
    `[voz][${ducking ? 'baixa' : 'camada'}]amix=inputs=2:duration=first:dropout_transition=0:normalize=0[soma]`,
    `[soma]${limiterAtivado ? LIMITADOR : 'anull'}[pronto]`,
  ].join(';')
  const limiteMs = limiteDoFilmeMs(await medirDuracaoMidiaSeg(som))
  await comGrafo(grafo, (args) =>
    executarFfmpeg(['-y', '-i', som, ...entradas, ...args, '-map', '[pronto]', '-c:a', 'pcm_s16le', mixagem], {
      limiteMs,
    }),
  )
}

const CANAIS = ['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'stream=channels', '-of', 'csv=p=0']

/**
 * Writes a film's own sound as WAV, which knows no clock: it begins where the picture does. A voice on a single channel
 * belongs to both sides, although many editing programs call that channel the left one.
 */
async function extrairSom(video: string, saida: string, limiteMs: number): Promise<void> {
  const umCanal = (await executarFfprobe([...CANAIS, video])) === '1'
  const filtros = ['aresample=async=1:first_pts=0', ...(umCanal ? ['pan=mono|c0=c0'] : [])].join()
  const args = ['-y', '-i', video, '-map', '0:a:0', '-af', filtros, '-c:a', 'pcm_s16le', saida]
  await executarFfmpeg(args, { limiteMs })
}

/** For callers that have the sounds of a film by themselves. */
export interface Sons {
  /** All that is heard in it; else the film's own sound is taken. */
  som?: string
  /** Where its new sound stays, as WAV. */
  mixagem?: string
}

/** How a film's picture goes on with another sound: copied where every player takes it, else encoded. */
export async function manterImagem(video: string): Promise<string[]> {
  const sondagem = await probarClipeAnimacao(video)
  const copiavel = sondagem?.codecVideo === 'h264' && sondagem.formatoPixel === 'yuv420p'
  if (copiavel) return ['-c:v', 'copy', '-movflags', '+faststart']
  return [...(sondagem ? ['-vf', prepararImagem(sondagem)] : []), ...ARGS_MASTER]
}

/** Gives a film the sound that `misturar` makes of its present one. */
export async function trocarSom(
  video: string,
  saida: string,
  misturar: (som: string, mixagem: string) => Promise<void>,
  { som, mixagem }: Sons = {},
): Promise<void> {
  const imagem = await manterImagem(video)
  const limiteMs = limiteDoFilmeMs((await probarClipeAnimacao(video))?.duracaoSeg ?? 0)
  await substituirMaster(saida, async (temporario) => {
    const [atual, novo] = [som ?? `${temporario}-som.wav`, mixagem ?? `${temporario}.wav`]
    try {
      if (!som) await extrairSom(video, atual, limiteMs)
      await misturar(atual, novo)
      await executarFfmpeg(
        [
          ...['-y', '-i', video, '-i', novo, '-map', '0:v:0', '-map', '1:a', ...imagem],
          ...['-c:a', 'aac', '-b:a', '192k', temporario],
        ],
        { limiteMs },
      )
    } catch (erro) {
      // On a full disk, half a mix would take the room of the stages that follow.
      await descartar(novo)
      throw erro
    } finally {
      if (!som) await descartar(atual)
      if (!mixagem) await descartar(novo)
    }
  })
}
