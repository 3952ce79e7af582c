import type { EsperaAgnes } from '@/comum/animacao-agnes'
import {
  type ItemLoteHibrido,
  itemAFazer,
  itemEmCurso,
  itemPronto,
  type LoteHibrido,
  type MotivoBloqueioAgnes,
  type ProgressoLoteHibrido,
  SEM_OPERACAO,
  type StatusLoteHibrido,
  segundosDoDia,
} from '@/comum/lote-hibrido'

/** How the run of one scene ended. */
export type ResultadoExecucaoCena =
  | { status: 'completed'; normalizedMediaPath: string; originalMediaPath?: string; cobradosSeg: number }
  | { status: 'uncertain'; operationId: string; motivo?: string }
  | { status: 'waiting'; motivo: string; espera: EsperaAgnes }
  | { status: 'blocked'; motivo: string; categoria: MotivoBloqueioAgnes }
  | { status: 'failed'; motivo: string; interromperAgnes?: boolean }

/** What a running batch's status is, unless it is paused. */
export function statusEmCurso({ itens }: LoteHibrido): StatusLoteHibrido {
  const semSaida = itens.some(
    ({ bloqueioAgnes, status, operationId }) =>
      bloqueioAgnes || status === 'fallback_pending' || (status === 'uncertain' && operationId === SEM_OPERACAO),
  )
  if (semSaida) return 'waiting_confirmation'
  return itens.some(({ status }) => status === 'uncertain') ? 'running_with_uncertain_items' : 'running'
}

/** The batch as it stands after a change of its items. What was still running when it was ended begins it no more. */
export function comStatus(lote: LoteHibrido, agora: string): LoteHibrido {
  const pronto = lote.itens.every(itemPronto)
  const parado = lote.status === 'paused' || lote.status === 'failed'
  const status = pronto ? 'completed' : parado ? lote.status : statusEmCurso(lote)
  return {
    ...lote,
    status,
    atualizadoEm: agora,
    lock: { ativo: lote.lock.ativo && !pronto, heartbeatEm: agora },
  }
}

const NADA = { confirmado: 0, reservado: 0, incerto: 0 }
export const semConsumo = () => ({ ...NADA })

/** Taken from an item that Agnes may be asked for again. */
export const SEM_BLOQUEIO = { bloqueioAgnes: false, motivoBloqueioAgnes: undefined }

/** What the end of a run makes of an item. */
export function aplicarResultado(
  item: ItemLoteHibrido,
  resultado: ResultadoExecucaoCena,
  agora: string,
): Partial<ItemLoteHibrido> {
  const agnes = item.providerPlanejado === 'agnes'
  switch (resultado.status) {
    case 'completed':
      return {
        status: item.fallback ? 'fallback_completed' : 'completed',
        arquivoOriginalAgnes: resultado.originalMediaPath,
        arquivoNormalizado: resultado.normalizedMediaPath,
        ...(!agnes && { arquivoFfmpeg: resultado.normalizedMediaPath }),
        ...(item.fallback && { fallback: { ...item.fallback, confirmadoEm: agora } }),
        consumo: { ...NADA, confirmado: agnes ? resultado.cobradosSeg : 0 },
        erro: undefined,
      }
    case 'uncertain':
      return {
        status: 'uncertain',
        operationId: resultado.operationId,
        erro: resultado.motivo,
        consumo: { ...NADA, incerto: segundosDoDia(item) },
      }
    case 'waiting': // nothing was sent
      return {
        status: 'reserved',
        espera: resultado.espera,
        operationId: undefined,
        tentativas: Math.max(0, item.tentativas - 1),
      }
    case 'blocked':
      return {
        status: item.operationId ? 'uncertain' : 'pending',
        erro: resultado.motivo,
        bloqueioAgnes: true,
        motivoBloqueioAgnes: resultado.categoria,
      }
    case 'failed':
      return {
        status: agnes ? 'fallback_pending' : 'failed',
        erro: resultado.motivo,
        ...(agnes && resultado.interromperAgnes && { bloqueioAgnes: true }),
      }
  }
}

const ESPERAS_SEG = [15, 30, 60, 120, 300]

/** What a look at a clip in doubt makes of its item. */
export function aplicarVerificacao(
  item: ItemLoteHibrido,
  resultado: ResultadoExecucaoCena,
  agora: string,
): Partial<ItemLoteHibrido> {
  const verificacoes = (item.reconciliacao?.verificacoes ?? 0) + 1
  const reconciliacao = { verificacoes, ultimaVerificacaoEm: agora, estadoRemoto: resultado.status }
  if (resultado.status !== 'uncertain') return { ...aplicarResultado(item, resultado, agora), reconciliacao }
  const espera = ESPERAS_SEG[Math.min(verificacoes, ESPERAS_SEG.length) - 1] as number
  const proximaVerificacaoEm = new Date(Date.parse(agora) + 1000 * espera).toISOString()
  return { operationId: resultado.operationId, reconciliacao: { ...reconciliacao, proximaVerificacaoEm } }
}

/** After two failed tests nothing more is sent to Agnes until somebody has looked. No part of the program writes this. */
export function loteEmDiagnostico({ diagnosticoCanarios }: LoteHibrido): boolean {
  const { estado, tentativas = [] } = diagnosticoCanarios ?? {}
  return estado === 'diagnostic_required' || (tentativas.length >= 2 && estado !== 'unlocked')
}

export const agnesTerminou = ({ itens }: LoteHibrido): boolean =>
  itens.every((item) => item.providerPlanejado !== 'agnes' || itemPronto(item))

export function resumirLote(lote: LoteHibrido): ProgressoLoteHibrido {
  const { itens } = lote
  const contar = (lista: ItemLoteHibrido[], serve: (item: ItemLoteHibrido) => boolean) => lista.filter(serve).length
  const doMotor = (motor: ItemLoteHibrido['providerPlanejado']) => {
    const lista = itens.filter(({ providerPlanejado }) => providerPlanejado === motor)
    return {
      planejadas: lista.length,
      concluidas: contar(lista, itemPronto),
      processando: contar(lista, itemEmCurso),
      pendentes: contar(lista, itemAFazer),
      falhas: contar(lista, ({ status }) => status === 'failed' || status === 'fallback_pending'),
    }
  }
  const concluidas = contar(itens, itemPronto)
  const somar = (campo: keyof ItemLoteHibrido['consumo']) =>
    itens.reduce((soma, { consumo }) => soma + consumo[campo], 0)
  const bloqueados = itens.filter(({ bloqueioAgnes }) => bloqueioAgnes)
  return {
    batchId: lote.batchId,
    status: lote.status,
    lockAtivo: lote.lock.ativo,
    reconciliando: contar(itens, ({ status }) => status === 'uncertain'),
    bloqueadosAgnes: bloqueados.length,
    motivoBloqueioAgnes: bloqueados[0]?.motivoBloqueioAgnes,
    agnes: doMotor('agnes'),
    ffmpeg: doMotor('ffmpeg'),
    total: {
      concluidas,
      planejadas: itens.length,
      percentual: itens.length ? Math.round((concluidas / itens.length) * 100) : 0,
    },
    segundos: { confirmado: somar('confirmado'), reservado: somar('reservado'), incerto: somar('incerto') },
  }
}
