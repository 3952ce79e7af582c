import { randomUUID } from 'node:crypto'
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { darNome } from './dar-nome'

/** The parsed file; undefined when it is missing or holds no JSON. Every other failure is told. */
export async function lerJson(arquivo: string): Promise<unknown> {
  try {
    return JSON.parse(await readFile(arquivo, 'utf8'))
  } catch (erro) {
    if (erro instanceof SyntaxError || (erro as NodeJS.ErrnoException).code === 'ENOENT') return undefined
    throw erro
  }
}

/** Writes beside the target and renames, so that a reader meets the old content or the new one. Only the user can read it. */
export async function gravarJson(arquivo: string, valor: unknown): Promise<void> {
  const pasta = path.dirname(arquivo)
  await mkdir(pasta, { recursive: true, mode: 0o700 })
  const temporario = path.join(pasta, `.${path.basename(arquivo)}.${process.pid}.${randomUUID()}.tmp`)
  try {
    await writeFile(temporario, JSON.stringify(valor, null, 2), { mode: 0o600, flush: true })
    await darNome(temporario, arquivo)
  } catch (erro) {
    await rm(temporario, { force: true })
    throw erro
  }
}
