import type { Preferencias } from './preferencias'
import type { Tela } from './tela'

type TelaAtiva = 'preparacao' | 'finalizar-video' | 'inicio' | 'wizard' | 'avancada'

/** Documentaries that the wizard can make; a narrated one may be stored under its channel's own type. */
export const cabeNoWizard = (tipoConteudo: string): boolean => ['documentario', 'quorvel'].includes(tipoConteudo)

/** The screen that fills the window. */
export function telaAtiva(
  { preparando, finalizando, noInicio, area }: Pick<Tela, 'preparando' | 'finalizando' | 'noInicio' | 'area'>,
  { modoSimples, tipoConteudo }: Preferencias,
): TelaAtiva {
  if (preparando) return 'preparacao'
  if (finalizando) return 'finalizar-video'
  if (noInicio) return 'inicio'
  return modoSimples && area === 'documentario' && cabeNoWizard(tipoConteudo) ? 'wizard' : 'avancada'
}
