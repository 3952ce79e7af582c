import { AsyncLocalStorage } from 'node:async_hooks'
import { ultimoComponente } from '@/lib/base/pastas'
import { registroGlobal } from '@/lib/base/processo-global'

// Pictures and clips are stored under the numbers of their scenes, which a denser storyboard changes.

interface Trabalho {
  projeto: string
  emCurso: boolean
}

const estado = () =>
  registroGlobal('__lumoraNumerosDasCenas', () => ({
    /** The work that the caller is part of. */
    meu: new AsyncLocalStorage<Trabalho>(),
    trabalhos: new Map<Promise<unknown>, string>(),
    trocas: new Map<string, Promise<unknown>>(),
  }))

const terminar = (promessa: Promise<unknown>): Promise<unknown> => promessa.catch(() => {})

/** Runs what makes or stores something for a scene by its number, which stays the same until that has ended. */
export async function comNumerosFixos<T>(slug: string, trabalhar: () => Promise<T>): Promise<T> {
  const { meu, trabalhos, trocas } = estado()
  const projeto = ultimoComponente(slug)
  const acima = meu.getStore()
  // A part of work that is already under way must not wait for whoever waits for its whole.
  while (!(acima?.emCurso && acima.projeto === projeto) && trocas.has(projeto))
    await terminar(trocas.get(projeto) as Promise<T>)
  const trabalho = { projeto, emCurso: true }
  const resultado = meu.run(trabalho, trabalhar)
  trabalhos.set(resultado, projeto)
  try {
    return await resultado
  } finally {
    trabalho.emCurso = false
    trabalhos.delete(resultado)
  }
}

/** Changes the numbers of a project's scenes once nothing is under way that goes by them; what comes next waits. */
export async function trocarNumeros<T>(slug: string, trocar: () => Promise<T>): Promise<T> {
  const { trabalhos, trocas } = estado()
  const projeto = ultimoComponente(slug)
  while (trocas.has(projeto)) await terminar(trocas.get(projeto) as Promise<T>)
  const emCurso = () => [...trabalhos].filter(([, dele]) => dele === projeto).map(([trabalho]) => trabalho)
  const troca = (async () => {
    while (emCurso().length) await Promise.allSettled(emCurso())
    return trocar()
  })()
  trocas.set(projeto, troca)
  return troca.finally(() => trocas.delete(projeto))
}
