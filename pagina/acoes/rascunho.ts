import { useMonologo } from '@/pagina/estado/monologo'
import { criarPergunta } from '@/pagina/estado/pergunta'
import { temEdicaoPorSalvar, temRascunho, useProjeto } from '@/pagina/estado/projeto'
import { guardarEdicao } from './projeto'
import { useSalvamento } from './salvar'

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

/** Of a page that is gone, browsers deliver no more than 64 KB. */
const MAIOR_AO_FECHAR = 50_000

/**
 * What was typed is stored as the window closes. Where that can't be, the browser asks before: of a draft that was never
 * saved, a monologue's prompts, and a script that was refused or is too long. The long one is stored while it asks.
 */
export function segurarRascunho(): void {
  addEventListener('beforeunload', (evento) => {
    const projeto = useProjeto.getState()
    const edicao = temEdicaoPorSalvar(projeto)
    const longa = edicao && projeto.roteiroSalvo.length + projeto.roteiro.length > MAIOR_AO_FECHAR
    if (longa) guardarEdicao()
    const recusada = edicao && useSalvamento.getState().falhou
    if (temRascunho(projeto) || longa || recusada || useMonologo.getState().promptsMudados) evento.preventDefault()
  })
}
