import { copyFile, link, mkdtemp } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { contarFramesVideo, noFormatoDeProducao, probarClipeAnimacao } from './clipe'
import { juntarPedacos, prepararTrecho } from './pedacos'

export interface ClipNormalizationResult {
  clipPath: string
  /** The clip to use from now on. */
  outPath: string
  requestedFrames: number
  actualFramesBefore: number
  actualFramesAfter: number
  isValid: boolean
  method: 'unchanged' | 'trim' | 'extend'
}

/** A second name for the same bytes where the disk knows that, else a copy. Clips are replaced, never written over. */
export const duplicarClipe = (clipe: string, destino: string): Promise<void> =>
  trocarArquivo(destino, (temporario) => link(clipe, temporario).catch(() => copyFile(clipe, temporario)))

/** Gives a clip exactly this many frames: what is too long is cut, what is too short holds its last picture. */
export async function normalizeClipToExactFrames(
  clipPath: string,
  requestedFrames: number,
  destino?: string,
): Promise<ClipNormalizationResult> {
  const sondagem = await probarClipeAnimacao(clipPath)
  const actualFramesBefore = await contarFramesVideo(clipPath)
  const pedido = { clipPath, requestedFrames, actualFramesBefore }
  if (actualFramesBefore === requestedFrames && sondagem && noFormatoDeProducao(sondagem)) {
    if (destino && destino !== clipPath) await duplicarClipe(clipPath, destino)
    const outPath = destino ?? clipPath
    return { ...pedido, outPath, actualFramesAfter: requestedFrames, isValid: true, method: 'unchanged' }
  }
  const outPath = destino ?? `${clipPath}.normalized.mp4`
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-normalizar-'))
  try {
    const trecho = { clipe: clipPath, de: 0, ate: requestedFrames }
    await juntarPedacos(await prepararTrecho(trecho, path.join(pasta, 'clipe')), outPath)
  } finally {
    await descartar(pasta)
  }
  const method = actualFramesBefore > requestedFrames ? 'trim' : 'extend'
  return { ...pedido, outPath, actualFramesAfter: requestedFrames, isValid: true, method }
}
