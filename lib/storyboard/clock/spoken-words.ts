import type { PalavraAlinhada } from '@/comum/narracao'
import { dividirFrases, semAcentos } from '@/comum/texto'
import { longWords, partHeld } from '@/lib/storyboard/prompts/word-sets'

/** How many words are over at a moment; one that is being spoken counts once half of it is heard. */
function wordsBefore(words: PalavraAlinhada[], seconds: number): number {
  let low = 0
  let high = words.length
  while (low < high) {
    const middle = (low + high) >> 1
    const { startSec, endSec } = words[middle] as PalavraAlinhada
    if ((startSec + endSec) / 2 < seconds) low = middle + 1
    else high = middle
  }
  return low
}

/** The words spoken between two moments. Spans that touch share none. */
export const wordsBetween = (words: PalavraAlinhada[], startSec: number, endSec: number): PalavraAlinhada[] =>
  words.slice(wordsBefore(words, startSec), wordsBefore(words, endSec))

const PHRASE_END = /[.,;:!?…]["')]*$/
const SENTENCE_END = /[.!?…]["')]*$/

/** Whether the full stop before a word ends no sentence. */
function isAbbreviated(words: PalavraAlinhada[], at: number): boolean {
  const around = words.slice(Math.max(0, at - 2), at + 1).map(({ word }) => word)
  return dividirFrases(around.join(' ')).at(-1) !== words[at]?.word
}

/** Moves an edge between two words by one word where that ends a phrase, or back by two where a sentence ends. */
function toPhraseEnd(words: PalavraAlinhada[], edge: number): number {
  const ends = (at: number, mark: RegExp) => {
    const before = words[at - 1]?.word ?? ''
    return mark.test(before) && !(before.endsWith('.') && at < words.length && isAbbreviated(words, at))
  }
  const endsPhrase = (at: number) => at <= 0 || at >= words.length || ends(at, PHRASE_END)
  return [edge, edge - 1, edge + 1].find(endsPhrase) ?? (ends(edge - 2, SENTENCE_END) ? edge - 2 : edge)
}

/** The word with which an excerpt from a moment on begins: none of the phrase before is left over. */
const firstWordAt = (words: PalavraAlinhada[], seconds: number): number =>
  toPhraseEnd(words, wordsBefore(words, seconds))

/** When the words begin to be heard that an excerpt from this moment on begins with. */
export const excerptStart = (words: PalavraAlinhada[], seconds: number): number | undefined =>
  words[firstWordAt(words, seconds)]?.startSec

/** What is said between two moments, without a stray word of the phrase before or after. Excerpts that touch share no word. */
export const excerptBetween = (words: PalavraAlinhada[], startSec: number, endSec: number): string =>
  words
    .slice(firstWordAt(words, startSec), firstWordAt(words, endSec))
    .map(({ word }) => word)
    .join(' ')
    .trim()

/** Whether two excerpts of a narration tell the same. Another voice moves a few words from one shot to the next. */
export const tellsTheSame = (text: string, before: string): boolean =>
  text === before || partHeld(longWords(semAcentos(text)), longWords(semAcentos(before))) >= 0.5
