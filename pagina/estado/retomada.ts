import { guardar, lerGuardado } from './guardado'
import { useProjeto } from './projeto'
import { estaGerando, useTarefas } from './tarefas'

const CHAVE_SLUG = 'qv-wizard-slug'

/** The documentary that was last in hand, for the next start of the page. */
export const documentarioGuardado = (): string | null => lerGuardado(CHAVE_SLUG)

export const esquecerDocumentario = (): void => guardar(CHAVE_SLUG, null)

/** One that is narrated, or whose script or narration is being made. */
function lembrar(): void {
  const { slugSalvo, duracaoAudioSeg } = useProjeto.getState()
  if (slugSalvo && (duracaoAudioSeg !== null || estaGerando(useTarefas.getState()))) guardar(CHAVE_SLUG, slugSalvo)
}

useProjeto.subscribe(({ slugSalvo, duracaoAudioSeg }, antes) => {
  if (slugSalvo !== antes.slugSalvo || duracaoAudioSeg !== antes.duracaoAudioSeg) lembrar()
})
useTarefas.subscribe(lembrar)
