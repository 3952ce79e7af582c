import { readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { removerRestos } from '@/lib/base/pastas'
import { pastasDosEpisodios } from './pasta-episodio'
import { raizDosProjetos } from './pasta-projeto'

/** Where a preview was being made, and by which process. */
const PASTA_DA_PREVIA = /^abertura-profissional-(\d+)-/

function estaVivo(processo: number): boolean {
  try {
    return process.kill(processo, 0)
  } catch (erro) {
    return (erro as NodeJS.ErrnoException).code === 'EPERM' // somebody else's
  }
}

/** Removes the work that the end of the last server cut off: films and previews leave hundreds of megabytes. */
export async function removerRestosDoServidor(): Promise<void> {
  const raiz = raizDosProjetos()
  await removerRestos(raiz, estaVivo)
  for (const nome of await readdir(raiz).catch(() => [])) {
    for (const pasta of ['export', path.join('export', 'stems')])
      await removerRestos(path.join(raiz, nome, pasta), estaVivo)
  }
  for (const episodio of await pastasDosEpisodios()) {
    for (const pasta of ['', 'agnes', 'export', 'imagens']) await removerRestos(path.join(episodio, pasta), estaVivo)
  }
  for (const nome of await readdir(tmpdir()).catch(() => [])) {
    const processo = Number(PASTA_DA_PREVIA.exec(nome)?.[1])
    if (!processo || estaVivo(processo)) continue
    await rm(path.join(tmpdir(), nome), { recursive: true, force: true }).catch(() => {}) // of another user
  }
}
