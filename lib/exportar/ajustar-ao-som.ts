import { existsSync } from 'node:fs'
import { stat, utimes } from 'node:fs/promises'
import path from 'node:path'
import { mensagemDe } from '@/lib/base/erro-app'
import { caminhoDoSom } from '@/lib/narracao/ln-sons'
import { sincronizarClipeLN } from '@/lib/narracao/ln-sync'
import { nomeDoClipeLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** Makes a long-story scene's clip as long as its sound. One that can't be fitted stays as it came. */
export async function ajustarAoSom(slug: string, numero: number): Promise<void> {
  const pasta = pastaProjeto(slug)
  const clipe = path.join(pasta, 'animacoes', nomeDoClipeLN(numero))
  const som = caminhoDoSom(pasta, numero)
  if (!existsSync(som)) return
  try {
    const { mtime } = await stat(clipe) // by which it is known to show its picture
    await sincronizarClipeLN(clipe, som, clipe)
    await utimes(clipe, mtime, mtime)
  } catch (erro) {
    console.warn(`[exportar] O clipe da cena ${numero} não pôde ser ajustado ao som:`, mensagemDe(erro))
  }
}
