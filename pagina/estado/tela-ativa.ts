import type { Preferencias } from './preferencias'

export type TelaAtiva = 'inicio' | 'wizard' | 'avancada'

/** The screen that fills the window. */
export function telaAtiva(noInicio: boolean, { modoSimples, tipoConteudo }: Preferencias): TelaAtiva {
  if (noInicio) return 'inicio'
  return modoSimples && tipoConteudo === 'documentario' ? 'wizard' : 'avancada'
}
