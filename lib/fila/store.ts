import path from 'node:path'
import type { ItemFila, PedidoFila } from '@/comum/fila'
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

async function mudarItem(id: string, mudar: (item: ItemFila) => Partial<ItemFila> | undefined): Promise<void> {
  await mudarFila((itens) => {
    const item = itens.find((um) => um.id === id)
    const mudanca = item && mudar(item)
    return mudanca && itens.map((um) => (um === item ? { ...um, ...mudanca, atualizadoEm: agora() } : um))
  })
}

/** Changes fields of an entry that is still there; one that is given as undefined disappears. */
export const atualizarItemFila = (id: string, mudanca: Partial<ItemFila>): Promise<void> => mudarItem(id, () => mudanca)

/** Puts an entry that has failed back into its place in the line. */
export const retomarItem = (id: string, duvidasVistas?: string[]): Promise<void> =>
  mudarItem(id, ({ status }) =>
    status === 'erro' ? { status: 'pendente', erro: undefined, duvidasVistas } : undefined,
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
