import { ErroApp } from '@/lib/base/erro-app'
import { estaEmCurso, seLivre } from '@/lib/base/processo-global'

const chaveDe = (slug: string) => `montagem:${slug}`

export const emMontagem = (slug: string): boolean => estaEmCurso(chaveDe(slug))

/** Runs what writes a project's masters or timeline. Two at once would spoil each other's files, so a second one is refused. */
export async function montagemExclusiva<T>(slug: string, fn: () => Promise<T>): Promise<T> {
  const montagem = seLivre(chaveDe(slug), fn)
  if (!montagem) throw new ErroApp(409, 'Já existe uma montagem deste projeto em andamento.')
  return montagem
}
