import { existsSync } from 'node:fs'
import { frasesDitas } from '@/comum/frases.mjs'
import type { AlinhamentoNarracao, FraseFalada, TemposPalavras } from '@/comum/narracao'
import { computeWallClockForSentences } from '@/lib/narracao/alinhamento'
import { lerAlinhamento, type TempoFalado } from '@/lib/narracao/ler-alinhamento'
import { faltaDosTempos, obterWordTimings } from '@/lib/narracao/word-timings'
import { retimeBlock } from '@/lib/storyboard/clock/timed-span'
import { requireStoryboard, storyboardFile } from '@/lib/storyboard/record'
import { storeWithScenes } from './renumber-project'

type Anchor = [estimatedMs: number, heardMs: number]

/** Tells when the sound has what an estimate had put at a moment: each word takes along what lay on it. */
function toHeardTime(estimated: TempoFalado[], heard: TemposPalavras['words'], totalMs: number) {
  const anchors: Anchor[] = [
    [0, 0],
    ...estimated.map(({ startMs }, i): Anchor => [startMs, heard[i]?.startMs ?? startMs]),
    [totalMs, totalMs],
  ]
  return (ms: number): number => {
    const reached = anchors.findIndex(([at], i) => i > 0 && at >= ms)
    // What lies past the narration's end goes by its last word.
    const [[from, heardFrom], [to, heardTo]] = anchors.slice(reached - 1).slice(0, 2) as [Anchor, Anchor]
    return Math.round(heardFrom + ((ms - from) / (to - from || 1)) * (heardTo - heardFrom))
  }
}

function alignmentOf(words: TemposPalavras['words'], totalMs: number): AlinhamentoNarracao {
  const inSeconds = words.map((word) => ({ ...word, startSec: word.startMs / 1000, endSec: word.endMs / 1000 }))
  const sentences: FraseFalada[] = frasesDitas(inSeconds).map(({ text, faladas }) => ({
    text,
    startSec: faladas[0]?.startSec ?? 0,
    endSec: faladas.at(-1)?.endSec ?? 0,
    wordCount: faladas.length,
  }))
  computeWallClockForSentences(sentences, totalMs)
  return { words: inSeconds, sentences, totalDurationSec: totalMs / 1000, totalDurationMs: totalMs, method: 'whisper' }
}

/** Whether a project's scenes were timed by an estimate, and its sound may tell more. */
export const areTimesEstimated = async (slug: string): Promise<boolean> =>
  existsSync(storyboardFile(slug)) &&
  (await lerAlinhamento(slug)).method === 'proportional' &&
  (await faltaDosTempos(slug)) === null

/**
 * Where the times of a narration's words were only estimated when its scenes were made, pictures and subtitles lie off
 * them. Once they can be heard, everything goes to the words that it lay on. Tells whether it did.
 */
export async function moveToHeardWords(slug: string): Promise<boolean> {
  if (!(await areTimesEstimated(slug))) return false
  const { words, totalDurationMs } = await lerAlinhamento(slug)
  const heard = await obterWordTimings(slug)
  if (!heard.disponivel || heard.words.length !== words.length) return false
  const toHeard = toHeardTime(words, heard.words, totalDurationMs)
  const storyboard = await requireStoryboard(slug)
  for (const block of storyboard.blocks) {
    for (const shot of block.shots) shot.endMs = toHeard(shot.endMs)
    retimeBlock(block, toHeard(block.startMs), toHeard(block.endMs))
  }
  await storeWithScenes(slug, storyboard, { alignment: alignmentOf(heard.words, totalDurationMs), toHeard })
  return !(await areTimesEstimated(slug)) // scenes that are not those of the storyboard stay
}
