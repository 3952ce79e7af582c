import type { ImagemGuardada } from '@/pagina/api/imagens'
import { guardar, lerGuardadoJson } from './guardado'

const CHAVE = 'lumora-refazer-imagens'

const marcas = () => (lerGuardadoJson(CHAVE) ?? {}) as Record<string, number>

/** Every picture that a project has now is to be made anew. That holds until each has its successor, also after a restart. */
export const refazerTodas = (slug: string) => guardar(CHAVE, JSON.stringify({ ...marcas(), [slug]: Date.now() }))

/** Tells of each shot's picture whether it is still to be made: there is none, or only one that is to be made anew. */
export function aFazer(slug: string, imagens: Record<string, ImagemGuardada>): (chave: string) => boolean {
  const desde = marcas()[slug] ?? 0
  return (chave) => (imagens[chave]?.versao ?? -1) < desde
}
