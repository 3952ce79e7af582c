import path from 'node:path'
import type { Pedido } from '@/comum/situacao'
import { type Encomenda, estaEncomendado, lerEncomendas } from '@/lib/base/encomenda'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** The paid orders of a project's pictures. */
export const arquivoDasEncomendas = (slug: string): string =>
  path.join(pastaProjeto(slug), 'imagens', 'encomendas.json')

function pedidoDe(arquivo: string, nome: string, { lugar }: Encomenda): Pedido {
  if (estaEncomendado(arquivo, nome)) return 'aberto'
  return lugar ? 'falhou' : 'duvida' // what the service keeps is fetched without another order
}

/** What became of the last paid order of each picture that has none yet, with the reason where it is known. */
export async function pedidosDasImagens(slug: string): Promise<Map<string, { pedido: Pedido; falha?: string }>> {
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
