import type { Episodio } from '@/comum/episodio'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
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

/** Other scenes have come: what was typed stays where a line has stayed, and nowhere else. */
export function levarRevisao(antes: Episodio | null, depois: Episodio | null): void {
  const linhas = [antes, depois].map(
    (episodio) => new Map(tomadasDoEpisodio(episodio ?? { cenas: [] }).map((t) => [t.chave, t.tomada.descricao])),
  )
  const ficou = ([chave]: [string, string]) => linhas[0]?.get(chave) === linhas[1]?.get(chave)
  const textos = Object.fromEntries(Object.entries(useRevisaoStoryboard.getState().textos).filter(ficou))
  useRevisaoStoryboard.setState({ textos, ocupados: {}, copiado: null })
}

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
