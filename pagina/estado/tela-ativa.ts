import type { Preferencias } from './preferencias'
import type { Area } from './tela'

type TelaAtiva = 'preparacao' | 'inicio' | 'wizard' | 'avancada'

/** Documentaries that the wizard can make; a narrated one may be stored under its channel's own type. */
export const cabeNoWizard = (tipoConteudo: string): boolean => ['documentario', 'quorvel'].includes(tipoConteudo)

/** The screen that fills the window. */
export function telaAtiva(
  { preparando, noInicio, area }: { preparando: boolean; noInicio: boolean; area: Area },
  { modoSimples, tipoConteudo }: Preferencias,
): TelaAtiva {
  if (preparando) return 'preparacao'
  if (noInicio) return 'inicio'
  return modoSimples && area === 'documentario' && cabeNoWizard(tipoConteudo) ? 'wizard' : 'avancada'
}
