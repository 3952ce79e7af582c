import type { TransicoesConfig } from '@/comum/transicoes'

/** Clean cuts, where nobody has chosen anything else. */
export const TRANSICOES_CONFIG_PADRAO: TransicoesConfig = { modo: 'desligadas' }
