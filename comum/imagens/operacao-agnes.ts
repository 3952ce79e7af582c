export type StatusOperacaoImagemAgnes = 'aguardando' | 'enviando' | 'processando' | 'verificar' | 'concluida' | 'falhou'

/** What the page sees of one Agnes image on its way. */
export interface ResumoOperacaoImagemAgnes {
  id: string
  chave: string
  status: StatusOperacaoImagemAgnes
  /** The state in a sentence for the user. */
  mensagem: string
  atualizadaEm: string
  tentativaLogica: number
  /** Requests that Agnes got for it. */
  submissoesExternas: number
  imagemDisponivel: boolean
  /** Agnes still holds the result at a known address. */
  urlPreservada: boolean
  recuperada: boolean
  podeVerificar: boolean
  podeNovaTentativa: boolean
  /** Present only with `podeNovaTentativa`. */
  avisoNovaTentativa?: string
}
