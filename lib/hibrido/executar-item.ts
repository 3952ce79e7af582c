import {
  type ItemLoteHibrido,
  itemAFazer,
  itemEmCurso,
  type LoteHibrido,
  SEM_OPERACAO,
  segundosDoDia,
} from '@/comum/lote-hibrido'
import { estaEmCurso, seLivre } from '@/lib/base/processo-global'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { executarCenaLote, jobsDaCena, reconciliarCenaLote, situacaoDosJobs } from './executar-cena'
import { alterarLote, atualizarItemLote, exigirLote } from './lote'
import {
  aplicarResultado,
  aplicarVerificacao,
  comStatus,
  type ResultadoExecucaoCena,
  SEM_BLOQUEIO,
  semConsumo,
} from './regras-lote'
import { confirmarConsumoItem } from './reservas'

const chaveDe = (slug: string, itemId: string) => `item-hibrido:${pastaProjeto(slug)}/${itemId}`

async function confirmar(slug: string, lote: LoteHibrido, itemId: string, resultado: ResultadoExecucaoCena) {
  const item = lote.itens.find((um) => um.itemId === itemId)
  if (resultado.status !== 'completed' || item?.providerPlanejado !== 'agnes') return
  const videoId = (await jobsDaCena(slug, item.numeroCena)).findLast(({ jobId }) => jobId)?.jobId
  await confirmarConsumoItem(lote, item, resultado.cobradosSeg, videoId)
}

interface Opcoes {
  pode?: (item: ItemLoteHibrido, lote: LoteHibrido) => boolean
  mudanca?: Partial<ItemLoteHibrido>
  /** Agnes has taken the order of a clip. */
  aoPedir?: () => void
}

export interface Execucao {
  lote: LoteHibrido
  /** Missing when the item was not to be run after all. */
  resultado?: ResultadoExecucaoCena
}

/**
 * Runs one scene of a batch. It is marked as begun in the same write that looks whether it still may be: what the user
 * has decided until then holds, and nobody else runs it.
 */
export async function executarItem(
  slug: string,
  itemId: string,
  { pode = itemAFazer, mudanca, aoPedir }: Opcoes = {},
): Promise<Execucao> {
  let comecado: ItemLoteHibrido | undefined
  const rodar = async (): Promise<Execucao> => {
    const lote = await atualizarItemLote(slug, itemId, (item, atual) => {
      if (!itemAFazer(item) || !pode(item, atual)) return null
      const status = item.providerPlanejado === 'agnes' ? 'submitted' : 'processing'
      comecado = { ...item, ...mudanca, status, espera: undefined, tentativas: item.tentativas + 1 }
      return comecado
    })
    const item = comecado
    if (!item) return { lote }
    const resultado = await executarCenaLote(slug, item, { aoPedir })
    const depois = await atualizarItemLote(slug, itemId, (atual) =>
      itemEmCurso(atual) ? aplicarResultado(atual, resultado, new Date().toISOString()) : null,
    )
    await confirmar(slug, depois, itemId, resultado)
    return { lote: depois, resultado }
  }
  return seLivre(chaveDe(slug, itemId), rodar) ?? { lote: await exigirLote(slug) }
}

/** Moves a picture here that Agnes makes no clip of, as the user has decided. Null while somebody else is at it. */
export const executarFallback = (slug: string, item: ItemLoteHibrido) =>
  seLivre(chaveDe(slug, item.itemId), async () => {
    const resultado = await executarCenaLote(slug, { ...item, providerPlanejado: 'ffmpeg' })
    const lote = await atualizarItemLote(slug, item.itemId, (atual) => {
      if (resultado.status !== 'completed' || atual.status !== 'fallback_pending') return null
      const { normalizedMediaPath } = resultado
      return {
        ...SEM_BLOQUEIO,
        status: 'fallback_completed',
        arquivoNormalizado: normalizedMediaPath,
        arquivoFfmpeg: normalizedMediaPath,
        fallback: { motivo: atual.erro ?? 'Agnes não concluída', confirmadoEm: new Date().toISOString() },
        consumo: { ...atual.consumo, reservado: 0 },
      }
    })
    return { lote, resultado }
  })

/**
 * Looks up a scene in doubt; what the user decides meanwhile holds. Gives the batch as it stands then, or null while
 * somebody else looks.
 */
export const reconciliarItemLote = (slug: string, item: ItemLoteHibrido): Promise<LoteHibrido> | null =>
  seLivre(chaveDe(slug, item.itemId), async () => {
    const resultado = await reconciliarCenaLote(slug, item)
    const lote = await atualizarItemLote(slug, item.itemId, (atual) =>
      atual.status === 'uncertain' ? aplicarVerificacao(atual, resultado, new Date().toISOString()) : null,
    )
    await confirmar(slug, lote, item.itemId, resultado)
    return lote
  })

/** Puts in order what a server left in the middle that was stopped. Gives the scenes that Agnes may have been paid for. */
export async function repararInterrompidos(slug: string): Promise<{ lote: LoteHibrido; emDuvida: string[] }> {
  const interrompido = (item: ItemLoteHibrido) => itemEmCurso(item) && !estaEmCurso(chaveDe(slug, item.itemId))
  /** By which Agnes knows their clips; undefined where she was certainly not asked yet. */
  const ids = new Map<string, string | undefined>()
  const emDuvida: string[] = []
  const atual = await exigirLote(slug)
  for (const item of atual.itens.filter(interrompido)) {
    const jobs = await jobsDaCena(slug, item.numeroCena)
    const naoEnviada = situacaoDosJobs(jobs) === 'nao-enviada' // an order is on record before it leaves
    ids.set(item.itemId, naoEnviada ? undefined : (jobs.find(({ jobId }) => jobId)?.jobId ?? SEM_OPERACAO))
  }
  if (!ids.size) return { lote: atual, emDuvida }
  const lote = await alterarLote(slug, (antes, agora) => {
    const reparar = (item: ItemLoteHibrido): ItemLoteHibrido => {
      if (!ids.has(item.itemId) || !interrompido(item)) return item
      const operationId = ids.get(item.itemId)
      if (item.providerPlanejado === 'agnes' && !operationId) return { ...item, status: 'reserved', updatedAt: agora }
      if (item.providerPlanejado !== 'agnes') {
        const erro = 'Processamento local interrompido; retomada segura liberada.'
        return { ...item, status: 'pending', erro, updatedAt: agora }
      }
      emDuvida.push(item.itemId)
      return {
        ...item,
        status: 'uncertain',
        operationId,
        erro: 'Execução interrompida após possível submissão. Verifique o resultado antes de continuar.',
        consumo: { ...semConsumo(), incerto: segundosDoDia(item) },
        updatedAt: agora,
      }
    }
    return comStatus({ ...antes, itens: antes.itens.map(reparar) }, agora)
  })
  return { lote, emDuvida }
}
