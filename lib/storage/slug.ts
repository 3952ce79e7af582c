/** The folder name of a project: lower case without accents, cut at 60 characters, never empty. */
export function slugify(texto: string): string {
  const slug = texto
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
  return slug.slice(0, 60) || 'projeto'
}
