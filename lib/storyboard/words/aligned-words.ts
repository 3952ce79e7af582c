import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import type { AlinhamentoNarracao, PalavraAlinhada } from '@/comum/narracao'
import type { TimedSpan } from '@/comum/storyboard'
import { arquivoQV } from '@/lib/narracao/qv-audio-pipeline'

/** One word of the narration, in whole milliseconds. */
export interface AlignedWord {
  /** Its place in the alignment, from 0. */
  wordIndex: number
  text: string
  startMs: number
  endMs: number
}

const toAlignedWord = (
  { word, startSec, endSec, startMs, endMs }: PalavraAlinhada,
  wordIndex: number,
): AlignedWord => ({
  wordIndex,
  text: word,
  startMs: startMs ?? Math.round(startSec * 1000),
  endMs: endMs ?? Math.round(endSec * 1000),
})

/** When each word of a project's narration is heard, and how that is known. */
export async function readAlignment(slug: string): Promise<{ words: AlignedWord[]; method: string }> {
  const file = arquivoQV(slug, 'narration_alignment.json')
  if (!existsSync(file)) {
    throw new Error(`narration_alignment.json não encontrado para "${slug}". Execute o pipeline primeiro.`)
  }
  const { words, method }: Partial<AlinhamentoNarracao> = JSON.parse(await readFile(file, 'utf8'))
  if (!Array.isArray(words) || !words.length) {
    throw new Error('Alinhamento não tem timestamps de palavras. Rode o pipeline novamente com Whisper.')
  }
  return { words: words.map(toAlignedWord), method: method ?? 'unknown' }
}

export const alignScriptWordsToAudio = async (slug: string): Promise<AlignedWord[]> => (await readAlignment(slug)).words

/** The words that are half spoken within a span; one exactly on a seam belongs to both sides. */
export const wordsWithin = (words: AlignedWord[], { startMs, endMs }: Pick<TimedSpan, 'startMs' | 'endMs'>) =>
  words.filter((word) => {
    const middle = (word.startMs + word.endMs) / 2
    return middle >= startMs && middle <= endMs
  })
