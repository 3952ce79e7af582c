interface Opcoes extends ErrorOptions {
  /** Further fields of the answer, beside `erro`. */
  dados?: Record<string, unknown>
}

/** An error whose message the user may read. */
export class ErroApp extends Error {
  override name = 'ErroApp'
  status: number
  dados: Record<string, unknown>

  constructor(status: number, mensagem: string, { dados = {}, ...opcoes }: Opcoes = {}) {
    super(mensagem, opcoes)
    this.status = status
    this.dados = dados
  }
}

// By name: each route is bundled with its own copy of the class, and errors travel between them.
export const ehErroApp = (erro: unknown): erro is ErroApp => erro instanceof Error && erro.name === 'ErroApp'

export const mensagemDe = (erro: unknown): string => (erro instanceof Error ? erro.message : String(erro))
