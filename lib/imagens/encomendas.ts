import path from 'node:path'
import type { Pedido } from '@/comum/situacao'
import { type Encomenda, esperaSerGuardado, estaEncomendado, lerEncomendas } from '@/lib/base/encomenda'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** The paid orders of a project's pictures. */
export const arquivoDasEncomendas = (slug: string): string =>
  path.join(pastaProjeto(slug), 'imagens', 'encomendas.json')

function pedidoDe(arquivo: string, nome: string, { lugar }: Encomenda): Pedido {
  if (estaEncomendado(arquivo, nome)) return 'aberto'
  return lugar || esperaSerGuardado(arquivo, nome) ? 'falhou' : 'duvida' // what is paid and kept needs no other order
}

interface UltimoPedido {
  pedido: Pedido
  /** Why there is no picture, as its user reads it. */
  falha?: string
}

/** What became of the last paid order of each picture that has not ended in one. */
export async function pedidosDasImagens(slug: string): Promise<Map<string, UltimoPedido>> {
  const arquivo = arquivoDasEncomendas(slug)
  const todas = Object.entries(await lerEncomendas(arquivo)).sort(([, a], [, b]) => a.feitaEm.localeCompare(b.feitaEm))
  return new Map(
    todas.flatMap(([nome, encomenda]) =>
      encomenda.chave
        ? [[encomenda.chave, { pedido: pedidoDe(arquivo, nome, encomenda), falha: encomenda.falha }]]
        : [],
    ),
  )
}
