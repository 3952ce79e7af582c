import { ErroApp } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { pastaProjeto } from './pasta-projeto'

export const cenasRefeitas = () =>
  new ErroApp(409, 'As cenas do projeto foram refeitas ou excluídas enquanto esta imagem era gerada.')

/** How often each project's scenes were replaced or deleted. What is under way ends with the process, and so does this. */
const trocas = () => registroGlobal('__lumoraTrocasDeCenas', () => new Map<string, number>())

/** The scenes of a project make way for new ones, which take their numbers, as those of a new project may after a deletion. */
export function anotarTrocaDeCenas(slug: string): void {
  const pasta = pastaProjeto(slug)
  trocas().set(pasta, (trocas().get(pasta) ?? 0) + 1)
}

/** A check for whoever makes images: it fails once the scenes of now are gone, so that new ones show no old picture. */
export function vigiarCenas(slug: string): () => void {
  const pasta = pastaProjeto(slug)
  const inicio = trocas().get(pasta)
  return () => {
    if (trocas().get(pasta) !== inicio) throw cenasRefeitas()
  }
}
