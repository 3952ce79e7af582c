import type { BlocoStoryboard } from '@/comum/storyboard'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { anotarFalha, anotarResposta, semChaveUtil, valeEsperar, valePerguntar } from '@/lib/ia-texto/aprendido'
import { type AnsweredBlock, askModel, wasSilent } from './director-answer'
import { applyAnswer, closeBlock } from './director-apply'
import { type Direction, directLocally } from './director-fallback'
import { type BlockToDirect, batchPrompt } from './director-prompt'

/** A run of the director that asks the text model. */
export interface Run extends Direction {
  title: string
  report: (message: string) => void
  /** Why the model's latest answer was of no use. */
  lastError?: string
  signal?: AbortSignal
}

const ATTEMPTS = 3
const WAIT_STEP_MS = 3000

export const pendingShots = (block: BlocoStoryboard) => block.shots.filter(({ status }) => status !== 'done')

/** The pending shots of these blocks get composed prompts. Says how many there were. */
export function directBlocksLocally(direction: Direction, blocks: readonly BlocoStoryboard[], reason: string): number {
  let count = 0
  for (const block of blocks) {
    for (const shot of pendingShots(block)) {
      directLocally(direction, block, shot, reason)
      count++
    }
    closeBlock(block)
  }
  return count
}

const promptFor = ({ title, storyboard, context }: Run, batch: readonly BlockToDirect[]) =>
  batchPrompt(title, storyboard, context, batch)

/** Asks up to so many times; the answer, or null, and the last failure. */
async function ask(run: Run, batch: readonly BlockToDirect[], name: string, attempts: number) {
  const prompt = attempts ? promptFor(run, batch) : ''
  let error = attempts ? undefined : run.lastError
  for (let attempt = 0; attempt < attempts; attempt++) {
    if (attempt > 0) {
      const waitMs = attempt * WAIT_STEP_MS
      run.report(`${name}: aguardando ${waitMs / 1000}s antes da próxima tentativa...`)
      await esperar(waitMs, run.signal)
    }
    try {
      const answer = await askModel(prompt, run.signal)
      anotarResposta()
      return { answer, error }
    } catch (failure) {
      run.signal?.throwIfAborted()
      error = mensagemDe(failure)
      console.warn(`[director] ${name}: ${error.slice(0, 200)}`)
      if (semChaveUtil(error)) break
    }
  }
  if (attempts && error !== undefined) {
    anotarFalha(error, wasSilent(error))
    run.lastError = error
  }
  return { answer: null, error }
}

/** One more call for the shots that an answer left out. */
async function askForMissing(run: Run, batch: readonly BlockToDirect[], answer: AnsweredBlock[], name: string) {
  const answered = new Set(answer.flatMap(({ shots }) => shots.map(({ shotId }) => shotId)))
  const missing = batch
    .map(({ block, shots }) => ({ block, shots: shots.filter(({ shotId }) => !answered.has(shotId)) }))
    .filter(({ shots }) => shots.length)
  if (!missing.length) return
  run.report(`${name}: ${missing.flatMap(({ shots }) => shots).length} shots ausentes — retry parcial`)
  try {
    applyAnswer(run, await askModel(promptFor(run, missing), run.signal))
  } catch (failure) {
    run.signal?.throwIfAborted()
    console.warn(`[director] ${name}: retry parcial falhou — ${mensagemDe(failure).slice(0, 200)}`)
  }
}

/** Every shot of the batch leaves with a prompt. Says whether the text model wrote any of them. */
export async function directBatch(run: Run, batch: readonly BlockToDirect[], name: string): Promise<boolean> {
  const attempts = valeEsperar() ? ATTEMPTS : Number(valePerguntar())
  const { answer, error } = await ask(run, batch, name, attempts)
  const blocks = batch.map(({ block }) => block)
  if (answer && applyAnswer(run, answer) > 0) {
    await askForMissing(run, batch, answer, name)
    directBlocksLocally(run, blocks, 'missing-from-batch-response')
    return true
  }
  const reason = error ?? 'unknown'
  run.report(`${name} → fallback narrativo local após ${attempts} tentativas — motivo: ${reason.slice(0, 100)}`)
  directBlocksLocally(run, blocks, `batch-failure: ${reason.slice(0, 150)}`)
  return false
}
