import { constants, existsSync } from 'node:fs'
import { access, lstat, readdir, rename, rm, stat, statfs } from 'node:fs/promises'
import path from 'node:path'
import { esperar } from './com-limite'
import { criarPasta, exigirPastaDoPedido } from './pastas-do-pedido'
import { noWindows } from './sistema'

export { ultimoComponente } from '@/comum/texto'

/** Whether a path is this folder or lies inside it. */
export function dentroDaPasta(pasta: string, caminho: string): boolean {
  const relativo = path.relative(path.resolve(pasta), path.resolve(caminho))
  return !path.isAbsolute(relativo) && relativo.split(path.sep)[0] !== '..'
}

/** The path of a file in this folder, by a name that may come from anyone: one that leads out of it is refused. */
export function caminhoNaPasta(pasta: string, nome: string): string {
  const caminho = path.join(pasta, nome)
  if (dentroDaPasta(pasta, caminho)) return caminho
  throw new Error(`Nome de arquivo inválido: "${nome}".`)
}

/**
 * `nome.ext`, or `nome-2.ext`, `nome-3.ext` …: the first that is free in the folder. Ask inside `emFila` of the folder.
 * `numerar` gives what stands after the name of the n-th.
 */
export function nomeLivre(pasta: string, nome: string, numerar = (n: number) => `-${n}`): string {
  const { name, ext } = path.parse(nome)
  for (let n = 1; ; n++) {
    const candidato = n === 1 ? nome : `${name}${numerar(n)}${ext}`
    if (!existsSync(path.join(pasta, candidato))) return candidato
  }
}

/** The size of a file; 0 when it is missing or no file. */
export const tamanhoDoArquivo = (arquivo: string): Promise<number> =>
  stat(arquivo).then(
    (estado) => (estado.isFile() ? estado.size : 0),
    () => 0,
  )

interface Entrada {
  nome: string
  tipo: 'pasta' | 'arquivo' | 'outro'
}

/**
 * What lies in a folder. On Windows, a folder's list shows whatever OneDrive keeps as a link, and the documents usually
 * lie there: only the entry itself tells what it is.
 */
export async function listarPasta(pasta: string): Promise<Entrada[]> {
  const entradas = await readdir(pasta, { withFileTypes: true })
  return Promise.all(
    entradas.map(async (entrada) => {
      const vista = entrada.isSymbolicLink()
        ? await lstat(path.join(pasta, entrada.name)).catch(() => entrada)
        : entrada
      return { nome: entrada.name, tipo: vista.isDirectory() ? 'pasta' : vista.isFile() ? 'arquivo' : 'outro' }
    }),
  )
}

/** Makes a folder, or fails as the disk would when so many bytes could not be written there. */
export async function exigirEspaco(pasta: string, bytes: number): Promise<void> {
  await criarPasta(pasta)
  await access(pasta, constants.W_OK)
  // Some network and cloud drives tell nothing of their room, or that they have none at all.
  const disco = await statfs(pasta).catch(() => null)
  if (disco?.blocks && disco.bavail * disco.bsize < bytes) throw Object.assign(new Error('ENOSPC'), { code: 'ENOSPC' })
}

/** Whether Windows refuses to move a file because somebody has it open. */
const estaPreso = (erro: unknown): boolean =>
  noWindows && ['EPERM', 'EACCES', 'EBUSY'].includes((erro as NodeJS.ErrnoException).code ?? '')

/** Gives a finished file its name. On Windows a virus scanner or a backup may hold either of the two for a moment. */
export async function darNome(pronto: string, nome: string): Promise<void> {
  for (let esperaMs = 10; ; esperaMs *= 2) {
    try {
      return await rename(pronto, nome)
    } catch (erro) {
      if (!estaPreso(erro) || esperaMs > 1000) throw erro
      await esperar(esperaMs)
    }
  }
}

/**
 * Removes a file or a folder, if there is one. Tries again for a moment: on Windows a virus scanner looks into every new
 * file, and something may just arrive in the folder.
 */
export const remover = (caminho: string): Promise<void> => rm(caminho, { recursive: true, force: true, maxRetries: 5 })

/**
 * The same for what has served its time. What is held for longer stays: finished work must not fail for its scraps, nor a
 * failure hide behind them.
 */
export async function descartar(...caminhos: string[]): Promise<void> {
  await Promise.allSettled(caminhos.map(remover))
}

/**
 * A name beside the target for what is not finished yet. It keeps the extension, which FFmpeg goes by, and little else:
 * a long name leaves no room for more.
 */
export function caminhoTemporario(destino: string): string {
  const { dir, name, ext } = path.parse(destino)
  const marca = `${process.pid}-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`
  return path.join(dir, `.${name.slice(0, 40)}.${marca}${ext}`)
}

/** A folder for work in progress, which `removerRestos` knows should the server be killed. */
export async function pastaTemporaria(dentroDe: string, nome: string): Promise<string> {
  const pasta = caminhoTemporario(path.join(dentroDe, nome))
  await criarPasta(pasta)
  return pasta
}

/**
 * Windows replaces no file that is open, and a film or a narration stays open while the page's player holds it. It can
 * be moved aside, though, where the player goes on with it.
 */
async function substituirAberto(pronto: string, nome: string): Promise<void> {
  const antigo = caminhoTemporario(nome)
  await rename(nome, antigo).catch((cause) => {
    // Another program's player. "No permission" would send the user to the wrong place.
    throw Object.assign(new Error('O arquivo está aberto.', { cause }), { code: 'EBUSY' })
  })
  try {
    await rename(pronto, nome)
  } catch (erro) {
    await rename(antigo, nome)
    throw erro
  }
  await rm(antigo, { force: true }).catch(() => {}) // what is still open goes with the next rests
}

/**
 * Has a file written under a name beside its own, which it gets only once it is whole. What stood there before stays
 * until then, and of a failed try nothing is left.
 */
export async function escreverAoLado<T>(
  destino: string,
  temporario: string,
  criar: (temporario: string) => Promise<T>,
  nomear = darNome,
): Promise<T> {
  await criarPasta(path.dirname(destino))
  try {
    const resultado = await criar(temporario)
    exigirPastaDoPedido(destino)
    await nomear(temporario, destino)
    return resultado
  } catch (erro) {
    await descartar(temporario) // on a full disk, every further try would take more of it
    exigirPastaDoPedido(destino) // says it plainer than a missing file
    throw erro
  }
}

const darNomeMesmoAberto = (pronto: string, nome: string): Promise<void> =>
  darNome(pronto, nome).catch((erro) => {
    if (!estaPreso(erro)) throw erro
    return substituirAberto(pronto, nome)
  })

/** The same for a film, a sound or whatever else a player may have open: `criar` writes and checks it. */
export async function trocarArquivo<T>(destino: string, criar: (temporario: string) => Promise<T>): Promise<T> {
  return escreverAoLado(destino, caminhoTemporario(destino), criar, darNomeMesmoAberto)
}

const NOME_TEMPORARIO = /^\..*\.(\d+)(-\d+-[a-z0-9]+(\.\w+)?|\.[0-9a-f-]{36}\.tmp)$/

/** Whether a file or folder is still being written: it vanishes, or takes its real name, when it is whole. */
export const ehTemporario = (nome: string): boolean => NOME_TEMPORARIO.test(nome) || /^\..*\.tmp$/.test(nome)

/**
 * Removes what a server that was killed left half written in a folder; `trabalha` tells of a process that still writes.
 * What a player has open on Windows, or belongs to another user, stays: nothing that begins by clearing up may fail for it.
 */
export async function removerRestos(
  pasta: string,
  trabalha = (processo: number) => processo === process.pid,
): Promise<void> {
  for (const nome of await readdir(pasta).catch(() => [])) {
    const processo = NOME_TEMPORARIO.exec(nome)?.[1]
    if (!processo || trabalha(Number(processo))) continue
    await descartar(path.join(pasta, nome))
  }
}
