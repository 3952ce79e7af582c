import { escolherCenasParaHibrido } from '@/comum/animacao'
import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import type { Cena } from '@/comum/episodio'
import { duracaoDaCena, type PlanoEconomicoHibrido } from '@/comum/hibrido'

/** What a hybrid animation will film and take of the day: what the page names is what gets ordered. */
export interface EstimativaHibrida {
  agnes: number
  ffmpeg: number
  total: number
  /** Seconds of the day. */
  usados: number
  restantes: number
  limite: number
  media: number
}

type Plano = Pick<PlanoEconomicoHibrido, 'agnes' | 'ffmpeg' | 'total' | 'segundosGerados' | 'saldoEstimadoDepois'>

export const estimarPlano = (plano: Plano, limite: number): EstimativaHibrida => ({
  agnes: plano.agnes,
  ffmpeg: plano.ffmpeg,
  total: plano.total,
  usados: plano.segundosGerados,
  restantes: plano.saldoEstimadoDepois,
  limite,
  media: plano.agnes ? plano.segundosGerados / plano.agnes : 0,
})

/** By the budget, which decides what is ordered; until there is one by the applied preset or the scenes that are chosen by default. */
export function estimar({ plano, planoEconomico, cota }: EstadoProducaoHibrida, cenas: Cena[]): EstimativaHibrida {
  const limite = cota.config.limiteDiarioSeg
  if (planoEconomico) return estimarPlano(planoEconomico, limite)
  const indices = plano?.indicesAgnes ?? [...escolherCenasParaHibrido(cenas.length)]
  const duracoes = indices.map((indice) => (cenas[indice] ? Math.max(0, duracaoDaCena(cenas[indice]) || 0) : 0))
  const segundosGerados = duracoes.reduce((soma, duracao) => soma + duracao, 0)
  const agnes = indices.length
  const saldoEstimadoDepois = Math.max(0, cota.resumo.disponiveis - segundosGerados)
  return estimarPlano(
    { agnes, ffmpeg: cenas.length - agnes, total: cenas.length, segundosGerados, saldoEstimadoDepois },
    limite,
  )
}

const FOLGA_SEG = 0.5

export const loteInacabado = ({ progresso }: EstadoProducaoHibrida): boolean =>
  Boolean(progresso?.lockAtivo) && progresso?.status !== 'completed'

/** Whether the budget was reckoned with other seconds than the day still has. */
export const orcamentoVencido = ({ planoEconomico, cota }: EstadoProducaoHibrida): boolean =>
  !planoEconomico || Math.abs(planoEconomico.saldoUsadoNoCalculo - cota.resumo.disponiveis) > FOLGA_SEG

/** The preset whose scenes the budget was made for: exactly these were considered, whatever is wasted of their clips. */
export function presetDoOrcamento({ plano, planoEconomico }: EstadoProducaoHibrida) {
  const doPreset = planoEconomico?.itens.every(({ motivo, indice }) =>
    plano?.indicesAgnes.includes(indice)
      ? motivo !== 'nao_selecionada_por_importancia_visual' && motivo !== 'aproveitamento_insuficiente'
      : motivo === 'nao_selecionada_por_importancia_visual',
  )
  return plano && doPreset ? plano.preset : null
}

/** Seconds that are missing for what Agnes has not been asked for yet. */
export const faltaCota = ({ cotaDoLote, workerAtivo }: EstadoProducaoHibrida): boolean =>
  !workerAtivo && cotaDoLote !== null && cotaDoLote.necessarios > cotaDoLote.disponiveis
