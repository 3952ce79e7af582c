import { registroGlobal } from './processo-global'

const emCurso = () => registroGlobal('__lumoraPedidosIguais', () => new Map<string, Promise<unknown>>())

export const estaSendoFeita = (...pedido: unknown[]): boolean => emCurso().has(JSON.stringify(pedido))

/** Runs what a request names, paid work above all. An identical one that arrives meanwhile gets the same result. */
export function umaSoVez<T>(pedido: unknown[], gerar: () => Promise<T>): Promise<T> {
  const nome = JSON.stringify(pedido)
  const resultado = (emCurso().get(nome) as Promise<T>) ?? gerar().finally(() => emCurso().delete(nome))
  emCurso().set(nome, resultado)
  return resultado
}
