import path from 'node:path'
import type { ItemFila, PedidoFila, StatusFinal } from '@/comum/fila'
import { atualizarJson, lerJsonSeguro, naFilaDoArquivo } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

const arquivo = () => path.join(diretorioDadosApp(), 'fila.json')

const agora = () => new Date().toISOString()

const comoLista = (lida: unknown): ItemFila[] => (Array.isArray(lida) ? lida : [])

/** Changes the list; where `fn` gives undefined, nothing is written. */
const mudarFila = (fn: (itens: ItemFila[]) => ItemFila[] | undefined) =>
  atualizarJson<unknown>(arquivo(), [], (lida) => fn(comoLista(lida)))

/** Every entry, the oldest first. */
export const listarFila = (): Promise<ItemFila[]> =>
  naFilaDoArquivo(arquivo(), async () => comoLista(await lerJsonSeguro<unknown>(arquivo(), [])))

export async function adicionarNaFila(pedido: PedidoFila & Pick<ItemFila, 'duvidasVistas'>): Promise<ItemFila> {
  const criadoEm = agora()
  const id = `fila_${Date.now()}_${Math.random().toString(36).slice(2, 8)}`
  const item: ItemFila = { id, ...pedido, status: 'pendente', criadoEm, atualizadoEm: criadoEm }
  await mudarFila((itens) => [...itens, item])
  return item
}

export async function removerDaFila(id: string): Promise<void> {
  await mudarFila((itens) => itens.filter((item) => item.id !== id))
}

/** Changes the entries for which `mudar` says how; a field that is given as undefined disappears. */
async function mudarItens(mudar: (item: ItemFila) => Partial<ItemFila> | undefined): Promise<void> {
  await mudarFila((itens) => {
    const mudados = itens.map((item) => {
      const mudanca = mudar(item)
      return mudanca ? { ...item, ...mudanca, atualizadoEm: agora() } : item
    })
    return mudados.some((item, i) => item !== itens[i]) ? mudados : undefined
  })
}

export const atualizarItemFila = (id: string, mudanca: Partial<ItemFila>): Promise<void> =>
  mudarItens((item) => (item.id === id ? mudanca : undefined))

/**
 * Writes down what has become of an entry. What earlier entries of the same episode told of its film is true no longer:
 * they share the new one.
 */
export const concluirItem = (id: string, slug: string, status: StatusFinal, falta?: string): Promise<void> =>
  mudarItens((item) =>
    item.id === id || item.slug === slug ? { status, etapaAtual: status, slug, erro: falta } : undefined,
  )

/** Puts an entry that has failed back into its place in the line. */
export const retomarItem = (id: string, duvidasVistas?: string[]): Promise<void> =>
  mudarItens((item) =>
    item.id === id && item.status === 'erro' ? { status: 'pendente', erro: undefined, duvidasVistas } : undefined,
  )

const RECUPERADO = 'Recuperado após reinício do servidor (execução anterior não confirmou conclusão).'

/** What still counts as running when a worker begins was cut off with the one before. */
export async function recuperarInterrompidos(): Promise<void> {
  await mudarFila((itens) =>
    itens.some(({ status }) => status === 'rodando')
      ? itens.map((item) => (item.status === 'rodando' ? { ...item, status: 'pendente', erro: RECUPERADO } : item))
      : undefined,
  )
}
