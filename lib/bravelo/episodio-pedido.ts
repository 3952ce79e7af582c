import { comoTexto } from '@/comum/registro'
import { slugify } from '@/comum/slug'
import { ErroApp } from '@/lib/base/erro-app'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'

/** The episode that a request names, and its folder. */
export function episodioPedido(nome: unknown): { slug: string; pasta: string } {
  if (!comoTexto(nome).trim()) throw new ErroApp(400, 'slug obrigatório.')
  const slug = slugify(comoTexto(nome))
  return { slug, pasta: pastaDoEpisodio(slug) }
}
