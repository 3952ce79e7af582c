import { comLimite } from '@/lib/base/com-limite'
import { CHAVE_IMPOSSIVEL, chaveImpossivel, LIMITE_DO_CORPO_MS } from '@/lib/base/fetch-com-timeout'
import { anotarLimite, esquecerLimite } from './aprendido'

interface Pedido {
  /** How messages name who was asked. */
  quem: string
  chave: string
  cabecalhos?: Record<string, string>
  /** Sent as JSON; without it the request is a GET. */
  corpo?: object
  limiteMs: number
  /** What is said when the limit passes. */
  mensagemDeTempo?: string
  /** The limit covers the reading of the answer too. */
  ateOFim?: boolean
  buscar?: typeof fetch
}

export interface RespostaIA {
  ok: boolean
  status: number
  headers: Headers
  bytes: Buffer
  /** The answer as text, without the key. */
  texto: string
  /** How many seconds a service at its limit asks to wait; null when it does not say. */
  esperaSeg: number | null
}

function lerEspera(headers: Headers): number | null {
  const direta = headers.get('retry-after')?.trim()
  if (direta && Number(direta) >= 0) return Number(direta)
  const renovacoes = ['x-ratelimit-reset-requests', 'x-ratelimit-reset-tokens'].map((nome) => headers.get(nome) ?? '')
  const emSegundos = renovacoes.find((valor) => /^\d+(\.\d+)?s$/.test(valor))
  return emSegundos ? Number.parseFloat(emSegundos) : null
}

/** Some services repeat the key in their errors. */
export const semChave = (texto: string, chave: string) =>
  chave ? texto.replaceAll(chave, '****').replaceAll(encodeURIComponent(chave), '****') : texto

/** The system's word for a broken connection. Error objects of `fetch` may hold the key, so none travels on. */
function motivoDaFalha(erro: unknown, chave: string): string {
  const { cause, message } = erro as Error & { cause?: { code?: string } }
  return cause?.code ?? semChave(message, chave)
}

/** One request to a service, its answer read whole. It fails only when no complete answer came. */
export async function pedir(url: string, pedido: Pedido): Promise<RespostaIA> {
  const { quem, chave, cabecalhos, corpo, limiteMs, ateOFim, buscar = fetch } = pedido
  const controle = new AbortController()
  const relogio = setTimeout(() => controle.abort(), limiteMs)
  try {
    const resposta = await buscar(url, {
      method: corpo ? 'POST' : 'GET',
      headers: corpo ? { 'Content-Type': 'application/json', ...cabecalhos } : cabecalhos,
      body: corpo && JSON.stringify(corpo),
      signal: controle.signal,
    })
    if (!ateOFim) clearTimeout(relogio)
    const ler = () => resposta.arrayBuffer()
    const bytes = Buffer.from(await comLimite(ler, LIMITE_DO_CORPO_MS, 'a resposta parou no meio'))
    const { ok, status, headers } = resposta
    const esperaSeg = lerEspera(headers)
    if (status === 429 || status === 503) anotarLimite(quem, esperaSeg)
    else if (ok) esquecerLimite(quem)
    return { ok, status, headers, bytes, texto: semChave(bytes.toString(), chave), esperaSeg }
  } catch (erro) {
    if (chaveImpossivel(erro)) {
      // No service would accept it, so whoever asked hears what a service says to a wrong key.
      const vazia = { headers: new Headers(), bytes: Buffer.alloc(0), esperaSeg: null }
      return { ok: false, status: 401, texto: CHAVE_IMPOSSIVEL, ...vazia }
    }
    if (controle.signal.aborted) {
      throw new Error(
        pedido.mensagemDeTempo ?? `${quem}: timeout de ${limiteMs / 1000}s sem resposta, conexão abortada`,
      )
    }
    throw new Error(`${quem}: fetch failed (${motivoDaFalha(erro, chave)})`)
  } finally {
    clearTimeout(relogio)
    controle.abort() // frees the connection of an answer that stopped midway
  }
}
