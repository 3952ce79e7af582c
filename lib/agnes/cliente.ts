import type { ResultadoTeste } from '@/comum/chaves'
import { comLimite, esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { CHAVE_IMPOSSIVEL, enderecoSemSegredos, fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { obterAgnesApiKey } from '@/lib/secrets/config-usuario'

export const AGNES_MODELOS = {
  texto: 'agnes-2.0-flash',
  imagem: 'agnes-image-2.1-flash',
  video: 'agnes-video-v2.0',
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
    await resposta.body?.cancel()
    console.warn(
      `[agnes] ${enderecoSemSegredos(caminho)} respondeu ${resposta.status} (tentativa ${repeticao + 1}/${retries + 1}) — retentando...`,
    )
    await esperar(2_000 * (repeticao + 1))
  }
}

const LIMITE_DO_TESTE_MS = 25_000

const TESTE = {
  model: AGNES_MODELOS.texto,
  messages: [{ role: 'user', content: 'Reply only with OK.' }],
  temperature: 0,
  max_tokens: 8,
  stream: false,
}

const MENSAGEM_POR_STATUS: Record<number, string> = {
  401: 'A chave foi recusada pela Agnes.',
  403: 'A chave foi recusada pela Agnes.',
  404: 'Endpoint Agnes não encontrado; verifique a integração.',
  429: 'A chave é válida, mas o limite foi atingido.',
}

const falha = (mensagem: string): ResultadoTeste => ({ status: 'falha', mensagem })

async function julgarTeste(resposta: Response): Promise<ResultadoTeste> {
  const { ok, status } = resposta
  if (status >= 500) return falha(`A Agnes respondeu com um erro no próprio servidor dela (HTTP ${status}).`)
  if (!ok) return falha(MENSAGEM_POR_STATUS[status] ?? `Agnes AI respondeu ${status}.`)
  const corpo = await comLimite(resposta.json(), LIMITE_DO_TESTE_MS, 'sem corpo').catch(() => null)
  return typeof corpo?.choices?.[0]?.message?.content === 'string'
    ? { status: 'ok', mensagem: 'Conexão com Agnes bem-sucedida.' }
    : falha('A Agnes respondeu, mas em um formato inesperado (sem choices[0].message.content).')
}

/** Tries the user's key at no cost. A failure of the service itself gets a second try. */
export async function agnesTestarConexao(): Promise<ResultadoTeste> {
  try {
    const chave = await obterAgnesApiKey()
    if (!chave) return falha('Nenhuma chave Agnes AI configurada.')
    for (let tentativa = 1; ; tentativa++) {
      const inicio = Date.now()
      const relatar = (status: number | string) =>
        console.log(`[agnes] teste — endpoint=/chat/completions metodo=POST status=${status} ms=${Date.now() - inicio}`)
      try {
        const opcoes = { method: 'POST', body: JSON.stringify(TESTE) }
        const resposta = await pedirUmaVez('/chat/completions', chave, LIMITE_DO_TESTE_MS, opcoes)
        relatar(resposta.status)
        if (resposta.status < 500 || tentativa === 2) return await julgarTeste(resposta)
      } catch (erro) {
        relatar('sem resposta')
        if (tentativa === 2) throw erro
      }
    }
  } catch (erro) {
    return falha(erro instanceof AgnesApiError ? erro.message : `Falha ao testar Agnes AI: ${mensagemDe(erro)}`)
  }
}
