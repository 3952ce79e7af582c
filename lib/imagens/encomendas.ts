import path from 'node:path'
import type { Pedido } from '@/comum/situacao'
import {
  type Encomenda,
  type Encomendas,
  esperaSerGuardado,
  estaEncomendado,
  lerEncomendas,
} from '@/lib/base/encomenda'
import { atualizarJson } from '@/lib/base/json'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** The paid orders of a project's pictures. */
export const arquivoDasEncomendas = (slug: string): string =>
  path.join(pastaProjeto(slug), 'imagens', 'encomendas.json')

function pedidoDe(arquivo: string, nome: string, { lugar }: Encomenda): Pedido {
  if (estaEncomendado(arquivo, nome)) return 'aberto'
  return lugar || esperaSerGuardado(arquivo, nome) ? 'falhou' : 'duvida' // what is paid and kept needs no other order
}

/** An order's name says of whom and for which shot, so that its picture is found again when the next wish differs. */
export const nomeDaEncomenda = (motor: string, feitoDe: string, detalhes = ''): string =>
  `${motor}-${feitoDe}-${detalhes}`

export interface UltimoPedido {
  pedido: Pedido
  /** Why there is no picture, as its user reads it. */
  falha?: string
  /** The engine that has been paid for a picture which is still to be fetched. */
  pagaA?: string
  /** What its shot was. */
  feitoDe?: string
}

/** What was paid for other words is not fetched for those that a shot has now. */
export const valePara = (hoje: string, { pagaA, feitoDe }: UltimoPedido): boolean => !pagaA || feitoDe === hoje

function ultimoPedido(arquivo: string, nome: string, encomenda: Encomenda): UltimoPedido {
  const pedido = pedidoDe(arquivo, nome, encomenda)
  const [motor, feitoDe] = nome.split('-')
  return { pedido, falha: encomenda.falha, feitoDe, ...(pedido === 'falhou' && { pagaA: motor }) }
}

/** What became of the last paid order of each picture that has not ended in one. */
export async function pedidosDasImagens(slug: string): Promise<Map<string, UltimoPedido>> {
  const arquivo = arquivoDasEncomendas(slug)
  // What was written last stands last, whatever the clock said.
  return new Map(
    Object.entries(await lerEncomendas(arquivo)).flatMap(([nome, encomenda]) =>
      encomenda.chave ? [[encomenda.chave, ultimoPedido(arquivo, nome, encomenda)]] : [],
    ),
  )
}

/** A picture has come, whoever made it: what became of earlier orders for it is past. */
export async function esquecerEncomendas(slug: string, chave: string): Promise<void> {
  const arquivo = arquivoDasEncomendas(slug)
  const passada = ([nome, encomenda]: [string, Encomenda]) =>
    encomenda.chave === chave && !estaEncomendado(arquivo, nome)
  if (!Object.entries(await lerEncomendas(arquivo)).some(passada)) return
  await atualizarJson<Encomendas>(arquivo, {}, (todas) =>
    Object.fromEntries(Object.entries(todas).filter((entrada) => !passada(entrada))),
  )
}
