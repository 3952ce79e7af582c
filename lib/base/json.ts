import { randomUUID } from 'node:crypto'
import { constants } from 'node:fs'
import { copyFile, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { escreverAoLado } from './pastas'
import { emFila } from './processo-global'

interface Opcoes {
  /** Who may read and write the file, as the system counts it; by default as the system decides. */
  mode?: number
}

/** Writes beside the target and renames, so that a reader meets the old content or the new one, never a part. */
export async function escreverJsonAtomico(arquivo: string, valor: unknown, opcoes: Opcoes = {}): Promise<void> {
  const temporario = path.join(path.dirname(arquivo), `.${path.basename(arquivo)}.${process.pid}.${randomUUID()}.tmp`)
  await escreverAoLado(arquivo, temporario, () =>
    writeFile(temporario, JSON.stringify(valor, null, 2), { ...opcoes, flush: true }),
  )
}

/** The parsed file, or a fresh copy of the default when it is missing or broken, or holds only `null`. */
export async function lerJsonSeguro<T>(arquivo: string, padrao: T): Promise<T> {
  try {
    return JSON.parse(await readFile(arquivo, 'utf8')) ?? structuredClone(padrao)
  } catch {
    return structuredClone(padrao)
  }
}

/** Runs `fn` after every pending change of this file. */
export const naFilaDoArquivo = <T>(arquivo: string, fn: () => Promise<T>): Promise<T> =>
  emFila(`json:${path.resolve(arquivo)}`, fn)

/** For whoever writes back: only a missing file counts as empty, and a broken one is told apart. */
async function lerParaMudar<T>(arquivo: string, padrao: T): Promise<{ valor: T; quebrado?: true }> {
  const texto = await readFile(arquivo, 'utf8').catch((erro: NodeJS.ErrnoException) => {
    if (erro.code === 'ENOENT') return null
    throw erro
  })
  if (texto === null) return { valor: structuredClone(padrao) }
  try {
    return { valor: JSON.parse(texto) ?? structuredClone(padrao) }
  } catch {
    return { valor: structuredClone(padrao), quebrado: true }
  }
}

/**
 * The one way to read, change and write a JSON file: changes of a file wait for each other.
 * `fn` gets the content and gives what is to be stored, or undefined to leave the file alone. A file that holds no JSON is
 * kept aside first.
 */
export function atualizarJson<T, Novo extends T | undefined = T>(
  arquivo: string,
  padrao: T,
  fn: (atual: T) => Novo | Promise<Novo>,
  opcoes?: Opcoes,
): Promise<Novo> {
  return naFilaDoArquivo(arquivo, async () => {
    const { valor, quebrado } = await lerParaMudar(arquivo, padrao)
    const novo = await fn(valor)
    if (novo === undefined) return novo
    if (quebrado) await copyFile(arquivo, `${arquivo}.quebrado-${Date.now()}`, constants.COPYFILE_EXCL)
    await escreverJsonAtomico(arquivo, novo, opcoes)
    return novo
  })
}
