/** One priced call of an outside service. */
export interface EventoCusto {
  etapa: 'tts' | 'imagens' | 'qc_visual' | 'roteiro' | 'personagem'
  modelo: string
  unidade: 'segundo' | 'imagem' | 'chamada'
  quantidade: number
  /** In US dollars. */
  custoEstimado: number
  timestamp: string
}

/** What a step has spent and not yet written down. */
export interface ColetorCusto {
  eventos: EventoCusto[]
}

/** `custo.json` of an episode. */
export interface ArquivoCusto {
  eventos: EventoCusto[]
  breakdown: { total: number; porEtapa: Partial<Record<EventoCusto['etapa'], number>> }
}

/** Dollars by channel and month ("2026-12"). */
export type CustoPorCanalEMes = Record<string, Record<string, number>>
