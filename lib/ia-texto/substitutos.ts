import { mensagemDe } from '@/lib/base/erro-app'
import { cloudflareJSON, temChaveCloudflare } from './cloudflare'
import { groqJSON, temChaveGroq } from './groq'
import { openrouterJSON, temChaveOpenRouter } from './openrouter'

interface Pedido {
  prompt: string
  temperatura: number
  maxTokens: number
  ouvinte?: AbortSignal
}

type Substituto = [nome: string, temChave: () => boolean | Promise<boolean>, pedir: (p: Pedido) => Promise<unknown>]

/** Who takes over where Gemini is at its limit. */
const SUBSTITUTOS: Substituto[] = [
  ['Groq', temChaveGroq, ({ prompt, temperatura, maxTokens }) => groqJSON(prompt, temperatura, maxTokens)],
  [
    'OpenRouter',
    temChaveOpenRouter,
    ({ prompt, temperatura, maxTokens }) => openrouterJSON(prompt, temperatura, maxTokens),
  ],
  ['Cloudflare AI', temChaveCloudflare, ({ prompt }) => cloudflareJSON(prompt)],
]

export async function substitutosComChave(): Promise<Substituto[]> {
  const comChave = await Promise.all(SUBSTITUTOS.map(([, temChave]) => temChave()))
  return SUBSTITUTOS.filter((_, i) => comChave[i])
}

/** The first answer of the others; without one, the reason why they were asked is told. */
export async function pedirAosOutros(pedido: Pedido, outros: Substituto[], erroDoGemini: unknown): Promise<unknown> {
  for (const [nome, , pedir] of outros) {
    pedido.ouvinte?.throwIfAborted()
    console.warn(`[Gemini] Usando ${nome} como fallback...`)
    try {
      return await pedir(pedido)
    } catch (erro) {
      console.warn(`[${nome}] falhou:`, mensagemDe(erro))
    }
  }
  throw erroDoGemini
}
