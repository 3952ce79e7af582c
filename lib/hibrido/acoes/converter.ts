import type { RespostaHibrida } from '@/comum/contratos/hibrido'
import { itemNaoEnviado, type LoteHibrido } from '@/comum/lote-hibrido'
import { diaDaCota, obterResumoCota, resumirCota } from '@/lib/agnes/cota'
import { converterPendentesParaFfmpeg } from '../lote'
import { comLote, exigirConfirmacao, type PedidoNoLote } from './pedido'

/** The scenes that the day still pays, taken in order; one that is too long is passed over. */
async function queCabemNoDia({ itens }: LoteHibrido): Promise<Set<string>> {
  const naoEnviados = itens.filter(itemNaoEnviado)
  const suas = new Set(naoEnviados.map(({ idempotencyKey }) => idempotencyKey))
  const { config, registros } = await obterResumoCota()
  const dosOutros = registros.filter(({ idempotencyKey }) => !suas.has(idempotencyKey))
  let livres = resumirCota(dosOutros, diaDaCota(), config.limiteDiarioSeg).disponiveis
  const cabem = new Set<string>()
  for (const { itemId, consumo } of naoEnviados) {
    if (consumo.reservado > livres) continue
    livres -= consumo.reservado
    cabem.add(itemId)
  }
  return cabem
}

/** Has scenes moved here that Agnes was not asked for: all of them, or those that the day does not pay. */
export async function converterPendentes({ slug, lote, campos }: PedidoNoLote): Promise<RespostaHibrida> {
  exigirConfirmacao(campos)
  const ateSaldo = campos.modoConversao === 'ate_saldo'
  const motivo = ateSaldo ? 'Plano reduzido ao saldo disponível' : 'Conversão confirmada por falta/preservação de cota'
  const manter = ateSaldo ? await queCabemNoDia(lote) : undefined
  const { lote: convertido, convertidos } = await converterPendentesParaFfmpeg(slug, motivo, { manter })
  return comLote(convertido, { convertidos })
}
