import { stat } from 'node:fs/promises'
import { aparar } from '@/comum/texto'
import { ErroApp } from '@/lib/base/erro-app'

/** The folder that is asked for as a library; refuses what is none. */
export async function exigirPastaDaBiblioteca(pedida: unknown): Promise<string> {
  const pasta = aparar(pedida)
  if (!pasta) throw new ErroApp(400, "Parâmetro 'pasta' obrigatório.")
  const estado = await stat(pasta).catch(() => null)
  if (estado?.isDirectory()) return pasta
  throw new ErroApp(400, `Pasta não encontrada ou não é um diretório: ${pasta}`)
}
