/** How one shot of the final video passes into the next. */
export const TRANSICAO_MODOS = ['desligadas', 'discretas', 'cinematograficas'] as const
export type TransicaoModo = (typeof TRANSICAO_MODOS)[number]

export const TRANSICAO_DESCRICOES: Record<TransicaoModo, string> = {
  desligadas: 'Cortes secos entre cenas — comportamento atual, sem nenhuma mudança.',
  discretas: 'Dissolução curta e suave (0,20–0,40s), discreta, estilo documental.',
  cinematograficas:
    'Seleção pequena e profissional (dissolve, fade suave, passagem por movimento), sem repetir a mesma em sequência.',
}

export interface TransicoesConfig {
  modo: TransicaoModo
}
