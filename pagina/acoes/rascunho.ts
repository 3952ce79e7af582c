import { create } from 'zustand'
import { temRascunho, useProjeto } from '@/pagina/estado/projeto'

/** What becomes of a draft that was never saved; "ficar" leaves everything as it is. */
type Decisao = 'ficar' | 'salvo' | 'descartar'

interface Pendente {
  /** Tells whether the draft was saved. */
  salvar: () => Promise<boolean>
  decidir: (decisao: Decisao) => void
}

/** The question about the draft, open until it is answered. */
export const useRascunho = create<{ pendente: Pendente | null }>(() => ({ pendente: null }))

/** Asks before work that was never saved would be lost. Without such work the answer is null. */
export async function decidirRascunho(salvar: Pendente['salvar']): Promise<Decisao | null> {
  if (!temRascunho(useProjeto.getState())) return null
  useRascunho.getState().pendente?.decidir('ficar')
  return new Promise((resolver) => {
    const decidir = (decisao: Decisao) => {
      useRascunho.setState({ pendente: null })
      resolver(decisao)
    }
    useRascunho.setState({ pendente: { salvar, decidir } })
  })
}
