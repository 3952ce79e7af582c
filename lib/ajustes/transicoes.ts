import type { TransicoesConfig } from '@/comum/transicoes'
import { criarStore } from './stores'

export const TRANSICOES_CONFIG_PADRAO: TransicoesConfig = { modo: 'desligadas' }

export const { carregar: carregarTransicoesConfig, salvar: salvarTransicoesConfig } = criarStore(
  'transicoes',
  TRANSICOES_CONFIG_PADRAO,
)
