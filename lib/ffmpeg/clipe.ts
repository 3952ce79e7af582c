import type { Stats } from 'node:fs'
import { stat } from 'node:fs/promises'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { QUADROS_DE_TRANSICAO } from '@/comum/transicoes'
import { executar } from '@/lib/base/executar'
import { caminhoFfmpeg, executarFfprobe } from './executar'
import { videosConhecidos } from './videos-conhecidos'

/** What a clip says of itself in which an image only stands still. */
export const IMAGEM_PARADA = 'imagem parada'

export interface SondagemClipe {
  largura: number
  altura: number
  /** Of the picture: a sound may outlast it. */
  duracaoSeg: number
  parada: boolean
  /** 0 when the file does not tell. */
  fps: number
  codecVideo: string
  temAudio: boolean
  /** Empty without sound. */
  codecAudio: string
  tamanhoBytes: number
  /** Frames of the picture; 0 when the file does not tell. */
  quadros: number
  formatoPixel: string
  /** How its colours are written, in FFmpeg's words; empty when the file does not tell. */
  matrizDeCor: string
  /** Stands for everything a decoder must know before the first frame: only pictures with the same can be joined as they are. */
  cabecalho: string
  /** Which of the first frames can be decoded without those before them. */
  quadrosChave: number[]
}

interface Fluxo {
  codec_type?: string
  codec_name?: string
  width?: number
  height?: number
  r_frame_rate?: string
  nb_frames?: string
  duration?: string
  bit_rate?: string
  pix_fmt?: string
  color_space?: string
  extradata_hash?: string
}

interface Resposta {
  streams?: Fluxo[]
  format?: { duration?: string; tags?: { comment?: string } }
  packets?: { codec_type: string; flags: string }[]
}

const CAMPOS =
  'codec_type,codec_name,width,height,r_frame_rate,nb_frames,duration,bit_rate,pix_fmt,color_space,extradata_hash'
const PERGUNTA = [
  ...['-v', 'error', '-show_data_hash', 'md5', '-of', 'json'],
  ...['-show_entries', `stream=${CAMPOS}:format=duration:format_tags=comment:packet=codec_type,flags`],
  ...['-read_intervals', `%+#${Math.max(...QUADROS_DE_TRANSICAO) + 1}`],
]

function lerTaxa(fracao = '0/1'): number {
  const [numerador, denominador] = fracao.split('/').map(Number)
  return denominador ? (numerador ?? 0) / denominador : 0
}

async function sondar(caminho: string, tamanhoBytes: number): Promise<SondagemClipe | null> {
  const resposta: Resposta = JSON.parse(await executarFfprobe([...PERGUNTA, caminho], { limiteMs: 30_000 }))
  const { streams = [], format, packets = [] } = resposta
  const video = streams.find(({ codec_type }) => codec_type === 'video')
  const audio = streams.find(({ codec_type }) => codec_type === 'audio')
  const duracaoSeg = Number.parseFloat(video?.duration ?? format?.duration ?? '')
  if (!video?.width || !video.height || !(duracaoSeg > 0)) return null
  // A file that was cut off still states all that it once held.
  if ((Number(video.bit_rate) * duracaoSeg) / 8 > tamanhoBytes * 1.02) return null
  return {
    largura: video.width,
    altura: video.height,
    duracaoSeg,
    parada: format?.tags?.comment === IMAGEM_PARADA,
    fps: lerTaxa(video.r_frame_rate),
    codecVideo: video.codec_name ?? 'desconhecido',
    temAudio: Boolean(audio),
    codecAudio: audio?.codec_name ?? '',
    tamanhoBytes,
    quadros: Number(video.nb_frames) || 0,
    formatoPixel: video.pix_fmt ?? '',
    matrizDeCor: video.color_space ?? '',
    cabecalho: video.extradata_hash ?? '',
    quadrosChave: packets
      .filter(({ codec_type }) => codec_type === 'video')
      .flatMap(({ flags }, i) => (flags.startsWith('K') ? [i] : [])),
  }
}

/** What the files hold that were read; null for those that proved to be damaged. */
const conhecidos = () => videosConhecidos<SondagemClipe | null>(PERGUNTA.join(' '))

const marcar = ({ dev, ino, size, mtimeMs }: Stats) => [dev, ino, size, mtimeMs].join()

/** What a video file holds, or null when it is none. A file that has not changed since is not read again, even renamed. */
export async function probarClipeAnimacao(caminho: string): Promise<SondagemClipe | null> {
  const estado = await stat(caminho).catch(() => null)
  if (!estado?.isFile() || !estado.size) return null
  const marca = marcar(estado)
  const conhecida = await conhecidos().ler(marca)
  if (conhecida !== undefined) return conhecida
  const sondagem = await sondar(caminho, estado.size).catch(() => null)
  if (sondagem) await conhecidos().anotar(marca, sondagem)
  return sondagem
}

const FLAGS = ['-v', 'error', '-select_streams', 'v:0', '-show_entries', 'packet=flags', '-of', 'csv=p=0']

/** All frames of a picture that can be decoded without those before them. Reads the whole file. */
export async function lerQuadrosChave(caminho: string): Promise<number[]> {
  const linhas = (await executarFfprobe([...FLAGS, caminho], { limiteMs: 120_000 })).split('\n')
  return linhas.flatMap((flags, i) => (flags.startsWith('K') ? [i] : []))
}

/** For whoever writes a clip, before it takes the place of another one. */
export async function exigirClipe(caminho: string): Promise<SondagemClipe> {
  const sondagem = await probarClipeAnimacao(caminho)
  if (sondagem) return sondagem
  throw new Error('O arquivo recebido não é um vídeo que possa ser aberto.')
}

const LER_TUDO = ['-map', '0:v:0', '-c', 'copy', '-bsf:v', 'h264_mp4toannexb', '-f', 'framecrc', '-']

/**
 * Whether a clip breaks off although its head reads well, as a power cut leaves it. From then on it counts as no video,
 * so that it is made anew. It reads the whole file: for clips that have spoilt a film.
 */
export async function clipeDanificado(caminho: string): Promise<boolean> {
  const sondagem = await probarClipeAnimacao(caminho)
  if (sondagem?.codecVideo !== 'h264') return false
  // Some versions of FFmpeg call such a file an error, others don't: the lines tell, one for each frame after a head.
  const { codigo, stdout } = await executar(caminhoFfmpeg(), ['-nostdin', '-v', 'error', '-i', caminho, ...LER_TUDO])
  const quadros = stdout.toString().match(/^0,/gm)?.length ?? 0
  if (codigo === null || !stdout.length || quadros >= sondagem.quadros) return false
  const estado = await stat(caminho).catch(() => null)
  if (estado) await conhecidos().anotar(marcar(estado), null)
  return true
}

/** Whether a clip has the format that films are made of. */
export const noFormatoDeProducao = ({ codecVideo, largura, altura, fps, formatoPixel }: SondagemClipe): boolean =>
  codecVideo === 'h264' && largura === LARGURA && altura === ALTURA && fps === FPS && formatoPixel === 'yuv420p'

const CONTAR = ['-v', 'error', '-select_streams', 'v:0', '-count_packets', '-show_entries', 'stream=nb_read_packets']

/** The frames of a video's picture; 0 when they cannot be counted. */
export async function contarFramesVideo(caminho: string): Promise<number> {
  const sondagem = await probarClipeAnimacao(caminho)
  if (!sondagem || sondagem.quadros) return sondagem?.quadros ?? 0
  const args = [...CONTAR, '-of', 'default=noprint_wrappers=1:nokey=1', caminho]
  return Number.parseInt(await executarFfprobe(args, { limiteMs: 30_000 }).catch(() => ''), 10) || 0
}
