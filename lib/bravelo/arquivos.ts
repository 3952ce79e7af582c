import { existsSync } from 'node:fs'
import path from 'node:path'
import { lerJsonSeguro } from '@/lib/base/json'

/** What an earlier step has written into the episode's folder, without which nothing can go on. */
export async function exigirRegistro<T>(pasta: string, nome: string): Promise<T> {
  const registro = await lerJsonSeguro<T | null>(path.join(pasta, nome), null)
  if (registro !== null) return registro
  throw new Error(`O arquivo ${nome} deste episódio não existe ou não pode ser lido. Refaça a etapa que o cria.`)
}

/** Records hold whole paths, which end when the folder of all projects is moved: then the file lies in its episode's own. */
export const acharArquivo = (guardado: string, pasta: string): string =>
  existsSync(guardado) ? guardado : path.join(pasta, guardado.split(/[\\/]/).at(-1) ?? '')
