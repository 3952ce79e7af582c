import { mkdtemp, stat, utimes } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { exigirClipe } from '@/lib/ffmpeg/clipe'
import { juntarPedacos, type Pedaco, prepararTrecho } from '@/lib/ffmpeg/pedacos'
import { gerarClipe } from './ken-burns'

interface ClipeExterno {
  video: string
  /** The shot's own image; null without one. */
  imagem: string | null
  saida: string
  quadros: number
  /** Shows the image when the video is over, instead of its last picture. */
  completarComImagem: boolean
}

async function prepararPedacos(pasta: string, { video, imagem, quadros, completarComImagem }: ClipeExterno) {
  const { duracaoSeg } = await exigirClipe(video)
  const doVideo = imagem && completarComImagem ? Math.max(1, Math.round(duracaoSeg * FPS)) : quadros
  const ate = Math.min(quadros, doVideo)
  const pedacos: Pedaco[] = await prepararTrecho({ clipe: video, de: 0, ate }, path.join(pasta, 'video'))
  if (imagem && ate < quadros) {
    const arquivo = path.join(pasta, 'imagem.mp4')
    await gerarClipe(imagem, arquivo, 0, (quadros - ate) / FPS)
    pedacos.push({ arquivo, de: 0, ate: quadros - ate })
  }
  return pedacos
}

/** Makes a shot's clip of a video from elsewhere: silent, in the film's format, with exactly the shot's frames. */
export async function ajustarClipeExterno(externo: ClipeExterno): Promise<void> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-externo-'))
  try {
    const pedacos = await prepararPedacos(pasta, externo)
    await trocarArquivo(externo.saida, async (temporario) => {
      await juntarPedacos(pedacos, temporario)
      if (!externo.imagem) return
      const { mtime } = await stat(externo.imagem) // by which a clip is known to show this picture
      await utimes(temporario, mtime, mtime)
    })
  } finally {
    await descartar(pasta)
  }
}
