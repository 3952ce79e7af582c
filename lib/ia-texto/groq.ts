import { mensagemDe } from '@/lib/base/erro-app'
import { obterGroqApiKey } from '@/lib/secrets/config-usuario'
import { lerJSONDoChat, pedirAoModelo, type ServicoDeChat } from './chat'

const GROQ: ServicoDeChat = { nome: 'Groq', servico: 'GROQ', caminho: '/openai/v1/chat/completions' }

/** The most output tokens that each model is asked for. */
const LIMITE_POR_MODELO: Record<string, number> = {
  'llama-3.3-70b-versatile': 16_000,
  'llama-3.1-8b-instant': 8_192,
}
const LIMITE_DE_OUTROS = 32_768
const MODELOS = process.env.GROQ_MODEL ? [process.env.GROQ_MODEL] : Object.keys(LIMITE_POR_MODELO)

/** Asked once one of the others has been switched off; never in place of the user's own choice. */
const SUCESSORES = process.env.GROQ_MODEL ? [] : ['openai/gpt-oss-120b', 'openai/gpt-oss-20b']

const TODOS_NO_LIMITE = 'Groq: todos os modelos atingiram o limite de rate'

/** Every model is at its limit; `retryAfterSeconds` says for how long, when the service told. */
export class GroqRateLimitError extends Error {
  override name = 'GroqRateLimitError'
  retryAfterSeconds: number | null

  constructor(mensagem: string, retryAfterSeconds: number | null) {
    super(mensagem)
    this.retryAfterSeconds = retryAfterSeconds
  }
}

export const temChaveGroq = async (): Promise<boolean> => Boolean(await obterGroqApiKey())

function lerEspera(headers: Headers): number | null {
  const direta = headers.get('retry-after')?.trim()
  if (direta && Number(direta) >= 0) return Number(direta)
  const renovacoes = ['x-ratelimit-reset-requests', 'x-ratelimit-reset-tokens'].map((nome) => headers.get(nome) ?? '')
  const emSegundos = renovacoes.find((valor) => /^\d+(\.\d+)?s$/.test(valor))
  return emSegundos ? Number.parseFloat(emSegundos) : null
}

/** What most answers need. */
const ESPACO_USUAL = 4_096

/** The room for its answer that a refused request may have: free plans count it together with the prompt. */
function espacoPermitido(recusa: string, pedido: number): number {
  const [, limite, total] = /Limit (\d+), Requested (\d+)/.exec(recusa) ?? []
  return pedido - (Number(total) - Number(limite)) - 1
}

/** These models think at length unless they are told not to, and their thoughts take up the answer's room. */
const semPensarMuito = (modelo: string) =>
  modelo.startsWith('openai/gpt-oss') ? { reasoning_effort: 'low' } : undefined

/** Some models think aloud before they answer. */
const semRaciocinio = (texto: unknown) =>
  typeof texto === 'string' ? texto.replace(/<think>[\s\S]*?<\/think>/gi, '').trim() : texto

/** `minTokens` is the room without which the answer would break off. */
export async function groqJSON(
  prompt: string,
  temperatura = 0.9,
  maxTokens = 8_192,
  minTokens = ESPACO_USUAL,
): Promise<unknown> {
  const chave = await obterGroqApiKey()
  if (!chave) throw new Error('Groq não está configurado (GROQ_API_KEY ausente).')

  let noLimite = false
  let espera: number | null = null
  let ultimoErro: unknown
  const fila = [...MODELOS]
  for (const modelo of fila) {
    const passar = (motivo: string) => console.warn(`[Groq] ${modelo} ${motivo}, tentando próximo...`)
    const extras = semPensarMuito(modelo)
    const pedirCom = (espaco: number) =>
      pedirAoModelo(GROQ, modelo, { chave, prompt, temperatura, maxTokens: espaco, extras })
    const limite = Math.min(maxTokens, LIMITE_POR_MODELO[modelo] ?? LIMITE_DE_OUTROS)
    try {
      let resposta = await pedirCom(limite)
      const permitido = resposta.status === 413 ? espacoPermitido(resposta.texto, limite) : 0
      if (permitido >= minTokens) resposta = await pedirCom(permitido)
      const { status, texto, headers } = resposta
      if (status === 429) {
        noLimite = true
        espera = lerEspera(headers) ?? espera
        passar('com limite (429)')
      } else if (status === 413) {
        noLimite = true
        passar('com limite (413)')
      } else if (status === 404 || (status === 400 && /decommissioned|not supported/.test(texto))) {
        passar('descontinuado')
        fila.push(...SUCESSORES.filter((sucessor) => !fila.includes(sucessor)))
      } else if (!resposta.ok) {
        throw new Error(`Groq respondeu ${status}: ${texto}`)
      } else {
        return lerJSONDoChat('Groq', modelo, resposta, semRaciocinio)
      }
    } catch (erro) {
      if (!mensagemDe(erro).includes('429')) throw erro
      ultimoErro = erro
    }
  }
  if (noLimite) throw new GroqRateLimitError(TODOS_NO_LIMITE, espera)
  throw ultimoErro ?? new Error(TODOS_NO_LIMITE)
}
