import { mensagemDe } from '@/lib/base/erro-app'
import { anotarFim, modelosNaVez } from '@/lib/base/sucessores'
import { obterGroqApiKey } from '@/lib/secrets/config-usuario'
import { anotarEspaco, espacoPara, livresPrimeiro } from './aprendido'
import { lerJSONDoChat, nomeDoModelo, pedirAoModelo, type ServicoDeChat } from './chat'
import { FalhaDoServico } from './falha-do-servico'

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
export class GroqRateLimitError extends FalhaDoServico {
  override name = 'GroqRateLimitError'

  constructor(mensagem: string, retryAfterSeconds: number | null) {
    super(mensagem, 429, retryAfterSeconds)
  }
}

export const temChaveGroq = async (): Promise<boolean> => Boolean(await obterGroqApiKey())

/** What most answers need. */
const ESPACO_USUAL = 4_096

/** Free plans count the room for the answer together with the prompt, and say by how much a request exceeds theirs. */
function aprenderEspaco(quem: string, recusa: string, prompt: string, pedido: number): void {
  const [, limite, total] = /Limit (\d+), Requested (\d+)/.exec(recusa) ?? []
  if (limite && total) anotarEspaco(quem, Number(limite), prompt, Number(total) - pedido)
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
  const nomeDe = (modelo: string) => nomeDoModelo(GROQ.nome, modelo)
  const fila = livresPrimeiro(modelosNaVez('GROQ', MODELOS, SUCESSORES), nomeDe)
  for (const modelo of fila) {
    const quem = nomeDe(modelo)
    const passar = (motivo: string) => console.warn(`[Groq] ${modelo} ${motivo}, tentando próximo...`)
    const extras = semPensarMuito(modelo)
    const pedirCom = (espaco: number) =>
      pedirAoModelo(GROQ, modelo, { chave, prompt, temperatura, maxTokens: espaco, extras })
    const limite = Math.min(maxTokens, LIMITE_POR_MODELO[modelo] ?? LIMITE_DE_OUTROS)
    const espaco = Math.min(limite, espacoPara(quem, prompt))
    if (espaco < Math.min(limite, minTokens)) {
      noLimite = true
      passar('sem espaço para a resposta')
      continue
    }
    try {
      let resposta = await pedirCom(espaco)
      if (resposta.status === 413) {
        aprenderEspaco(quem, resposta.texto, prompt, espaco)
        const permitido = espacoPara(quem, prompt)
        if (permitido >= minTokens && permitido < espaco) resposta = await pedirCom(permitido)
      }
      const { status, texto, esperaSeg } = resposta
      if (status === 429) {
        noLimite = true
        espera = esperaSeg ?? espera
        passar('com limite (429)')
      } else if (status === 413) {
        noLimite = true
        passar('com limite (413)')
      } else if (status === 404 || (status === 400 && /decommissioned|not supported/.test(texto))) {
        passar('descontinuado')
        anotarFim('GROQ', modelo)
        fila.push(...SUCESSORES.filter((sucessor) => !fila.includes(sucessor)))
      } else if (!resposta.ok) {
        throw new FalhaDoServico(`Groq respondeu ${status}: ${texto}`, status)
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
