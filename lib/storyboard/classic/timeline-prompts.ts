/*
 * Fills in the missing prompts of a timeline batch by batch and returns one result per shot. Ready
 * shots are taken over unchanged; the others go to the text model if the context yields a visual
 * lock, and what the model leaves out or fails to answer is composed locally. Each new prompt goes
 * both into the results and into a map of patches, which the saver writes to the store and then
 * empties. The results therefore start with the ready shots and do not follow the timeline's
 * order.
 */
import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import { comLimite, esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { anotarFalha, anotarResposta, darNovaChance, valeEsperar, valePerguntar } from '@/lib/ia-texto/aprendido'
import { geminiJSON } from '@/lib/ia-texto/gemini'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { timelineLock } from '@/lib/storyboard/director/visual-lock'
import { isPortuguese } from '@/lib/storyboard/prompts/language'
import { sanitizeEnglishPrompt } from '@/lib/storyboard/prompts/prompt-hygiene'
import { createSaver } from '@/lib/storyboard/saver'
import { atualizarShotsTimeline } from '@/lib/storyboard/timeline-store'
import { createComposer, MAX_TIMELINE_PROMPT } from './timeline-fallback'
import { timelinePrompt } from './timeline-prompt-text'

interface PromptResult {
  globalIndex: number
  status: 'ok'
  fluxPrompt: string
  /** Only of shots that were ready before. */
  motionSuggestion?: string
  /** Made without the text model. */
  composed?: true
}

interface Options {
  qualityMode?: boolean
  fastMode?: boolean
  emergencyMode?: boolean
  /** The timeline is that of new scenes, and the project still lives by its old ones. */
  inWork?: boolean
  /** Ends the run at once, also in the middle of a call; what was saved stays. */
  signal?: AbortSignal
}

/**
 * The raw text must be longer than this, the cleaned one at least as long: 20 raw characters are
 * refused, but 20 left after cleaning pass.
 */
const SHORTEST = 20
const LIMIT_MS = 90_000
/**
 * Compared with the failure's message later to tell this timeout from other failures. It spells
 * out the 90 seconds of LIMIT_MS, so change both together.
 */
const SILENCE = 'batch timeout 90s'
const PAUSE_MS = 2000

/**
 * The status alone is not enough: a shot marked ready but without a prompt is written again.
 */
const isReady = ({ status, imagePrompt }: TimelineShot) => status === 'prompt_ready' && Boolean(imagePrompt)

/**
 * fastMode wins over qualityMode here, as it does in the choice of rules, so both together give
 * batches of 12 with plain rules.
 */
function batchSize({ qualityMode, fastMode }: Options): number {
  if (fastMode) return 12
  return qualityMode ? 20 : 10
}

/** The usable prompts of the model's answer, by the shots' numbers. */
async function askModel(prompt: string, maxTokens: number, signal?: AbortSignal): Promise<Map<number, string>> {
  const ask = (listener: AbortSignal) => geminiJSON(prompt, 0.7, maxTokens, LIMIT_MS, listener)
  const answer = await comLimite(ask, LIMIT_MS, SILENCE, signal)
  if (!Array.isArray(answer)) throw new Error('batch: resposta não é array')
  const prompts = new Map<number, string>()
  // An unusable item, even null, is skipped and costs only its own shot. If an id comes twice, the
  // later usable prompt wins; an id outside the batch is never looked up.
  for (const item of answer) {
    if (typeof item?.id !== 'number' || typeof item.prompt !== 'string' || item.prompt.length <= SHORTEST) continue
    const clean = sanitizeEnglishPrompt(item.prompt, MAX_TIMELINE_PROMPT)
    if (clean.length >= SHORTEST && !isPortuguese(clean)) prompts.set(item.id, clean)
  }
  return prompts
}

/**
 * Writes the prompt of every shot of a timeline that has none yet, and stores each batch as soon as it has it: an
 * interrupted run continues with the rest. What the text model leaves out is composed here.
 */
export async function gerarPromptsTimeline(
  timeline: TimelineVisual,
  title: string,
  slug: string,
  onProgress?: (done: number, total: number, message: string) => void,
  context?: DocumentaryContext,
  { qualityMode = true, fastMode = false, emergencyMode = false, inWork, signal }: Options = {},
): Promise<PromptResult[]> {
  const pending = timeline.shots.filter((shot) => !isReady(shot))
  const results = timeline.shots.filter(isReady).map(
    ({ globalIndex, imagePrompt = '', motionPrompt = '' }): PromptResult => ({
      globalIndex,
      status: 'ok',
      fluxPrompt: imagePrompt,
      motionSuggestion: motionPrompt,
    }),
  )
  if (!pending.length) return results

  const report = (done: number, message: string) => onProgress?.(done, pending.length, message)
  const compose = createComposer(timeline, context)
  const patches = new Map<number, Partial<TimelineShot>>()
  // The patches are cleared only after the store has taken them, so a failed write does not lose
  // them.
  const save = createSaver(async () => {
    await atualizarShotsTimeline(slug, patches, inWork)
    patches.clear()
  })
  // Without written, because the model was not asked or failed, all shots of the batch are
  // composed.
  const give = (shots: readonly TimelineShot[], written?: ReadonlyMap<number, string>) => {
    for (const shot of shots) {
      const { globalIndex } = shot
      const answer = written?.get(globalIndex)
      const fluxPrompt = answer ?? compose(shot)
      patches.set(globalIndex, { imagePrompt: fluxPrompt, status: 'prompt_ready' })
      results.push({ globalIndex, status: 'ok', fluxPrompt, ...(!answer && { composed: true }) })
    }
  }

  // Leaves before the lock and the batches, so the text model is not asked at all, even with a
  // context.
  if (emergencyMode) {
    report(0, `⚡ EMERGENCY: preenchendo ${pending.length} shots com fallback local...`)
    give(pending)
    await save(true)
    report(pending.length, `⚡ Emergency concluído: ${pending.length} prompts locais`)
    return results
  }

  const quality = qualityMode && !fastMode
  const size = batchSize({ qualityMode, fastMode })
  const batches = Math.ceil(pending.length / size)
  const ready = () => `Prompts: ${results.length}/${timeline.shots.length} prontos`
  const lock = context && timelineLock(context)
  darNovaChance()
  for (let i = 0; i < batches; i++) {
    const batch = pending.slice(i * size, (i + 1) * size)
    // The last batch may be short: with 45 shots and a size of 20, the third round gives 40 + 5 =
    // 45.
    const done = i * size + batch.length
    const [from, to] = [batch[0], batch.at(-1)].map((shot) => shot?.globalIndex)
    report(i * size, `Lote ${i + 1}/${batches} | shots ${from}–${to} | ${ready()}`)
    let written: Map<number, string> | undefined
    if (lock && valePerguntar()) {
      try {
        written = await askModel(timelinePrompt(title, lock, batch, quality), quality ? 8000 : 6000, signal)
        anotarResposta()
      } catch (failure) {
        // An abort must leave here, before give, or this batch would be filled with composed
        // prompts and count as ready in the next run.
        signal?.throwIfAborted()
        const message = mensagemDe(failure)
        console.warn(`[batch ${i + 1}] falhou: ${message.slice(0, 80)} — usando fallback local`)
        anotarFalha(message, message === SILENCE)
      }
    }
    give(batch, written)
    // True for an answered batch and for the last one, so the run ends with a true whatever the
    // model did.
    await save(written !== undefined || done === pending.length)
    report(done, `Lote ${i + 1}/${batches} concluído | ${ready()} (${Math.round((100 * done) / pending.length)}%)`)
    // No pause follows the last batch, nor any batch when there is no lock and so no call to space
    // out.
    if (done < pending.length && lock && valeEsperar()) await esperar(PAUSE_MS, signal)
  }
  return results
}
