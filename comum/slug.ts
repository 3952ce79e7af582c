const TAMANHO_MAXIMO = 60

/** The folder name of a project: lower case without accents, cut at 60 characters, never empty. */
export function slugify(texto: string): string {
  const slug = texto
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
  return slug.slice(0, TAMANHO_MAXIMO) || 'projeto'
}

/** A slug with an ending that tells it from others. A long slug is cut for it. */
export const comFinal = (slug: string, fim: string): string =>
  slug.slice(0, TAMANHO_MAXIMO - fim.length).replace(/-$/, '') + fim

/** The folder name of an episode; a long title leaves no hyphen at its end, so that every route finds the same one. */
export const slugEpisodioBRV = (titulo: string): string => comFinal(slugify(`brv-video-${titulo}`), '')
