import { criarPergunta } from '@/pagina/estado/pergunta'
import { temEdicaoPorSalvar, temRascunho, useProjeto } from '@/pagina/estado/projeto'

/** What becomes of a draft that was never saved; "ficar" leaves everything as it is. */
type Decisao = 'ficar' | 'salvo' | 'descartar'

interface Rascunho {
  /** Tells whether the draft was saved. */
  salvar: () => Promise<boolean>
}

export const [perguntarDoRascunho, useRascunho] = criarPergunta<Rascunho, Decisao>('ficar')

/** Asks before work that was never saved would be lost. Without such work the answer is null. */
export const decidirRascunho = async (salvar: Rascunho['salvar']): Promise<Decisao | null> =>
  temRascunho(useProjeto.getState()) ? perguntarDoRascunho({ salvar }) : null

/** A closed window would take with it what was typed and not saved yet; the browser asks before. */
export function segurarRascunho(): void {
  addEventListener('beforeunload', (evento) => {
    const projeto = useProjeto.getState()
    if (temRascunho(projeto) || temEdicaoPorSalvar(projeto)) evento.preventDefault()
  })
}
