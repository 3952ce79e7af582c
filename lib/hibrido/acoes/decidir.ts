import path from 'node:path'
import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { type ItemLoteHibrido, type LoteHibrido, SEM_OPERACAO, segundosDoDia } from '@/comum/lote-hibrido'
import { esperar } from '@/lib/base/com-limite'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { jobsDaCena, segundosInformados } from '../executar-cena'
import { executarFallback, reconciliarItemLote } from '../executar-item'
import { atualizarItemLote } from '../lote'
import { semConsumo } from '../regras-lote'
import { comLote, exigirConfirmacao, type PedidoNoLote, recusa } from './pedido'

const NAO_CONCLUIDA = 'A operação remota foi confirmada como não concluída.'
const SEM_IDENTIFICADOR = 'A operação remota não devolveu identificador e não pode ser verificada.'
const ENCERRADOS = ['failed', 'cancelled', 'expired']

/** What the records of a scene's orders say of it; null while Agnes is still at work. */
async function verificar(slug: string, item: ItemLoteHibrido): Promise<Partial<ItemLoteHibrido> | null> {
  const jobs = await jobsDaCena(slug, item.numeroCena)
  if (jobs.length && jobs.every(({ status }) => status === 'completed')) {
    const clipe = jobs.at(-1)?.caminhoLocalEsperado ?? ''
    const confirmado = segundosInformados(jobs) || segundosDoDia(item)
    const arquivoNormalizado = path.join(pastaProjeto(slug), clipe)
    return { status: 'completed', consumo: { ...semConsumo(), confirmado }, arquivoNormalizado, erro: undefined }
  }
  const abertos = jobs.filter(({ status }) => status !== 'completed' && !ENCERRADOS.includes(status))
  if (abertos.some(({ jobId }) => jobId)) return null
  const naoBuscado = jobs.find(({ status, jobId }) => status !== 'completed' && jobId)
  if (naoBuscado) {
    const erro = `A Agnes recebeu este pedido, mas o clipe não pôde ser buscado: ${naoBuscado.ultimoErro}`
    return { status: 'fallback_pending', erro }
  }
  const falhou = jobs.some(({ status }) => ENCERRADOS.includes(status))
  return { status: 'fallback_pending', erro: falhou ? NAO_CONCLUIDA : SEM_IDENTIFICADOR }
}

/** Looks a clip up, after the worker if that is at it just now. */
async function buscar(slug: string, item: ItemLoteHibrido): Promise<LoteHibrido> {
  for (;;) {
    const busca = reconciliarItemLote(slug, item)
    if (busca) return busca
    await esperar(500)
  }
}

/** Settles a scene in doubt: a clip that is ready is fetched, and only what Agnes does not bring is given up. */
export async function reconciliar({ slug, lote }: PedidoNoLote, item: ItemLoteHibrido): Promise<RespostaHibrida> {
  if (item.status !== 'uncertain') return comLote(lote)
  const visto = item.operationId === SEM_OPERACAO ? lote : await buscar(slug, item)
  const atual = visto.itens.find(({ itemId }) => itemId === item.itemId)
  const mudanca = atual?.status === 'uncertain' ? await verificar(slug, atual) : null
  if (!mudanca) return comLote(visto)
  return comLote(await atualizarItemLote(slug, item.itemId, ({ status }) => (status === 'uncertain' ? mudanca : null)))
}

/** Moves a picture here that Agnes makes no clip of. */
export async function aceitarFallback({ slug, campos }: PedidoNoLote, item: ItemLoteHibrido): Promise<RespostaHibrida> {
  exigirConfirmacao({ confirmar: campos.confirmar === true && item.status === 'fallback_pending' })
  const execucao = await executarFallback(slug, item)
  if (!execucao) throw recusa(409, 'Esta cena já está sendo animada.')
  const { lote, resultado } = execucao
  if (resultado.status === 'completed') return comLote(lote)
  throw recusa(
    500,
    'motivo' in resultado && resultado.motivo ? resultado.motivo : 'Fallback não produziu arquivo final.',
  )
}
