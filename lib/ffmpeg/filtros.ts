import { randomUUID } from 'node:crypto'
import { writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { ALTURA, FPS } from '@/comum/constantes'
import { formatoDaImagem } from '@/comum/imagens/formato'
import { QUADROS_DE_TRANSICAO } from '@/comum/transicoes'
import { descartar } from '@/lib/base/pastas'
import type { SondagemClipe } from './clipe'

/** One line of a list for FFmpeg's concat reader, whatever the path holds. */
export const linhaConcat = (caminho: string): string =>
  `file '${caminho.replaceAll('\\', '/').replaceAll("'", "'\\''")}'`

const LEITORES = { 'image/jpeg': 'jpeg_pipe', 'image/png': 'png_pipe', 'image/webp': 'webp_pipe' }

/** Stands before bytes of a picture: left to guess, FFmpeg takes some for sound or film, and finds none there. */
export function comoImagem(bytes: Uint8Array): string[] {
  const formato = formatoDaImagem(bytes)
  return formato ? ['-f', LEITORES[formato]] : []
}

/** How every finished picture is encoded: the same everywhere, so that films can be joined without encoding again. */
export const ARGS_MASTER = [
  ['-c:v', 'libx264'],
  ['-crf', '16'],
  ['-preset', 'fast'],
  ['-pix_fmt', 'yuv420p'],
  ['-color_range', 'tv'],
  ['-colorspace', 'bt709'],
  ['-color_primaries', 'bt709'],
  ['-color_trc', 'bt709'],
  ['-video_track_timescale', '15360'],
  ['-movflags', '+faststart'],
].flat()

/**
 * For pictures that films are joined from without encoding them again: as the masters, but no frame leans on a later
 * one and all headers are alike. So any stretch that begins with a key frame can be copied. Many of these encoders run
 * at once, so each looks fewer frames ahead, which spares memory.
 */
const PARA_JUNTAR = 'stitchable=1:chromaloc=0:rc-lookahead=10'
export const ARGS_PEDACO = [...ARGS_MASTER, '-bf', '0', '-x264-params', PARA_JUNTAR]

/**
 * The same at half the work for twice the bytes, where the whole film is encoded once more and nobody sees the pieces.
 * The chroma offset is what the slower way sets by itself; without it the headers would differ.
 */
const RAPIDO = 'subme=1:me=dia:trellis=0:mixed-refs=0:chroma-qp-offset=-2'
const ARGS_RASCUNHO = [...ARGS_PEDACO, '-crf', '14', '-x264-params', `${PARA_JUNTAR}:${RAPIDO}`]

const FIM_SEG = 1

/**
 * A clip also has key frames where a crossfade into it ends, so that the rest of it can be copied, and, where its length
 * is known, a second before its end, so that a crossfade out of it need not read it from the start.
 */
export function argsClipe(quadros = 0, rascunho = false): string[] {
  const chaves = [...QUADROS_DE_TRANSICAO, quadros - FIM_SEG * FPS].filter((n) => n > 0)
  return [
    ...(rascunho ? ARGS_RASCUNHO : ARGS_PEDACO),
    '-force_key_frames',
    `expr:${chaves.map((n) => `eq(n,${n})`).join('+')}`,
  ]
}

/**
 * What `scale` must be told so that a clip's colours stay as they are: they are written in one of three ways, and a
 * file that does not tell which follows the custom of its size.
 */
export function manterCores({ matrizDeCor, altura }: SondagemClipe): string {
  const conhecida = matrizDeCor && matrizDeCor !== 'unknown'
  const doTamanho = altura < ALTURA ? 'bt601' : 'bt709'
  const matriz = conhecida ? (/^bt(709|2020)/.exec(matrizDeCor)?.[0] ?? 'bt601') : doTamanho
  return `in_color_matrix=${matriz}:out_color_matrix=bt709:out_range=tv`
}

/** Brings a picture from elsewhere into a form that can be encoded like ours, which has no odd sides. */
export const prepararImagem = (sondagem: SondagemClipe): string =>
  `scale=trunc(iw/2)*2:trunc(ih/2)*2:${manterCores(sondagem)}`

// FFmpeg's own way back from RGB assumes another colour matrix than our tags: red would come out lighter.
export const PARA_RGB = 'scale=in_color_matrix=bt709:in_range=tv:out_range=full,format=gbrp'
export const DE_RGB = 'scale=out_color_matrix=bt709:in_range=full:out_range=tv,format=yuv420p'

/** The end of the filters of every image that is laid over a film, so that it keeps the colours of its file. */
export const PARA_SOBREPOR = 'scale=out_color_matrix=bt709:out_range=tv,format=yuva420p'

/** Hands a filter graph over in a file: long films make graphs that no command line holds. */
export async function comGrafo<T>(grafo: string, usar: (args: string[]) => Promise<T>): Promise<T> {
  const arquivo = path.join(tmpdir(), `lumora-grafo-${randomUUID()}.txt`)
  await writeFile(arquivo, grafo)
  try {
    return await usar(['-filter_complex_script', arquivo])
  } finally {
    await descartar(arquivo)
  }
}
