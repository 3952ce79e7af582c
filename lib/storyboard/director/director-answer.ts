import { comLimite } from '@/lib/base/com-limite'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import { isPortuguese } from '@/lib/storyboard/prompts/language'
import { MAX_PROMPT_VISUAL_CHARS, sanitizeEnglishPrompt } from '@/lib/storyboard/prompts/prompt-hygiene'

export interface AnsweredShot {
  shotId: string
  prompt: string
  motionHint?: string
  narrativePurpose?: string
  visualTechnique?: string
}

export interface AnsweredBlock {
  blockId: string
  shots: AnsweredShot[]
}

const LIMIT_MS = 110_000
const SILENCE = `Batch timeout após ${LIMIT_MS / 1000}s`

/** Whether a call ended because no answer came in time. */
export const wasSilent = (message: string): boolean => message === SILENCE

/** Prompts up to this length say too little. */
const TOO_SHORT = 20

const isUsable = ({ shotId, prompt }: AnsweredShot) => shotId && prompt.length > TOO_SHORT && !isPortuguese(prompt)

const optional = (text: unknown, max: number): string | undefined =>
  sanitizeEnglishPrompt(String(text ?? ''), max) || undefined

function readShot(shot: Record<string, unknown> | null): AnsweredShot {
  return {
    shotId: String(shot?.shotId ?? ''),
    prompt: sanitizeEnglishPrompt(String(shot?.promptFinalEn || shot?.prompt || ''), MAX_PROMPT_VISUAL_CHARS),
    motionHint: shot?.motionHint ? String(shot.motionHint) : undefined,
    narrativePurpose: optional(shot?.narrativePurpose, 200),
    visualTechnique: optional(shot?.visualTechnique, 300),
  }
}

/** The usable shots of a model's answer; fails when it has another shape. */
function readAnswer(answer: unknown): AnsweredBlock[] {
  if (!Array.isArray(answer)) throw new Error('Resposta não é array')
  return answer.map((item) => {
    const { blockId, shots } = item ?? {}
    if (typeof blockId !== 'string') {
      throw new Error(`blockId ausente em item: ${JSON.stringify(item).slice(0, 60)}`)
    }
    if (!Array.isArray(shots)) throw new Error(`shots ausente em ${blockId}`)
    return { blockId, shots: shots.map(readShot).filter(isUsable) }
  })
}

/** One call of the text model, which an abort ends at once. A late answer is ignored. */
export async function askModel(prompt: string, signal?: AbortSignal): Promise<AnsweredBlock[]> {
  const ask = (listener: AbortSignal) => geminiJSON(prompt, 0.72, 10_000, LIMIT_MS, listener)
  return readAnswer(await comLimite(ask, LIMIT_MS, SILENCE, signal))
}
