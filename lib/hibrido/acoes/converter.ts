import type { CotaDoLote, RespostaHibrida } from '@/comum/contratos/hibrido'
import { itemNaoEnviado, type LoteHibrido } from '@/comum/lote-hibrido'
import { consumoEstimado, diaDaCota, obterResumoCota, resumirCota } from '@/lib/agnes/cota'
import { converterPendentesParaFfmpeg } from '../lote'
import { comLote, exigirConfirmacao, type PedidoNoLote } from './pedido'

/** What the scenes that Agnes was not asked for yet need of the day, and what it has for them. */
export async function cotaDoLote({ itens }: LoteHibrido): Promise<CotaDoLote> {
  const naoEnviados = itens.filter(itemNaoEnviado)
  const suas = new Set(naoEnviados.map(({ idempotencyKey }) => idempotencyKey))
  const { config, registros } = await obterResumoCota()
  const dosOutros = registros.filter(({ idempotencyKey }) => !suas.has(idempotencyKey))
  const { disponiveis } = resumirCota(dosOutros, diaDaCota(), config.limiteDiarioSeg)
  return { disponiveis, necessarios: consumoEstimado(naoEnviados.map(({ consumo }) => consumo.reservado)) }
}

/** The scenes that the day still pays, taken in order; one that is too long is passed over. */
async function queCabemNoDia(lote: LoteHibrido): Promise<Set<string>> {
  let livres = (await cotaDoLote(lote)).disponiveis
  const cabem = new Set<string>()
  for (const { itemId, consumo } of lote.itens.filter(itemNaoEnviado)) {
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
