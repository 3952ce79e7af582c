import { stat } from 'node:fs/promises'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'

const TOLERANCIA_SEG = Math.max(0.45, 2 / FPS)

/**
 * Whether a file is a sound animation of this image: read from the file itself, whoever made or touched it.
 * One that is older than its image shows an earlier one.
 */
export async function clipeAnimacaoLocalValido(clipe: string, imagem: string, segundos: number): Promise<boolean> {
  const [doClipe, daImagem] = await Promise.all([clipe, imagem].map((arquivo) => stat(arquivo).catch(() => null)))
  if (!doClipe?.isFile() || !daImagem?.isFile() || doClipe.mtimeMs + 1 < daImagem.mtimeMs) return false
  const sondagem = await probarClipeAnimacao(clipe)
  return (
    sondagem?.codecVideo === 'h264' &&
    sondagem.largura === LARGURA &&
    sondagem.altura === ALTURA &&
    sondagem.fps > 0 &&
    Math.abs(sondagem.duracaoSeg - segundos) <= TOLERANCIA_SEG
  )
}
