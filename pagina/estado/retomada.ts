import { guardar, lerGuardado } from './guardado'
import { useProjeto } from './projeto'

const CHAVE_SLUG = 'qv-wizard-slug'

/** The project that was last in hand, to be offered at the next start of the page. */
export const documentarioGuardado = (): string | null => lerGuardado(CHAVE_SLUG)

export const esquecerDocumentario = (): void => guardar(CHAVE_SLUG, null)

useProjeto.subscribe(({ slugSalvo }, antes) => {
  if (slugSalvo && slugSalvo !== antes.slugSalvo) guardar(CHAVE_SLUG, slugSalvo)
})
