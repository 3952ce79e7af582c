import type { AlignedWord } from './aligned-words'

/** Text for comparing words: lower case, without the marks around and between them. */
export const plain = (text: string): string =>
  text
    .toLowerCase()
    .replace(/[.,!?;:"'“”‘’()\-–]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()

/** Commas, with the blanks after them, that stand directly before one of these words. */
export const commaBefore = (words: readonly string[]): RegExp => new RegExp(`,\\s*(?=(?:${words.join('|')})\\s)`, 'iu')

/** Words with which a new thought of the same sentence begins. */
export const TURNS = [
  ...['mas', 'porém', 'quando', 'enquanto', 'então', 'portanto', 'porque', 'pois', 'além', 'depois', 'antes'],
] as const

/** The pieces that say something, or the whole text where that leaves fewer than two. */
export function piecesOrWhole(pieces: string[], text: string, shortest: number): string[] {
  const kept = pieces.map((piece) => piece.trim()).filter((piece) => piece.length > shortest)
  return kept.length < 2 ? [text.trim()] : kept
}

/** How a phrase is looked for among the words that are heard. */
export interface PhraseSearch {
  /** How many of the next words it may begin in, for a phrase of so many words. */
  window: (length: number) => number
  /** How many more words than its own may stand between its first and its last. */
  slack: number
  /** Whether a word that is heard stands for one of the phrase. */
  matches: (heard: string, wanted: string) => boolean
  /** Whether this share of its words is enough to tell its place. */
  suffices: (share: number) => boolean
}

/**
 * The words of a phrase, looked for from a position on: where most of it is heard, else simply the next ones. None only
 * where no words are left, or the phrase has none.
 */
export function findPhrase(phrase: string, words: AlignedWord[], from: number, search: PhraseSearch): AlignedWord[] {
  const wanted = plain(phrase).split(' ').filter(Boolean)
  const window = words.slice(from, from + search.window(wanted.length))
  const heard = window.map(({ text }) => plain(text))
  const reach = wanted.length + search.slack
  const found = heard.map(() => 0)
  for (const word of wanted) {
    let next = Number.POSITIVE_INFINITY
    for (let at = heard.length - 1; at >= 0; at--) {
      if (search.matches(heard[at] as string, word)) next = at
      if (next < at + reach) found[at] = (found[at] ?? 0) + 1
    }
  }
  const best = Math.max(...found)
  const start = search.suffices(best / wanted.length) ? found.indexOf(best) : 0
  return window.slice(start, start + wanted.length)
}
