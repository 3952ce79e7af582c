import type { CategoriaBibliotecaEdicao, ItemBibliotecaEdicao } from '@/comum/biblioteca-edicao'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { exigirDisco, obterIndiceBibliotecaEdicao } from './indice-edicao'
import { dobrar } from './indice-edicao-tags'

// A film's identity is a few files of the editing library, always the same. Which files can serve is looked up once for
// each index of the library; which ones do is chosen once, and again only when the user asks for it.

/** The first of these terms that a file's name holds. */
export const termoBloqueado = (nome: string, termos: readonly string[]): string | undefined =>
  termos.find((termo) => dobrar(nome).includes(termo))

interface Analise<T> {
  ultimaAtualizacaoIndice: string
  itens: T[]
}

/** What `examinar` says of each file in these categories: remembered in `arquivo` until the library is indexed anew. */
export async function examinarBiblioteca<T>(
  arquivo: string,
  categorias: readonly CategoriaBibliotecaEdicao[],
  examinar: (item: ItemBibliotecaEdicao) => Promise<T>,
  forcar: boolean,
): Promise<T[]> {
  const indice = await obterIndiceBibliotecaEdicao()
  const guardada = await lerJsonSeguro<Analise<T> | null>(arquivo, null)
  if (!forcar && guardada?.ultimaAtualizacaoIndice === indice.ultimaAtualizacao) return guardada.itens
  try {
    await exigirDisco(indice)
  } catch (erro) {
    if (forcar || !guardada) throw erro
    return guardada.itens
  }
  const escolhidos = indice.itens.filter(({ categoria }) => categorias.includes(categoria))
  const itens = await mapearComLimite(escolhidos, 4, examinar)
  const analise: Analise<T> = { ultimaAtualizacaoIndice: indice.ultimaAtualizacao, itens }
  await escreverJsonAtomico(arquivo, analise).catch(() => {}) // examined again next time
  return itens
}

interface Escolha<T> {
  arquivo: string
  temArquivos: (escolha: T) => boolean
  /** The choice when there is nothing to choose from. */
  vazia: () => T
  recalcular: () => Promise<T>
}

/**
 * The stored choice, or a first one. One that found nothing stands only until the library is indexed again, and while
 * the library's disk is away no choice is stored.
 */
export async function carregarEscolha<T extends { geradaEm: string }>(escolha: Escolha<T>): Promise<T> {
  const guardada = await lerJsonSeguro<T | null>(escolha.arquivo, null)
  if (guardada && escolha.temArquivos(guardada)) return guardada
  const indice = await obterIndiceBibliotecaEdicao()
  if (guardada && indice.ultimaAtualizacao <= guardada.geradaEm) return guardada
  const temDisco = await exigirDisco(indice).then(
    () => true,
    () => false,
  )
  return temDisco ? escolha.recalcular() : (guardada ?? escolha.vazia())
}
