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

/** What the system refuses, as the user can mend it. */
const ERROS_DO_SISTEMA: Record<string, string> = {
  ENOSPC: 'O disco está cheio. Libere espaço e tente de novo.',
  EDQUOT: 'O disco está cheio. Libere espaço e tente de novo.',
  EACCES: 'Sem permissão para usar a pasta da Lumora. Verifique as permissões ou escolha outra pasta.',
  EPERM: 'Sem permissão para usar a pasta da Lumora. Verifique as permissões ou escolha outra pasta.',
  EROFS: 'A pasta da Lumora só permite leitura. Escolha outra pasta de projetos.',
  EBUSY: 'Um arquivo está em uso por outro programa. Feche-o e tente de novo.',
}

/** The runtime's own words for every request that no answer came to. */
const semResposta = (erro: unknown) => erro instanceof TypeError && erro.message === 'fetch failed'

/** The sentence for a full or locked disk and for a service out of reach; undefined for every other error. */
export const erroDoSistema = (erro: unknown): string | undefined =>
  semResposta(erro)
    ? 'A conexão com o serviço falhou. Verifique sua internet.'
    : ERROS_DO_SISTEMA[(erro as NodeJS.ErrnoException | null)?.code ?? '']

/** What an error says, in plain words where the system has refused something. */
export const mensagemDe = (erro: unknown): string =>
  erroDoSistema(erro) ?? (erro instanceof Error ? erro.message : String(erro))
