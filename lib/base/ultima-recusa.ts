import { registroGlobal } from './processo-global'
import type { Servico } from './servicos'
import { sha256 } from './sha'

/** What services have last refused a good key: an empty account or a forbidden model shows in no request that is free. */
const recusas = () => registroGlobal('__lumoraUltimasRecusas', () => new Map<string, string>())

const nomeDe = (servico: Servico, chave: string) => `${servico} ${sha256(chave)}`

/** Without a reason the key has just been served. */
export function anotarRecusa(servico: Servico, chave: string, motivo?: string): void {
  if (motivo) recusas().set(nomeDe(servico, chave), motivo)
  else recusas().delete(nomeDe(servico, chave))
}

/** The sentence that a key is good, with what it was refused for all the same. */
export function comUltimaRecusa(servico: Servico, chave: string, valida: string): string {
  const recusa = recusas().get(nomeDe(servico, chave))
  return recusa ? `${valida} O último pedido, porém, foi recusado: ${recusa}` : valida
}
