import type { ItemFila } from '@/comum/fila'
import { slugEpisodioBRV } from '@/comum/slug'
import { lembrarDuvidas, lerEncomendas } from '@/lib/base/encomenda'
import { arquivoDasImagens } from '@/lib/bravelo/imagens/desenhar-cena'
import { arquivosDasFalas } from '@/lib/bravelo/narracao/narracao-premium'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { listarFila } from './store'

// What may have been charged for nothing is ordered again only after a click by somebody who knows of it.

const jaComecou = ({ status, erro }: ItemFila) => status === 'rodando' || (status === 'pendente' && erro !== undefined)

/** The orders in doubt that the list tells of, by when they were placed. An entry at work has not told of its own yet. */
export async function duvidasContadas(tema: string): Promise<string[] | undefined> {
  const slug = slugEpisodioBRV(tema)
  const itens = await listarFila()
  if (itens.some((item) => jaComecou(item) && slugEpisodioBRV(item.tema) === slug)) return undefined
  const pasta = pastaDoEpisodio(slug)
  const arquivos = [arquivoDasImagens(pasta), ...(await arquivosDasFalas(pasta))]
  const encomendas = (await Promise.all(arquivos.map(lerEncomendas))).flatMap(Object.values)
  const contadas = encomendas.filter(({ falha, lugar }) => falha && !lugar)
  return contadas.length ? contadas.map(({ feitaEm }) => feitaEm) : undefined
}

/** Before an entry's work begins: of all orders in doubt that its user did not know, it may only tell. */
export async function lembrarDuvidasVistas(pasta: string, { duvidasVistas = [] }: ItemFila): Promise<void> {
  const vista = ({ feitaEm }: { feitaEm: string }) => duvidasVistas.includes(feitaEm)
  await lembrarDuvidas(arquivoDasImagens(pasta), 'imagem', vista)
  for (const arquivo of await arquivosDasFalas(pasta)) await lembrarDuvidas(arquivo, 'narração', vista)
}
