import type { AlinhamentoNarracao, FraseFalada, PalavraAlinhada } from '@/comum/narracao'
import { contarPalavras } from '@/comum/texto'

/** A passage of earlier scenes that a narration tells again, word for word. */
export interface ToldAgain<Passage> {
  passage: Passage
  /** Its words in the narration, the last one not included. */
  from: number
  to: number
}

/** A sentence; or a passage that earlier scenes have told, which is neither cut nor joined to another. */
export type SpokenPiece = FraseFalada & { asBefore?: boolean }

const bare = (word: string): string => word.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, '')

const asSpoken = (words: string[]): string => ` ${words.map(bare).filter(Boolean).join(' ')} `

/** Finds passages in a narration, wherever they stand by now; each of its words belongs to one of them at most. */
export function findToldAgain<Passage extends { text: string }>(
  { words, sentences }: Pick<AlinhamentoNarracao, 'words'> & { sentences: FraseFalada[] },
  passages: readonly Passage[],
): ToldAgain<Passage>[] {
  // A recogniser of the user's may hear other words than the sentences have.
  if (sentences.reduce((sum, { text }) => sum + contarPalavras(text), 0) !== words.length) return []
  const heard = [...words.keys()].filter((i) => bare(words[i]?.word ?? '')) // a dash is no word
  let narration = asSpoken(words.map(({ word }) => word))
  const wordAt = new Map<number, number>()
  for (let at = 0, word = 0; word < heard.length; at = narration.indexOf(' ', at + 1)) wordAt.set(at, word++)

  const found: ToldAgain<Passage>[] = []
  // The longest first: what a short one says may be part of another.
  for (const passage of passages.toSorted((a, b) => b.text.length - a.text.length)) {
    const spoken = asSpoken(passage.text.split(/\s+/))
    const at = spoken.trim() ? narration.indexOf(spoken) : -1
    if (at < 0) continue
    const end = at + spoken.length - 1
    narration = `${narration.slice(0, at + 1)}${'-'.repeat(end - at - 1)}${narration.slice(end)}`
    const first = wordAt.get(at) as number
    const next = wordAt.get(end) ?? heard.length
    found.push({ passage, from: first && (heard[first] as number), to: heard[next] ?? words.length })
  }
  return found.sort((a, b) => a.from - b.from)
}

/** The sentences of a narration; each passage that is told again is one of them. */
export function piecesOf(
  { words, sentences }: { words: PalavraAlinhada[]; sentences: FraseFalada[] },
  told: readonly ToldAgain<unknown>[],
): SpokenPiece[] {
  if (!told.length) return sentences
  const edges = new Set(told.flatMap(({ from, to }) => [from, to]))
  let spoken = 0
  for (const { text } of sentences) {
    if (!told.some(({ from, to }) => from < spoken && spoken < to)) edges.add(spoken)
    spoken += contarPalavras(text)
  }
  const starts = [...edges].filter((edge) => edge < words.length).sort((a, b) => a - b)
  const passages = new Set(told.map(({ from }) => from))
  return starts.map((from, i) => {
    const own = words.slice(from, starts[i + 1])
    return {
      text: own.map(({ word }) => word).join(' '),
      startSec: own[0]?.startSec ?? 0,
      endSec: own.at(-1)?.endSec ?? 0,
      asBefore: passages.has(from),
    }
  })
}
