import { registroGlobal } from './processo-global'
import type { Servico } from './servicos'

/** What services no longer have: models, addresses, or the service itself. Nobody asks for it while the process lives. */
const acabados = () => registroGlobal('__lumoraAcabados', () => new Set<string>())

export const anotarFim = (servico: Servico, nome = ''): void => void acabados().add(`${servico} ${nome}`)

export const acabou = (servico: Servico, nome = ''): boolean => acabados().has(`${servico} ${nome}`)

/** Those that a service still has. Where none is left it is the last one, for the service to say so itself. */
export function osQueRestam(servico: Servico, nomes: readonly string[]): readonly string[] {
  const restam = nomes.filter((nome) => !acabou(servico, nome))
  return restam.length ? restam : nomes.slice(-1)
}

/**
 * Asks for the first of these models or addresses, and for its successor where the answer says that it is gone. The
 * answer of the last one is given as it is.
 */
export async function pedirAoQueResta<T>(
  servico: Servico,
  nomes: readonly string[],
  pedir: (nome: string) => Promise<T>,
  dizQueAcabou: (resposta: T) => boolean | Promise<boolean>,
): Promise<T> {
  const [nome = '', ...sucessores] = osQueRestam(servico, nomes)
  const resposta = await pedir(nome)
  if (!(await dizQueAcabou(resposta))) return resposta
  anotarFim(servico, nome)
  return sucessores.length ? pedirAoQueResta(servico, sucessores, pedir, dizQueAcabou) : resposta
}

/** Models that are asked in turn: those that are left and, once one of them is gone, their successors. */
export function modelosNaVez(servico: Servico, modelos: readonly string[], sucessores: readonly string[]): string[] {
  const todosRestam = modelos.every((modelo) => !acabou(servico, modelo))
  return [...osQueRestam(servico, todosRestam ? modelos : [...new Set([...modelos, ...sucessores])])]
}
