import type { Preferencias } from './preferencias'

export type TelaAtiva = 'preparacao' | 'inicio' | 'wizard' | 'avancada'

/** The screen that fills the window. */
export function telaAtiva(
  { preparando, noInicio }: { preparando: boolean; noInicio: boolean },
  { modoSimples, tipoConteudo }: Preferencias,
): TelaAtiva {
  if (preparando) return 'preparacao'
  if (noInicio) return 'inicio'
  return modoSimples && tipoConteudo === 'documentario' ? 'wizard' : 'avancada'
}
