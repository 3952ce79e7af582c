import { stat, utimes } from 'node:fs/promises'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { duplicarClipe, normalizeClipToExactFrames } from '@/lib/ffmpeg/normalizar-clipes'
import { originalDe } from '@/lib/storage/arquivos-do-projeto'
import { animaAImagem } from './checar-clipe'
import { normalizarClipeParaProducao } from './clipe-producao'

const SERVICOS = ['agnes', 'veo'] as const

export interface Ajuste {
  original: string
  imagem: string
  saida: string
  segundos: number
  modo?: 'preencher' | 'preservar'
}

/** Makes a shot's clip of a delivered one: in the film's format, with exactly the shot's frames. */
export async function ajustarOriginal({ original, imagem, saida, segundos, modo }: Ajuste): Promise<void> {
  const normalizado = `${saida}.norm.mp4`
  const { mtime } = await stat(imagem) // by which a clip is known to show this picture
  try {
    await utimes(original, mtime, mtime)
    const { fps } = await normalizarClipeParaProducao(original, normalizado, modo)
    if (!fps) throw new Error('Não foi possível medir o FPS do clipe recebido antes de ajustar a duração.')
    await trocarArquivo(saida, async (temporario) => {
      await normalizeClipToExactFrames(normalizado, Math.max(1, Math.round(segundos * fps)), temporario)
      if (!(await probarClipeAnimacao(temporario))) throw new Error('O clipe recebido não pôde ser ajustado à cena.')
      await utimes(temporario, mtime, mtime)
    })
  } finally {
    await descartar(normalizado)
  }
}

/** Keeps a clip as it was delivered, whatever takes its place later. */
export const guardarOriginal = (clipe: string, servico: (typeof SERVICOS)[number]): Promise<void> =>
  duplicarClipe(clipe, originalDe(clipe, servico))

/** Makes a shot's clip anew of what was paid for this picture. False where there is nothing of the kind. */
export async function refazerDoOriginal(saida: string, imagem: string, segundos: number): Promise<boolean> {
  for (const servico of SERVICOS) {
    const original = originalDe(saida, servico)
    if (!(await animaAImagem(original, imagem))) continue
    const feito = await ajustarOriginal({ original, imagem, saida, segundos }).then(
      () => true,
      () => false, // it was delivered broken
    )
    if (feito) return true
  }
  return false
}

/**
 * Whether a clip is its picture, moved by this program: then it bears the picture's time, and nothing that was delivered
 * lies beside it.
 */
export async function foiMovidoAqui(clipe: string, imagem: string): Promise<boolean> {
  const [doClipe, daImagem] = await Promise.all([stat(clipe), stat(imagem)])
  if (Math.abs(doClipe.mtimeMs - daImagem.mtimeMs) > 1) return false
  const entregues = await Promise.all(SERVICOS.map((servico) => animaAImagem(originalDe(clipe, servico), imagem)))
  return !entregues.includes(true)
}
