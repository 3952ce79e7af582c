import { existsSync } from 'node:fs'
import { copyFile, link } from 'node:fs/promises'
import path from 'node:path'
import { criarPasta } from './pastas-do-pedido'

/** Keeps what bears this name now among the earlier versions. The file itself stays until its successor is ready. */
export async function archivePreviousVersion(arquivo: string): Promise<void> {
  if (!existsSync(arquivo)) return
  const { dir, name, ext } = path.parse(arquivo)
  const pasta = path.join(dir, '_versoes_anteriores')
  await criarPasta(pasta)
  const guardado = path.join(pasta, `${name}.${Date.now()}${ext}`)
  await link(arquivo, guardado).catch(() => copyFile(arquivo, guardado))
}
