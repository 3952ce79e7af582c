import { escolherCenasParaHibrido } from '@/comum/animacao'
import { clipesDeReferencia, MODELO_EM_QUADROS } from '@/comum/clipes-agnes'
import type { EstadoProducaoHibrida } from '@/comum/contratos/hibrido'
import type { Cena } from '@/comum/episodio'
import { contarClipes, duracaoDaCena, type PlanoEconomicoHibrido } from '@/comum/hibrido'

/** What a hybrid animation will film and take of the day: what the page names is what gets ordered. */
export interface EstimativaHibrida {
  /** In clips: a scene of several shots has one for each. */
  agnes: number
  ffmpeg: number
  total: number
  /** Seconds of the day. */
  usados: number
  restantes: number
  limite: number
  media: number
  /** Two usual lengths of a clip, by which the rest is told. */
  referencias: [number, number]
}

type Base = Omit<EstimativaHibrida, 'total' | 'media'>

const completar = (base: Base): EstimativaHibrida => ({
  ...base,
  total: base.agnes + base.ffmpeg,
  media: base.agnes ? base.usados / base.agnes : 0,
})

export const estimarPlano = (plano: PlanoEconomicoHibrido, limite: number): EstimativaHibrida =>
  completar({
    agnes: contarClipes(plano, 'agnes'),
    ffmpeg: contarClipes(plano, 'ffmpeg'),
    usados: plano.segundosGerados,
    restantes: plano.saldoEstimadoDepois,
    limite,
    referencias: clipesDeReferencia(plano.modelo ?? MODELO_EM_QUADROS),
  })

/** By the budget, which decides what is ordered; until there is one by the applied preset or the scenes that are chosen by default. */
export function estimar(estado: EstadoProducaoHibrida, cenas: Cena[]): EstimativaHibrida {
  const { plano, planoEconomico, cota, modeloDeFilme } = estado
  const limite = cota.config.limiteDiarioSeg
  if (planoEconomico) return estimarPlano(planoEconomico, limite)
  const indices = plano?.indicesAgnes ?? [...escolherCenasParaHibrido(cenas.length)]
  const duracoes = indices.map((indice) => (cenas[indice] ? Math.max(0, duracaoDaCena(cenas[indice]) || 0) : 0))
  const usados = duracoes.reduce((soma, duracao) => soma + duracao, 0)
  return completar({
    agnes: indices.length,
    ffmpeg: cenas.length - indices.length,
    usados,
    restantes: Math.max(0, cota.resumo.disponiveis - usados),
    limite,
    referencias: clipesDeReferencia(modeloDeFilme),
  })
}

const FOLGA_SEG = 0.5

export const loteInacabado = ({ progresso }: EstadoProducaoHibrida): boolean =>
  Boolean(progresso?.lockAtivo) && progresso?.status !== 'completed'

/** Whether the budget was reckoned with other seconds than the day still has, or for clips of other lengths. */
export const orcamentoVencido = ({ planoEconomico, cota, modeloDeFilme }: EstadoProducaoHibrida): boolean =>
  !planoEconomico ||
  (planoEconomico.modelo ?? MODELO_EM_QUADROS) !== modeloDeFilme ||
  Math.abs(planoEconomico.saldoUsadoNoCalculo - cota.resumo.disponiveis) > FOLGA_SEG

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
