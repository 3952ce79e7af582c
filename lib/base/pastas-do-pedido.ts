import { AsyncLocalStorage } from 'node:async_hooks'
import { existsSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import { ErroApp } from './erro-app'
import { encerrarProgramasDaPasta } from './executar'
import { registroGlobal } from './processo-global'

// A film or a narration may still be under way when its project is deleted, or when the user moves the folder by hand.
// What it writes from then on must neither bring the folder back nor get into a new project of the same name.

/** The folders that a request has worked in, each with the number of its deletions until then. */
const conhecidas = () => registroGlobal('__lumoraPastasDoPedido', () => new AsyncLocalStorage<Map<string, number>>())

const exclusoes = () => registroGlobal('__lumoraPastasExcluidas', () => new Map<string, number>())
const vezesExcluida = (pasta: string) => exclusoes().get(pasta) ?? 0

/** Runs a request. Work that it leaves behind still belongs to it. */
export const lembrarPastas = <T>(tratar: () => T): T => conhecidas().run(new Map(), tratar)

/** The request works in this folder, which exists by now. */
export function conhecerPasta(pasta: string): void {
  const doPedido = conhecidas().getStore()
  if (doPedido && !doPedido.has(pasta) && existsSync(pasta)) doPedido.set(pasta, vezesExcluida(pasta))
}

/** Whatever works in this folder shall write nothing more there. */
export function anotarExclusao(pasta: string): void {
  exclusoes().set(pasta, vezesExcluida(pasta) + 1)
  encerrarProgramasDaPasta(pasta)
}

const estaEm = (pasta: string, caminho: string) => caminho === pasta || caminho.startsWith(pasta + path.sep)

/** How often this folder, or one around it, has been deleted: a new one of its name has nothing to do with the old. */
export const vidasDaPasta = (caminho: string): number =>
  [...exclusoes()].reduce((soma, [pasta, vezes]) => soma + (estaEm(pasta, caminho) ? vezes : 0), 0)

/** Fails when the folder in which the request works, and this path lies, has gone since. */
export function exigirPastaDoPedido(caminho: string): void {
  for (const [pasta, vezes] of conhecidas().getStore() ?? []) {
    if (!estaEm(pasta, caminho)) continue
    if (vezes === vezesExcluida(pasta) && existsSync(pasta)) continue
    throw new ErroApp(409, 'A pasta do projeto foi excluída, movida ou renomeada durante o trabalho.')
  }
}

/** One folder after the other: asked for all at once, the system calls a disk that can't be written a missing folder. */
async function criar(pasta: string): Promise<void> {
  if (existsSync(pasta)) return
  const acima = path.dirname(pasta)
  if (acima !== pasta) await criar(acima)
  await mkdir(pasta).catch((erro) => {
    if (erro.code !== 'EEXIST') throw erro
  })
}

/** Makes a folder, and those around it, unless the request's own one has gone. */
export async function criarPasta(pasta: string): Promise<void> {
  exigirPastaDoPedido(pasta)
  await criar(pasta)
}
