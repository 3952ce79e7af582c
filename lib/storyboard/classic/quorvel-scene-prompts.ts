import { comoNumero, comoRegistro, comoTexto } from '@/comum/registro'
import { comLimite, esperar } from '@/lib/base/com-limite'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import type { CenaPlanejada } from '@/lib/storyboard/context/visual-plan'
import { textOr } from '@/lib/storyboard/model-answer'
import type { CenaPlanoGeracao, ResultadoCenaGeracao } from './checkpoint'
import { buildDynamicNegativePrompt, createContextualFallback, repairVisualPrompt } from './prompt-repair'
import { validatePromptUniversal } from './prompt-validation'
import { QV_NEGATIVE } from './quorvel-padroes'
import { PROMPT_ENDING } from './repair-request'
import { idDaCena, imagensDaCena, pedidoDaCena, propositoDaImagem } from './scene-request'

export type PromptsDaCena = Omit<ResultadoCenaGeracao, 'savedAt'>

interface PedidoDeCena {
  titulo: string
  cena: CenaPlanoGeracao
  contexto?: DocumentaryContext
  planejada?: CenaPlanejada
  /** Heeded between the attempts: an answer that is under way still counts. */
  sinal?: AbortSignal
  modelo?: typeof geminiJSON
}

const TENTATIVAS = 3
const ESPERAS_MS = [2000, 5000]
const LIMITE_MS = 75_000

/** What may go better the next time; any other failure would only repeat itself. */
const PASSAGEIRA =
  /timeout|fetch failed|network|econnreset|aborted|429|500|502|503|504|json|vazia|truncad|images|inválid|parse/i

const MENOR_PROMPT = 20
const COMECO = 40

type Escritos = Pick<PromptsDaCena, 'motion_suggestion' | 'negative_prompt'> & {
  prompts: string[]
  duracoes: number[]
}

/** The prompts of the model's answer, in their order; one that is missing, too short or only narrates is empty. */
function lerResposta(resposta: unknown, cena: CenaPlanoGeracao): Escritos {
  const { images } = comoRegistro(resposta)
  const sceneId = idDaCena(cena.numero)
  if (!Array.isArray(images) || !images.length) throw new Error(`JSON sem campo 'images' para ${sceneId}`)
  const comeco = (texto: string) => texto.slice(0, COMECO).toLowerCase()
  const imagens = Array.from({ length: imagensDaCena(cena) }, (_, k) =>
    comoRegistro(images[k] ?? images.find((imagem) => comoRegistro(imagem).imageNumber === k + 1)),
  )
  const prompts = imagens.map(({ fluxPrompt }) => {
    const prompt = comoTexto(fluxPrompt).trim()
    return prompt.length < MENOR_PROMPT || comeco(prompt) === comeco(cena.narracao) ? '' : prompt
  })
  if (!prompts.some(Boolean)) throw new Error(`Todos os prompts inválidos ou vazios para ${sceneId}`)
  return {
    prompts,
    duracoes: imagens.map(({ durationSec }) => Math.max(0, comoNumero(Number(durationSec)) ?? 0)),
    motion_suggestion: textOr(imagens[0]?.motionSuggestion, 'slow push-in'),
    negative_prompt: textOr(imagens[0]?.negativePrompt, QV_NEGATIVE),
  }
}

/** A prompt for the image that the model left out. */
function completar({ cena, contexto, planejada }: PedidoDeCena, k: number): string {
  if (contexto) return createContextualFallback(contexto, planejada, cena.narracao, k)
  return `${propositoDaImagem(k).descricao}, documentary photography depicting the scene's subject, distinct from other shots in this scene, ${PROMPT_ENDING}`
}

/** Has a prompt that does not belong to this documentary written anew, and replaces it when that does not help. */
async function revisar(
  prompt: string,
  k: number,
  contexto: DocumentaryContext,
  { cena: { narracao }, planejada }: PedidoDeCena,
): Promise<string> {
  const validar = (texto: string) => validatePromptUniversal(texto, contexto, planejada, narracao)
  const primeira = validar(prompt)
  let atual = prompt
  for (let reparos = 0; !validar(atual).approved; reparos++) {
    if (reparos === 2) {
      const motivo = primeira.problems[0] ?? 'out-of-context elements'
      console.warn(`[DocCtx] Prompt ${k + 1} replaced by contextual fallback: ${motivo}`)
      return createContextualFallback(contexto, planejada, narracao, k)
    }
    const { nome } = propositoDaImagem(k)
    atual = await repairVisualPrompt(atual, contexto, planejada, narracao, primeira, nome, k)
  }
  return atual
}

async function revisarPromptsComContexto(prompts: string[], contexto: DocumentaryContext, pedido: PedidoDeCena) {
  const revistos: string[] = []
  for (const [k, prompt] of prompts.entries()) revistos.push(await revisar(prompt, k, contexto, pedido))
  return revistos
}

async function escrever(pedido: PedidoDeCena): Promise<Escritos> {
  const { titulo, cena, contexto, planejada, modelo = geminiJSON } = pedido
  const maxTokens = Math.min(Math.max(imagensDaCena(cena) * 500, 2048), 8192)
  const chamar = (ouvinte: AbortSignal) =>
    modelo(pedidoDaCena(titulo, cena, contexto, planejada), 0.7, maxTokens, LIMITE_MS, ouvinte)
  const escritos = lerResposta(await comLimite(chamar, LIMITE_MS, 'REQUEST_TIMEOUT'), cena)
  const prompts = escritos.prompts.map((prompt, k) => prompt || completar(pedido, k))
  if (!contexto) return { ...escritos, prompts }
  return {
    ...escritos,
    prompts: await revisarPromptsComContexto(prompts, contexto, pedido),
    negative_prompt: buildDynamicNegativePrompt(contexto, QV_NEGATIVE),
  }
}

const comPrompts = (
  status: PromptsDaCena['status'],
  tentativas: number,
  { prompts, duracoes, ...resto }: Escritos,
): PromptsDaCena => {
  const [imagem_a = '', imagem_b = '', imagem_c = ''] = prompts
  return { status, tentativas, imagens: prompts, duracoes_shots: duracoes, imagem_a, imagem_b, imagem_c, ...resto }
}

/** A scene that got no prompts. */
function cenaSemPrompts(
  cena: CenaPlanoGeracao,
  status: 'prompt_error' | 'prompt_cancelled',
  tentativas: number,
  erro: string,
): PromptsDaCena {
  const nada = <T>(valor: T): T[] => Array(imagensDaCena(cena)).fill(valor)
  const vazios = { prompts: nada(''), duracoes: nada(0), motion_suggestion: '', negative_prompt: '' }
  return { ...comPrompts(status, tentativas, vazios), erro: erro.slice(0, 200) }
}

export const cenaCancelada = (cena: CenaPlanoGeracao, tentativas = 0): PromptsDaCena =>
  cenaSemPrompts(cena, 'prompt_cancelled', tentativas, 'Cancelado')

/** Has the text model write all image prompts of one scene. Never fails: what went wrong stands in the result. */
export async function gerarPromptsCena(pedido: PedidoDeCena): Promise<PromptsDaCena> {
  const { cena, sinal } = pedido
  for (let tentativas = 1; ; tentativas++) {
    try {
      return comPrompts('prompt_completed', tentativas, await escrever(pedido))
    } catch (falha) {
      const erro = falha instanceof Error ? falha.message : String(falha)
      if (sinal?.aborted) return cenaCancelada(cena, tentativas)
      if (tentativas === TENTATIVAS || !PASSAGEIRA.test(erro)) {
        return cenaSemPrompts(cena, 'prompt_error', tentativas, erro || 'Todas as tentativas falharam')
      }
      await esperar(ESPERAS_MS[tentativas - 1] ?? 0, sinal).catch(() => {})
      if (sinal?.aborted) return cenaCancelada(cena, tentativas)
    }
  }
}
