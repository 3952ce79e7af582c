import { ErroApp, mensagemDe } from './erro-app'

/** The name is looked through ahead, once: a service may name an address that would keep a plainer search busy for minutes. */
const SEGREDO = /([?&](?=[^?=&#]*(?:key|token|sig|secret|credential|password))[^?=&#]*=)[^&#]*/gi

/** An address that may be shown: the values of its secret parameters are hidden. */
export const enderecoSemSegredos = (url: string): string => url.replace(SEGREDO, '$1****')

/** How the runtime refuses a header; where it quotes the value, it quotes the key. */
const CABECALHO_RECUSADO = /invalid header value|ByteString/

/** Whether a request never left because of a key that was copied together with something else. */
export const chaveImpossivel = (erro: unknown): boolean => CABECALHO_RECUSADO.test(mensagemDe(erro))

export const CHAVE_IMPOSSIVEL = 'A chave contém caracteres que nenhuma chave tem. Copie-a de novo e salve-a outra vez.'

/** Once an answer has begun, it must be complete within this time: a service may send a byte now and then for ever. */
export const LIMITE_DO_CORPO_MS = 300_000

/** A request that gives up when no answer has begun within the limit, or when its body does not end within its own. */
export async function fetchComTimeout(
  url: string,
  opcoes: RequestInit = {},
  limiteMs = 60_000,
  limiteDoCorpoMs = LIMITE_DO_CORPO_MS,
): Promise<Response> {
  const controle = new AbortController()
  const relogio = setTimeout(() => controle.abort(), limiteMs)
  try {
    const resposta = await fetch(url, { ...opcoes, signal: controle.signal })
    const parou = new Error('Timeout: a resposta começou, mas parou no meio.')
    setTimeout(() => controle.abort(parou), limiteDoCorpoMs).unref()
    return resposta
  } catch (erro) {
    if (chaveImpossivel(erro)) throw new ErroApp(400, CHAVE_IMPOSSIVEL, { cause: { code: 'ERR_INVALID_CHAR' } })
    if (!controle.signal.aborted) throw erro
    throw new Error(`Timeout após ${limiteMs}ms aguardando resposta de ${enderecoSemSegredos(url)}`, { cause: erro })
  } finally {
    clearTimeout(relogio)
  }
}

const ANTES_DO_ENVIO =
  /^(ENOTFOUND|EAI_AGAIN|ECONNREFUSED|ERR_INVALID_CHAR|EHOSTUNREACH|ENETUNREACH|UND_ERR_CONNECT_TIMEOUT|CERT_.*|.*_CERT|.*_CERTIFICATE|UNABLE_TO_VERIFY_LEAF_SIGNATURE|ERR_TLS_CERT_ALTNAME_INVALID)$/

/** Whether a system code tells of a request that never left this computer, so that no service can have charged for it. */
export const codigoSemEnvio = (codigo: unknown): boolean => typeof codigo === 'string' && ANTES_DO_ENVIO.test(codigo)

/** The same of a failed `fetch`. */
export const nuncaFoiEnviado = (erro: unknown): boolean =>
  codigoSemEnvio((erro as { cause?: { code?: unknown } } | null)?.cause?.code)

/** A gateway that lost the service, which may be at work all the same. Every other error is a refusal. */
export const semNoticiaDoServico = (status: number): boolean => [502, 504, 524].includes(status)
