import { frasesFaladas } from '@/comum/texto'
import { MISREAD_SEQUENCES } from './misread-sequences'
import { partHeld } from './word-sets'

/** As long as a shot's prompt may be. */
export const MAX_PROMPT_VISUAL_CHARS = 420

const PLAIN_LETTERS = { a: 'áàâãä', e: 'éèêë', i: 'íìîï', o: 'óòôõö', u: 'úùûü', c: 'ç', n: 'ñ' }

const ASCII_OF = new Map([
  ...Object.entries(PLAIN_LETTERS).flatMap(([plain, accented]) =>
    [...accented].flatMap((letter): [string, string][] => [
      [letter, plain],
      [letter.toUpperCase(), plain.toUpperCase()],
    ]),
  ),
  ['–', '-'],
  ['—', '-'],
  ['…', '...'],
  ['\u00A0', ' '],
  ['‘', "'"],
  ['’', "'"],
  ['“', '"'],
  ['”', '"'],
])

const toAscii = (text: string | null | undefined): string =>
  (text ?? '')
    .replace(/[\u0080-\uFFFF]/g, (character) => ASCII_OF.get(character) ?? '')
    .replace(/\s+/g, ' ')
    .trim()

/** At most `max` characters, without a last word that may have been cut. */
function cutAtWord(text: string, max: number): string {
  if (text.length <= max) return text
  return text
    .slice(0, max)
    .replace(/\s\S*$/, '')
    .trim()
}

/** Any text as plain ASCII of bounded length. */
export const sanitizeEnglishPrompt = (text: string | null | undefined, max = 320): string =>
  cutAtWord(toAscii(text), max)

interface Sentence {
  text: string
  length: number
  tokens: Set<string>
  trigrams: Set<string>
}

function readSentence(text: string): Sentence {
  const tokens = text
    .toLowerCase()
    .replace(/[^a-z0-9\s']/g, ' ')
    .split(/\s+/)
    .filter((token) => token.length > 2)
  const trigrams = tokens.slice(2).map((token, i) => `${tokens[i]} ${tokens[i + 1]} ${token}`)
  return { text, length: tokens.length, tokens: new Set(tokens), trigrams: new Set(trigrams) }
}

function saysTheSame(a: Sentence, b: Sentence): boolean {
  const [ours, theirs] = Math.min(a.length, b.length) < 3 ? [a.tokens, b.tokens] : [a.trigrams, b.trigrams]
  return partHeld(ours, theirs) >= 0.55
}

/** A prompt in plain ASCII in which no sentence says again what another has said; of two such, the longer stays. */
export function normalizarPromptVisual(text: string | null | undefined, max = MAX_PROMPT_VISUAL_CHARS): string {
  const kept: Sentence[] = []
  let repeats = false
  const pieces = frasesFaladas(toAscii(text)).flatMap((sentence) => sentence.split(/\s+-\s+(?=[A-Z])/))
  for (const piece of pieces) {
    if (!piece.trim()) continue
    const sentence = readSentence(piece.trim())
    const twin = kept.findIndex((earlier) => saysTheSame(earlier, sentence))
    if (twin < 0) kept.push(sentence)
    else if (sentence.length > (kept[twin]?.length ?? 0)) kept[twin] = sentence
    repeats ||= twin >= 0
  }
  const last = kept.at(-1)
  if (repeats && last && !/[.!?,:;)"']$/.test(last.text)) {
    // Such texts were often cut off inside their last word.
    const end = last.text.lastIndexOf(' ')
    if (end >= last.text.length / 2) last.text = last.text.slice(0, end).trim()
  }
  return cutAtWord(kept.map((sentence) => sentence.text).join(' '), max)
}

export const FUNCTION_WORDS = 'de da do das dos em no na nos nas um uma com por que para como mais mas não nao'.split(
  ' ',
)

/** Whether a prompt is still in Portuguese: two of its small words tell. */
export function hasPortugueseWords(text: string | null | undefined): boolean {
  const padded = ` ${(text ?? '').toLowerCase()} `
  return FUNCTION_WORDS.filter((word) => padded.includes(` ${word} `)).length >= 2
}

/** Repairs a pasted script: letters read in the wrong encoding, typographic and invisible characters, spacing. */
export function sanitizeNarrationText(text: string | null | undefined): string {
  let clean = (text ?? '').normalize('NFC')
  for (const [misread, right] of MISREAD_SEQUENCES) clean = clean.replaceAll(misread, right)
  clean = clean
    .replace(/[‘’]/g, "'")
    .replace(/[“”]/g, '"')
    .replace(/[–—]/g, ' - ')
    .replaceAll('…', '...')
    .replaceAll('\u00A0', ' ')
    .replace(/\u00AD|\u200B|\u200C|\u200D|\uFEFF|\u200E|\u200F/g, '')
    .replace(/\r\n?/g, '\n')
  const lost = clean.split('\uFFFD').length - 1
  if (lost > 0) {
    console.warn(
      `[sanitize] ${lost} caracter(es) corrompido(s) (U+FFFD) detectado(s) e removido(s). Verifique o encoding do roteiro.`,
    )
    clean = clean.replaceAll('\uFFFD', '')
  }
  return clean
    .split('\n')
    .map((line) => line.replace(/[ \t]+/g, ' ').trim())
    .join('\n')
    .trim()
}
