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
