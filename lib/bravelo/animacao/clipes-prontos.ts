import path from 'node:path'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import { animaAImagem } from '@/lib/animacao/checar-clipe'
import { contarFramesVideo } from '@/lib/ffmpeg/clipe'
import { clipeTemporario } from './clipes'
import { nomeDoClipe } from './exportar-clipes'
import { quadrosDasCenas } from './quadros'

/** Where the clips of an episode lie until they are exported. */
export const pastaDosClipes = (pasta: string): string => path.join(pasta, '_clipes_tmp')

/** What an interrupted or earlier run has left of these scenes, if it still shows their pictures as long as they last. */
export function acharClipesProntos(pasta: string, cenas: CenaComImagemBRV[], procurar: (indice: number) => boolean) {
  const quadros = quadrosDasCenas(cenas)
  return Promise.all(
    cenas.map(async (cena, i) => {
      if (!procurar(i)) return null
      for (const clipe of [
        clipeTemporario(pastaDosClipes(pasta), i),
        path.join(pasta, 'export', nomeDoClipe(i, cena)),
      ]) {
        const serve = (await animaAImagem(clipe, cena.imagemPath)) && (await contarFramesVideo(clipe)) === quadros[i]
        if (serve) return { path: clipe }
      }
      return null
    }),
  )
}
