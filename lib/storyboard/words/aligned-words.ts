import { existsSync } from 'node:fs'
import type { TimedSpan } from '@/comum/storyboard'
import { arquivoDoAlinhamento } from '@/lib/narracao/alinhamento'
import { lerAlinhamento } from '@/lib/narracao/ler-alinhamento'

/** One word of the narration, in whole milliseconds. */
export interface AlignedWord {
  /** Its place in the alignment, from 0. */
  wordIndex: number
  text: string
  startMs: number
  endMs: number
}

/** When each word of a project's narration is heard, and how that is known. */
export async function readAlignment(slug: string): Promise<{ words: AlignedWord[]; method: string }> {
  if (!existsSync(arquivoDoAlinhamento(slug))) {
    throw new Error(`narration_alignment.json não encontrado para "${slug}". Execute o pipeline primeiro.`)
  }
  const { words, method = 'unknown' } = await lerAlinhamento(slug)
  if (!words.length) {
    throw new Error('Alinhamento não tem timestamps de palavras. Rode o pipeline novamente com Whisper.')
  }
  return {
    words: words.map(({ word, startMs, endMs }, wordIndex) => ({ wordIndex, text: word, startMs, endMs })),
    method,
  }
}

export const alignScriptWordsToAudio = async (slug: string): Promise<AlignedWord[]> => (await readAlignment(slug)).words

/** The words that are half spoken within a span; one exactly on a seam belongs to both sides. */
export const wordsWithin = (words: AlignedWord[], { startMs, endMs }: Pick<TimedSpan, 'startMs' | 'endMs'>) =>
  words.filter((word) => {
    const middle = (word.startMs + word.endMs) / 2
    return middle >= startMs && middle <= endMs
  })
