import { MODELO_EM_QUADROS } from '@/comum/clipes-agnes'
import { esperar } from '@/lib/base/com-limite'
import { CHAVE_IMPOSSIVEL, enderecoSemSegredos, fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'

export const AGNES_MODELOS = {
  texto: 'agnes-2.0-flash',
  imagem: 'agnes-image-2.1-flash',
  video: MODELO_EM_QUADROS,
} as const

/** A failure of Agnes, in words for the user. Without `statusHttp` the service gave no answer that counts. */
export class AgnesApiError extends Error {
  override name = 'AgnesApiError'
  statusHttp: number | null
  detalhesSanitizados?: Record<string, unknown>

  constructor(statusHttp: number | null, mensagem: string, detalhesSanitizados?: Record<string, unknown>) {
    super(mensagem)
    this.statusHttp = statusHttp
    this.detalhesSanitizados = detalhesSanitizados
  }
}

/** The user may have pasted the address of one endpoint. */
const BASE = (process.env.AGNES_API_BASE_URL?.trim() || enderecoDoServico('AGNES', '/v1'))
  .replace(/\/+$/, '')
  .replace(/\/(chat|images|videos)\/[a-z-]+$/, '')

function enderecoDe(caminho: string): string {
  if (/^https?:\/\//i.test(caminho)) return caminho
  return BASE + `/${caminho}`.replace(/^\/+/, '/').replace(/^\/v1(?=\/)/, '')
}

/** What broke the connection, by the system's code. */
const FALHAS: [codigos: RegExp, codigo: string, mensagem: string][] = [
  [/^(ENOTFOUND|EAI_AGAIN)$/, 'DNS', 'Não foi possível localizar o servidor da Agnes (DNS não resolveu).'],
  [/^(ECONNREFUSED|ECONNRESET)$/, 'CONEXAO_RECUSADA', 'A conexão com a Agnes foi recusada pelo servidor.'],
  [
    /^(CERT_.*|UNABLE_TO_VERIFY_LEAF_SIGNATURE|ERR_TLS_CERT_ALTNAME_INVALID)$/,
    'TLS',
    'A conexão HTTPS com a Agnes falhou (certificado inválido).',
  ],
  [/^(ETIMEDOUT|UND_ERR_CONNECT_TIMEOUT)$/, 'TIMEOUT_REDE', 'A conexão com a Agnes expirou (timeout de rede).'],
  [/^ERR_INVALID_CHAR$/, 'CHAVE', CHAVE_IMPOSSIVEL],
]

/** `detalhesSanitizados.codigo` tells a request that never left from one that may have arrived. */
function falhaDeRede(caminho: string, limiteMs: number, erro: unknown): AgnesApiError {
  const causa = (erro as Error).cause as { name?: string; code?: unknown } | undefined
  const doSistema = typeof causa?.code === 'string' ? causa.code : ''
  const [, codigo, mensagem] =
    causa?.name === 'AbortError'
      ? [null, 'TIMEOUT', `Agnes AI não respondeu em ${limiteMs}ms (timeout).`]
      : (FALHAS.find(([codigos]) => codigos.test(doSistema)) ?? [null, 'REDE', 'A conexão HTTPS com a Agnes falhou.'])
  console.warn(`[agnes] falha de rede — endpoint=${enderecoSemSegredos(caminho)} codigo=${codigo}`)
  return new AgnesApiError(null, mensagem, doSistema ? { codigo: doSistema } : undefined)
}

/** The limit covers the wait for the answer, not the reading of its body. */
async function pedirUmaVez(caminho: string, chave: string, limiteMs: number, opcoes: RequestInit): Promise<Response> {
  try {
    const proprios = Object.fromEntries(new Headers(opcoes.headers)) // their names come in small letters
    const headers = { 'content-type': 'application/json', authorization: `Bearer ${chave}`, ...proprios }
    return await fetchComTimeout(enderecoDe(caminho), { ...opcoes, headers }, limiteMs)
  } catch (erro) {
    throw falhaDeRede(caminho, limiteMs, erro)
  }
}

/** Whether a refusal names this reason. It can still be read afterwards. */
const recusouPor = (motivo: RegExp) => async (resposta: Response) =>
  !resposta.ok && motivo.test(await resposta.clone().text())

/** The asked model does not exist, and nothing was ordered. */
export const semModelo = recusouPor(/model_not_found/)

/** The key is good, but its account has no balance. */
export const semSaldo = recusouPor(/insufficient_user_quota/)

/** Nothing was ordered, and for minutes nothing will be; that is quite normal. */
export const filaCheia = recusouPor(/queue_full|queue is full/)

interface Opcoes extends RequestInit {
  timeoutMs?: number
  /** How often a 429 or 5xx answer is asked for again. */
  retries?: number
}

/** The answer to a request, whatever its status; it fails only without a key or without an answer. */
export async function agnesFetch(caminho: string, opcoes: Opcoes = {}): Promise<Response> {
  const { timeoutMs = limiteDoServico('AGNES'), retries = 2, ...pedido } = opcoes
  const chave = await obterAgnesApiKey()
  if (!chave) {
    throw new AgnesApiError(null, 'Agnes AI não está configurada — cadastre a chave em Configurações > APIs.')
  }
  for (let repeticao = 0; ; repeticao++) {
    const resposta = await pedirUmaVez(caminho, chave, timeoutMs, pedido)
    if ((resposta.status < 500 && resposta.status !== 429) || repeticao >= retries) return resposta
    if (await semModelo(resposta)) return resposta
    await resposta.body?.cancel()
    console.warn(
      `[agnes] ${enderecoSemSegredos(caminho)} respondeu ${resposta.status} (tentativa ${repeticao + 1}/${retries + 1}) — retentando...`,
    )
    await esperar(2_000 * (repeticao + 1))
  }
}
