import type { Episodio, Tomada } from '@/comum/episodio'
import { chaveImagem, tomadasDoEpisodio } from '@/comum/imagens/chave'
import { lojaDoProjeto } from './projeto-aberto'

/** Prompts under review, by the keys of their pictures. */
interface RevisaoStoryboard {
  /** Typed and not saved yet. */
  textos: Record<string, string>
  ocupados: Record<string, 'salvando' | 'regenerando'>
  /** The one that was just copied. */
  copiado: string | null
}

export const useRevisaoStoryboard = lojaDoProjeto<RevisaoStoryboard>(() => ({
  textos: {},
  ocupados: {},
  copiado: null,
}))

export const limparRevisao = () => useRevisaoStoryboard.setState(useRevisaoStoryboard.getInitialState(), true)

const anotar = <C extends 'textos' | 'ocupados'>(campo: C, chave: string, valor?: RevisaoStoryboard[C][string]) =>
  useRevisaoStoryboard.setState((estado) => {
    const { [chave]: _, ...outros } = estado[campo]
    return { [campo]: valor === undefined ? outros : { ...outros, [chave]: valor } }
  })

export const digitarPrompt = (chave: string, texto?: string) => anotar('textos', chave, texto)

export const ocuparPrompt = (chave: string, com?: 'salvando' | 'regenerando') => anotar('ocupados', chave, com)

const COPIADO_MS = 1500

/** Says for a moment which prompt the clipboard holds. */
export function marcarCopiado(chave: string): void {
  useRevisaoStoryboard.setState({ copiado: chave })
  setTimeout(() => {
    if (useRevisaoStoryboard.getState().copiado === chave) useRevisaoStoryboard.setState({ copiado: null })
  }, COPIADO_MS)
}

/** The shot with a prompt of the user's; the first one that it had is kept. */
export const comPrompt = (tomada: Tomada, prompt: string): Tomada => ({
  ...tomada,
  prompt,
  promptOriginal: tomada.promptOriginal ?? tomada.prompt,
  promptEditadoManualmente: true,
})

/** Changes each shot by its picture's key. */
export const mudarTomadas = (episodio: Episodio, fn: (tomada: Tomada, chave: string) => Tomada): Episodio => ({
  ...episodio,
  cenas: episodio.cenas.map((cena) => ({
    ...cena,
    tomadas: cena.tomadas.map((tomada, indice) => fn(tomada, chaveImagem(cena.numero, indice))),
  })),
})

/** Scenes that were gone through again, with the user's own prompts where the one that each replaced has come back. */
export function comEdicoes(episodio: Episodio, antes: Episodio): Episodio {
  const antigas = new Map(tomadasDoEpisodio(antes).map(({ chave, tomada }) => [chave, tomada]))
  return mudarTomadas(episodio, (tomada, chave) => {
    const antiga = antigas.get(chave)
    const volta = antiga?.promptEditadoManualmente && antiga.promptOriginal === tomada.prompt
    return volta ? comPrompt(tomada, antiga.prompt) : tomada
  })
}
