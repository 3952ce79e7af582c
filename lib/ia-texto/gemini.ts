import { CHAVE_RECUSADA } from '@/comum/erro-amigavel'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { acabou, anotarFim, modelosNaVez } from '@/lib/base/sucessores'
import { obterGeminiApiKey } from '@/lib/secrets/config-usuario'
import { estaNoLimite, livresPrimeiro } from './aprendido'
import { lerCampo, nomeDoModelo } from './chat'
import { cloudflareJSON } from './cloudflare'
import { extrairJSONDaResposta } from './extrair-json'
import { FalhaDoServico } from './falha-do-servico'
import { groqJSON } from './groq'
import { openrouterJSON } from './openrouter'
import { pedir } from './pedir'
import { pedirAosOutros, substitutosComChave } from './substitutos'

/** The limit of one call for callers that ask for many things at once. */
export const GEMINI_TIMEOUT_LOTE = 120_000

/** The most output tokens that each model is asked for. */
const LIMITE_POR_MODELO: Record<string, number> = {
  'gemini-2.5-pro': 65_536,
  'gemini-2.5-flash': 65_536,
  'gemini-2.0-flash': 8_192,
  'gemini-2.0-flash-lite': 8_192,
  'gemini-flash-latest': 65_536,
  'gemini-flash-lite-latest': 65_536,
}
const LIMITE_DE_OUTROS = 8_192
/** Thoughts count as output: a model that can't leave them out would spend a short answer's tokens on them. */
const PARA_PENSAR = 8_192

/** Google's own names for its newest models. They are asked once one of the others has been switched off. */
const SUCESSORES = ['gemini-flash-latest', 'gemini-flash-lite-latest']
const PREFERIDO = process.env.GEMINI_MODEL || 'gemini-2.5-pro'
const MODELOS = [...new Set([PREFERIDO, 'gemini-2.5-flash', 'gemini-2.0-flash', 'gemini-2.0-flash-lite'])]

const modelosDeAgora = () => modelosNaVez('GEMINI', MODELOS, SUCESSORES)

/** Requests are counted by the minute; after this pause the count has begun anew. */
const PAUSA_ENTRE_CICLOS_MS = 65_000

/** How an error says that a model is overloaded or at its limit. */
const NO_LIMITE = /429|503/

const DESLIGADO = /^Gemini \[\S+\] respondeu 404/

const nomeDe = (modelo: string) => nomeDoModelo('Gemini', modelo)

export const temChaveGemini = async (): Promise<boolean> => Boolean(await obterGeminiApiKey())

/** The n-th wait, from 1: a second, doubled each time up to eight, and up to 30 % more. */
export function recuoMs(n: number): number {
  const base = Math.min(1_000 * 2 ** (n - 1), 8_000)
  return base * (1 + 0.3 * Math.random())
}

export function pedirAoGemini(modelo: string, chave: string, corpo: object, limiteMs: number) {
  const caminho = `/v1beta/models/${encodeURIComponent(modelo)}:generateContent?key=${encodeURIComponent(chave)}`
  return pedir(enderecoDoServico('GEMINI', caminho), {
    quem: nomeDe(modelo),
    chave,
    cabecalhos: { 'x-goog-api-key': chave }, // newer keys are accepted nowhere else
    corpo,
    limiteMs,
    ateOFim: true,
    mensagemDeTempo: `Timeout de ${limiteMs / 1_000}s atingido para ${modelo} — resposta não chegou a tempo`,
  })
}

export const textoDoGemini = (resposta: string): unknown =>
  lerCampo(resposta, 'candidates', 0, 'content', 'parts', 0, 'text')

interface Pedido {
  prompt: string
  temperatura: number
  maxTokens: number
  limiteMs: number
  ouvinte?: AbortSignal
}

/** What the model wrote, or the status of a model that is overloaded or at its limit. */
async function chamarModelo(modelo: string, pedido: Pedido): Promise<{ texto: unknown; ocupado?: number }> {
  const chave = await obterGeminiApiKey()
  if (!chave) throw new Error('GEMINI_API_KEY ausente')
  const pensa = /2\.5|latest/.test(modelo)
  const pensaSempre = `${modelo} sem pensar`
  const pedirCom = (pensando: boolean) =>
    pedirAoGemini(
      modelo,
      chave,
      {
        contents: [{ parts: [{ text: pedido.prompt }] }],
        generationConfig: {
          responseMimeType: 'application/json',
          temperature: pedido.temperatura,
          maxOutputTokens: Math.min(
            pedido.maxTokens + (pensando ? PARA_PENSAR : 0),
            LIMITE_POR_MODELO[modelo] ?? LIMITE_DE_OUTROS,
          ),
          ...(pensa && !pensando && { thinkingConfig: { thinkingBudget: 0 } }),
        },
      },
      pedido.limiteMs,
    )
  const pensando = pensa && acabou('GEMINI', pensaSempre)
  let resposta = await pedirCom(pensando)
  // Some models cannot be told not to think, and not all of them say that this is what they refuse.
  if (pensa && !pensando && resposta.status === 400 && /thinking|invalid argument/i.test(resposta.texto)) {
    resposta = await pedirCom(true)
    if (resposta.ok) anotarFim('GEMINI', pensaSempre)
  }

  const { ok, status, texto } = resposta
  if (status === 429 || status === 503) return { texto: '', ocupado: status }
  if (!ok) {
    const motivo = `Gemini [${modelo}] respondeu ${status}: ${texto || '(sem corpo)'}`
    throw new FalhaDoServico(motivo, CHAVE_RECUSADA.test(texto) ? 401 : status)
  }
  return { texto: textoDoGemini(texto) }
}

function lerResposta(modelo: string, texto: unknown): unknown {
  if (!texto) throw new Error(`Gemini [${modelo}] retornou resposta vazia`)
  console.log(`[Gemini] usando ${modelo}`)
  try {
    return extrairJSONDaResposta(texto, 'Resposta do Gemini não é JSON válido')
  } catch (erro) {
    console.warn(`[Gemini] JSON inválido (${modelo}), primeiros 300 chars:`, String(texto).slice(0, 300))
    throw erro
  }
}

/** Asks one model after the other; null when none did anything but refuse for its limit. */
async function percorrerModelos(
  pedido: Pedido,
  modelos = modelosDeAgora(),
  esperarEntre = true,
): Promise<{ valor: unknown } | null> {
  let todosNoLimite = true
  let esperas = 0
  let ultimoErro: unknown
  const fila = livresPrimeiro(modelos, nomeDe)
  for (const modelo of fila) {
    pedido.ouvinte?.throwIfAborted()
    const jaSabido = estaNoLimite(nomeDe(modelo))
    try {
      const { texto, ocupado } = await chamarModelo(modelo, pedido)
      if (ocupado) {
        const ms = recuoMs(++esperas)
        if (jaSabido || !esperarEntre) continue
        console.warn(
          `[Gemini] ${modelo} rate-limited (${ocupado}) — backoff exponencial de ${Math.round(ms)}ms antes do próximo modelo`,
        )
        await esperar(ms)
        continue
      }
      todosNoLimite = false
      return { valor: lerResposta(modelo, texto) }
    } catch (erro) {
      ultimoErro = erro
      const mensagem = mensagemDe(erro)
      if (DESLIGADO.test(mensagem)) {
        console.warn(`[Gemini] ${modelo} foi desligado, tentando próximo...`)
        anotarFim('GEMINI', modelo)
        fila.push(...SUCESSORES.filter((sucessor) => !fila.includes(sucessor)))
      } else if (NO_LIMITE.test(mensagem)) {
        await esperar(recuoMs(++esperas))
      } else if (/timeout|network|fetch failed|econnreset|json|vazia/i.test(mensagem)) {
        todosNoLimite = false
        console.warn(`[Gemini] ${modelo} falhou (${mensagem.slice(0, 80)}), tentando próximo...`)
      } else {
        throw erro
      }
    }
  }
  if (todosNoLimite && esperas) return null
  throw ultimoErro
}

async function percorrerMaisUmaVez(pedido: Pedido) {
  console.warn('[Gemini] Todos modelos com rate-limit — aguardando 65s para reset da janela RPM...')
  await esperar(PAUSA_ENTRE_CICLOS_MS)
  return percorrerModelos(pedido)
}

/**
 * The JSON that a text model answers to a prompt. Callers read the errors: three digits after "respondeu" are the
 * status, and "429", "503", "502" or "JSON" let another service try. Once `ouvinte` tells that nobody waits for the
 * answer any more, no further model is asked.
 */
export async function geminiJSON(
  prompt: string,
  temperatura = 0.9,
  maxTokens = 65_536,
  limiteMs = limiteDoServico('GEMINI'),
  ouvinte?: AbortSignal,
): Promise<unknown> {
  const desvio = process.env.LLM_PROVIDER?.toLowerCase()
  if (desvio === 'groq') return groqJSON(prompt, temperatura, maxTokens)
  if (desvio === 'openrouter') return openrouterJSON(prompt, temperatura, maxTokens)
  if (desvio === 'cloudflare') return cloudflareJSON(prompt)

  const pedido = { prompt, temperatura, maxTokens, limiteMs, ouvinte }
  const outros = await substitutosComChave()
  const modelos = modelosDeAgora()
  const jaSabido = modelos.every((modelo) => estaNoLimite(nomeDe(modelo)))
  let falha: unknown = new FalhaDoServico('Gemini rate-limited em ambos os ciclos', 429)
  // Nobody waits for Gemini while another service can answer, nor twice for a limit that outlasted the first wait.
  if (jaSabido && outros.length) return pedirAosOutros(pedido, outros, falha)
  try {
    const primeira = await percorrerModelos(pedido, jaSabido ? modelos.slice(0, 1) : modelos, !outros.length)
    const resposta = primeira ?? (jaSabido || outros.length ? null : await percorrerMaisUmaVez(pedido))
    if (resposta) return resposta.valor
  } catch (erro) {
    if (!NO_LIMITE.test(mensagemDe(erro))) throw erro
    falha = erro
  }
  return pedirAosOutros(pedido, outros, falha)
}
