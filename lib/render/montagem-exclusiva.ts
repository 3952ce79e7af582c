import { ErroApp } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'

const emAndamento = () => registroGlobal('__lumoraMontagens', () => new Set<string>())

export const emMontagem = (slug: string): boolean => emAndamento().has(slug)

/** Runs what writes a project's masters or timeline. Two at once would spoil each other's files, so a second one is refused. */
export async function montagemExclusiva<T>(slug: string, fn: () => Promise<T>): Promise<T> {
  if (emMontagem(slug)) throw new ErroApp(409, 'Já existe uma montagem deste projeto em andamento.')
  emAndamento().add(slug)
  try {
    return await fn()
  } finally {
    emAndamento().delete(slug)
  }
}
