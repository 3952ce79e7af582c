import type { BlocoStoryboard } from '@/comum/storyboard'
import { contemPalavra, frasesFaladas } from '@/comum/texto'
import { type AlignedWord, wordsWithin } from '@/lib/storyboard/words/aligned-words'
import { commaBefore, findPhrase, type PhraseSearch, piecesOrWhole, TURNS } from '@/lib/storyboard/words/phrases'
import type { DensityCategory } from './density-templates'
import { CATEGORY_STEMS, ENTITIES, MAIN_VERBS, MEANINGS } from './density-terms'

/** One idea of a block's text, placed on the words that tell it. */
export interface DensityBeat {
  beatId: string
  sourceText: string
  startWordIndex: number
  endWordIndex: number
  semanticStartMs: number
  semanticEndMs: number
  mainVerb: string
  mandatoryEntities: string[]
  visualMeaning: string
  possibleVisualCategories: DensityCategory[]
}

const SHORTEST_PHRASE = 5
const LONG_PIECE = 120
const [MOST_ENTITIES, MOST_CATEGORIES] = [5, 4]

const DESCRIPTIONS = ['havia', 'tinham', 'eram', 'foram', 'são', 'existe', 'continha', 'incluía']
const BEFORE_AN_IDEA = commaBefore([...TURNS, ...DESCRIPTIONS])

/** A long list of things falls into pairs of its parts. */
function splitLongPiece(piece: string): string[] {
  const parts = piece.length > LONG_PIECE ? piece.split(/,\s+/) : []
  if (parts.length < 3) return [piece]
  const pairs = Array.from({ length: Math.floor(parts.length / 2) }, (_, i) => parts.slice(2 * i, 2 * i + 2))
  if (parts.length % 2) pairs.at(-1)?.push(parts.at(-1) as string)
  return pairs.map((pair) => pair.join(', ')).filter((joined) => joined.length > SHORTEST_PHRASE)
}

const ideasOf = (text: string): string[] =>
  piecesOrWhole(
    frasesFaladas(text).flatMap((sentence) => sentence.split(BEFORE_AN_IDEA).flatMap(splitLongPiece)),
    text,
    SHORTEST_PHRASE,
  )

const SEARCH: PhraseSearch = {
  window: (length) => 3 * length,
  slack: 2,
  matches: (heard, wanted) => heard === wanted || heard.startsWith(wanted.slice(0, 4)),
  suffices: (share) => share >= 0.3,
}

/** What a phrase gives to see. */
function readPhrase(phrase: string) {
  const lower = phrase.toLowerCase()
  const asked = CATEGORY_STEMS.filter(([stems]) => stems.some((stem) => lower.includes(stem)))
  const found = [...new Set(asked.flatMap(([, categories]) => categories))].slice(0, MOST_CATEGORIES)
  const categories: DensityCategory[] = found.length ? found : ['underground_cutaway', 'aerial_landscape']
  const meaning = MEANINGS[categories[0] as DensityCategory]
  return {
    mainVerb: MAIN_VERBS.find((verb) => lower.includes(verb)) ?? 'depicts',
    mandatoryEntities: ENTITIES.flatMap(([words, name]) => (contemPalavra(phrase, words) ? [name] : [])).slice(
      0,
      MOST_ENTITIES,
    ),
    visualMeaning: meaning ? meaning + phrase.slice(0, 60) : `scene depicting: ${phrase.slice(0, 70)}`,
    possibleVisualCategories: categories,
  }
}

/** The ideas of a block, in order. A text of a few letters has none. */
export function extractDensityBeats(block: BlocoStoryboard, words: AlignedWord[]): DensityBeat[] {
  const { blockId, text, startMs, endMs } = block
  const own = wordsWithin(words, block)
  const ideas = ideasOf(text)
  const beats: DensityBeat[] = []
  let cursor = 0
  for (const [k, idea] of ideas.entries()) {
    if (idea.length < SHORTEST_PHRASE) continue
    const found = findPhrase(idea, own, cursor, SEARCH)
    const share = (n: number) => startMs + Math.round(((endMs - startMs) * n) / ideas.length)
    const next = own[cursor]?.wordIndex ?? 0
    cursor += found.length
    beats.push({
      beatId: `${blockId}_gbeat_${String(k + 1).padStart(2, '0')}`,
      sourceText: idea,
      startWordIndex: found[0]?.wordIndex ?? next,
      endWordIndex: found.at(-1)?.wordIndex ?? next,
      semanticStartMs: found[0]?.startMs ?? share(k),
      semanticEndMs: found.at(-1)?.endMs ?? share(k + 1),
      ...readPhrase(idea),
    })
  }
  const last = beats.at(-1)
  if (last) last.semanticEndMs = endMs
  return beats
}
