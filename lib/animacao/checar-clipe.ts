import { stat } from 'node:fs/promises'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { probarClipeAnimacao, type SondagemClipe } from '@/lib/ffmpeg/clipe'

const TOLERANCIA_SEG = Math.max(0.45, 2 / FPS)

/**
 * What a clip of this image holds, or null when the file is none: read from the file itself, whoever made or touched it.
 * One that is older than its image shows an earlier one.
 */
async function probarClipeDaImagem(clipe: string, imagem: string): Promise<SondagemClipe | null> {
  const [doClipe, daImagem] = await Promise.all([clipe, imagem].map((arquivo) => stat(arquivo).catch(() => null)))
  if (!doClipe?.isFile() || !daImagem?.isFile() || doClipe.mtimeMs + 1 < daImagem.mtimeMs) return null
  return probarClipeAnimacao(clipe)
}

const probarAnimacao = async (clipe: string, imagem: string): Promise<SondagemClipe | null> => {
  const sondagem = await probarClipeDaImagem(clipe, imagem)
  return sondagem?.parada ? null : sondagem
}

/** Whether a clip is as the film wants it. */
const cabeNoFilme = (sondagem: SondagemClipe | null, segundos: number, toleranciaSeg = TOLERANCIA_SEG): boolean =>
  sondagem?.codecVideo === 'h264' &&
  sondagem.largura === LARGURA &&
  sondagem.altura === ALTURA &&
  sondagem.fps > 0 &&
  Math.abs(sondagem.duracaoSeg - segundos) <= toleranciaSeg

/** Whether a file animates this image, in whatever size and length: it may have been paid, and a film can use it. */
export const animaAImagem = async (clipe: string, imagem: string): Promise<boolean> =>
  (await probarAnimacao(clipe, imagem)) !== null

/** Whether it is also as the film wants it. */
export const clipeAnimacaoLocalValido = async (
  clipe: string,
  imagem: string,
  segundos: number,
  toleranciaSeg?: number,
): Promise<boolean> => cabeNoFilme(await probarAnimacao(clipe, imagem), segundos, toleranciaSeg)

/** Whether a file shows this image standing still, for so long. */
export async function clipeParadoValido(clipe: string, imagem: string, segundos: number): Promise<boolean> {
  const sondagem = await probarClipeDaImagem(clipe, imagem)
  return sondagem?.parada === true && cabeNoFilme(sondagem, segundos, 1 / FPS)
}
