import { guardar, lerGuardado } from './guardado'
import { useProjeto } from './projeto'

const CHAVE_SLUG = 'qv-wizard-slug'
const CHAVE_PLANEJADA = 'qv-wizard-duracao-alvo'

/** The narrated documentary that was last in hand, for the next start of the page. */
export const documentarioGuardado = (): string | null => lerGuardado(CHAVE_SLUG)

/** The length that its narration was planned for: before there are scenes, nothing else keeps it. */
export const duracaoPlanejadaGuardada = (slug: string): number | null =>
  (slug === documentarioGuardado() && Number(lerGuardado(CHAVE_PLANEJADA))) || null

export function esquecerDocumentario(): void {
  guardar(CHAVE_SLUG, null)
  guardar(CHAVE_PLANEJADA, null)
}

useProjeto.subscribe(({ slugSalvo, duracaoAudioSeg, duracaoPlanejadaSeg }, antes) => {
  if (slugSalvo === antes.slugSalvo && duracaoAudioSeg === antes.duracaoAudioSeg) return
  if (!slugSalvo || duracaoAudioSeg === null) return
  guardar(CHAVE_SLUG, slugSalvo)
  guardar(CHAVE_PLANEJADA, duracaoPlanejadaSeg ? String(duracaoPlanejadaSeg) : null)
})
