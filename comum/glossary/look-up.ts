import { lerSeculo } from '@/comum/seculos'
import { dividirFrases, semAcentos, TITULOS } from '@/comum/texto'
import { MADE_THINGS } from './made-things'
import { NATURE } from './nature'
import { PLACES } from './places'
import { TRACES } from './traces'
import { ACTIONS, BEGINNINGS, COMPARISONS, DENIALS, FILLERS, IDIOMS, MATERIALS, QUALITIES, UNAWARE } from './words'

/** A word of a Portuguese line, or a pause between two. */
export interface Word {
  text: string
  /** In small letters without accents. */
  plain: string
  /** The same without the plural, so that a thing's forms meet. */
  root: string
  pause: boolean
  /** Written like a name, and not because a sentence begins. */
  name: boolean
}

export interface Found {
  english: string
  /** How many words it stands for. */
  taken: number
  /** A trace is not the thing itself: "young" belongs to the professor, not to the blackboard that stands for him. */
  kind?: 'thing' | 'trace' | 'place' | 'name'
}

/** Tried on the accented word: "mares" are seas, "marés" are tides, and "país" is one land. */
const PLURALS: readonly [RegExp, string][] = [
  [/ís$/, 'ís'],
  [/[õã]es$/, 'ao'],
  [/([aeouáéóú])is$/, '$1l'],
  [/ns$/, 'm'],
  [/([rzs])es?$/, '$1'],
  [/s$/, ''],
]

const plainOf = (word: string) => semAcentos(word.toLowerCase())

/** An accent at the very end makes another word, and so does a cedilla: "bebe" is no "bebê", "força" no "forca". */
function rootOf(word: string): string {
  const small = word.toLowerCase().replaceAll('ç', 'c´')
  const plural = small.length > 3 && PLURALS.find(([ending]) => ending.test(small))
  const singular = plural ? small.replace(...plural) : small
  return /[áéêíóôú]$/.test(singular) ? `${semAcentos(singular)}´` : semAcentos(singular)
}

const withoutGender = (root: string) => root.replace(/[ao]$/, '')
const rootsOf = (phrase: string) => phrase.split(' ').map(rootOf).join(' ')

const readTable = (table: string, keyOf: (portuguese: string) => string) =>
  new Map(
    table.split(';').map((entry) => {
      const [portuguese = '', english = ''] = entry.split(':')
      return [keyOf(portuguese.trim()), english.trim()]
    }),
  )

const THINGS = [NATURE, MADE_THINGS, TRACES].join(';')
const THING_OF = readTable(THINGS, rootsOf)
/** First words as the tables write them; another form that ends in "s" is a plural. */
const SINGULARS = new Set(THINGS.split(';').map((entry) => plainOf(entry.trim().split(/[ :]/)[0] ?? '')))
const TRACE_NAMES = new Set(readTable(TRACES, rootsOf).values())
const PLACE_OF = readTable(PLACES, rootsOf)
export const PLACE_NAMES = [...new Set(PLACE_OF.values())]
const A_PLACE = new RegExp(`\\b(?:${PLACE_NAMES.join('|')})\\b`)
const QUALITY_OF = readTable(QUALITIES, (word) => withoutGender(rootOf(word)))
const MATERIAL_OF = readTable(MATERIALS, rootOf)
const ACTION_OF = readTable(ACTIONS, semAcentos)
export const listOf = (words: string) => words.trim().split(/\s+/)
const DENIES = new Set(listOf(DENIALS).map(plainOf))
const UNAWARE_OF = new Set(listOf(UNAWARE))
const COMPARES = new Set(listOf(COMPARISONS).map(plainOf))
const IDIOM_OF = new Map(IDIOMS.split(';').map((idiom) => [rootsOf(idiom.trim()), idiom]))
const FILLS = new Set(listOf(FILLERS).map(rootOf))
const BEGINS = new Set(listOf(BEGINNINGS).map(plainOf))

const PIECES = /[\p{L}\p{N}]+(?:[-'][\p{L}\p{N}]+)*|[.,;:!?()"]/gu

const CAPITAL = /^\p{Lu}.{2}/u
const VERB_WITH_PRONOUN = /-(?:se|lhes?|l?[ao]s?|me|nos)$/
const JOINS_NAMES = /^d[aeo]s?$/

const TITLE = new RegExp(String.raw`(?<![\p{L}\p{N}])(?:${TITULOS})\.\s+(?=\p{Lu})`, 'gu')

/** "A Sra. Maria F. Lima" shows Maria Lima, and no full stop is left but those that end a sentence. */
const withoutAbbreviations = (text: string) =>
  dividirFrases(text.replace(TITLE, '').replace(/(?<!\p{L})séc\.(?=\s)/giu, 'século'))
    .map((sentence) => sentence.replace(/(?:(?<!\p{L})\p{Lu})?\.(?=\s)/gu, ''))
    .join(' ')

export function wordsOf(text: string): Word[] {
  let begins = true
  return (withoutAbbreviations(text).match(PIECES) ?? []).map((piece, i, pieces) => {
    const mark = !/[\p{L}\p{N}]/u.test(piece)
    const root = rootOf(piece)
    const plain = plainOf(piece)
    // A sentence may begin with a name, but only one of several parts can be told: "Ferdinand de Lesseps".
    const next = pieces[JOINS_NAMES.test(pieces[i + 1] ?? '') ? i + 2 : i + 1] ?? ''
    const onlyBegins = begins && (BEGINS.has(plain) || !CAPITAL.test(next))
    const name =
      CAPITAL.test(piece) &&
      !VERB_WITH_PRONOUN.test(piece) &&
      !onlyBegins &&
      !FILLS.has(root) &&
      !QUALITY_OF.has(withoutGender(root))
    begins = /[.!?:"]/.test(piece)
    return { text: piece, plain, root, pause: mark || /^(mas|porém)$/i.test(piece), name }
  })
}

/** Whether what follows a word is not there to be seen. */
export function deniesAt(words: readonly Word[], at: number): boolean {
  if (!DENIES.has(words[at]?.plain ?? '')) return false
  return !words.slice(at + 1, at + 4).some(({ plain }) => UNAWARE_OF.has(plain))
}

/** Whether the next thing is not there, but only like what is: "mais altos do que prédios". */
export const comparesAt = (words: readonly Word[], at: number): boolean =>
  COMPARES.has(words[at]?.plain ?? '') || (words[at]?.plain === 'do' && words[at + 1]?.plain === 'que')

export const fills = (word: Word): boolean => FILLS.has(word.root)

/** The longest entry of a table that begins at this word. */
function longestAt(table: ReadonlyMap<string, string>, words: readonly Word[], at: number): Found | null {
  const roots = words.slice(at, at + 4).map(({ root }) => root)
  for (; roots.length; roots.pop()) {
    const english = table.get(roots.join(' '))
    if (english) return { english, taken: roots.length }
  }
  return null
}

/** A name with all its parts: "Vasco da Gama". */
function nameAt(words: readonly Word[], at: number): Found | null {
  let end = at
  while (words[end]?.name || (end > at && words[end + 1]?.name && JOINS_NAMES.test(words[end]?.text ?? ''))) end++
  const parts = words.slice(at, end).map(({ text }) => semAcentos(text))
  return parts.length ? { english: parts.join(' '), taken: parts.length, kind: 'name' } : null
}

/** English that has no plural, or is one already. */
const UNCOUNTED =
  /(?:s|ed|ae|gear|mesh|fish|cattle|sheep|algae|water|ice|snow|equipment|lightning|bacteria|ware|luggage|wreckage|rubble)$| (?:of|in|on|at|under|with|from) /

function pluralOf(english: string): string {
  if (UNCOUNTED.test(english)) return english
  if (/[^aeiou]y$/.test(english)) return english.replace(/y$/, 'ies')
  if (/(lea|wol|shel)f$/.test(english)) return english.replace(/f$/, 'ves')
  return english + (/(x|ch|sh|mosquito|volcano|potato|tomato|buffalo)$/.test(english) ? 'es' : 's')
}

function placeAt(words: readonly Word[], at: number): Found | null {
  const place = longestAt(PLACE_OF, words, at)
  const isNamed = words.slice(at, at + (place?.taken ?? 0)).some(({ text }) => /^\p{Lu}/u.test(text)) // "mercúrio" is a metal
  return place && isNamed ? { ...place, kind: 'place' } : null
}

/** Something to be seen: a known thing or place, or a name as it stands. */
export function thingAt(words: readonly Word[], at: number): Found | null {
  if (words[at]?.root === 'futuro' && thingAt(words, at + 1)) return null // "o futuro rei" is no view of the future
  const known = placeAt(words, at) ?? longestAt(THING_OF, words, at) ?? nameAt(words, at)
  if (!known || known.kind) return known
  const { plain = '' } = words[at] ?? {}
  const isTrace = TRACE_NAMES.has(known.english)
  const english = plain.endsWith('s') && !SINGULARS.has(plain) ? pluralOf(known.english) : known.english
  const end = at + known.taken
  const own = placeAt(words, end) ?? nameAt(words, end) // "a sonda Voyager", "o presidente Wilson"
  return {
    english: own?.english.toLowerCase().includes(english)
      ? own.english
      : [english, own?.english].filter(Boolean).join(isTrace ? ', ' : ' '),
    taken: known.taken + (own?.taken ?? 0),
    kind: isTrace ? 'trace' : 'thing',
  }
}

/** Whether an English line names a known place; "American" names none. */
export const namesPlace = (english: string): boolean => A_PLACE.test(english)

/** How many words stand here that together mean something else than each of them: "três quartos" are no bedrooms. */
export const idiomAt = (words: readonly Word[], at: number): number => longestAt(IDIOM_OF, words, at)?.taken ?? 0

const GOES_ON = /^(?:[ae]m?|ou|[ei]?u|[aei]?ram?|avam?|iam?|[aei]ndo)$/
const IS_OVER = /^[ai]d[ao]s?$/

/** What a verb shows happening to a thing ("sinking"), or what it has left ("sunken"). */
function actionOf({ plain }: Word): { going?: string; over?: string } {
  for (let length = plain.length - 1; length > 1; length--) {
    const [going, over] = ACTION_OF.get(plain.slice(0, length))?.split(', ') ?? []
    if (going && GOES_ON.test(plain.slice(length))) return { going }
    if (over && IS_OVER.test(plain.slice(length))) return { over }
  }
  return {}
}

export const qualityOf = (word: Word): string | undefined =>
  QUALITY_OF.get(withoutGender(word.root)) ?? actionOf(word).over

/** What a thing before these words is made of. */
export const materialAt = (words: readonly Word[], at: number): string | undefined =>
  words[at]?.plain === 'de' ? MATERIAL_OF.get(words[at + 1]?.root ?? '') : undefined

export const happensIn = (word: Word): string | undefined => actionOf(word).going

const isPlural = ({ text, plain }: Word) => /(?<!ê|u)s$/i.test(text) && !SINGULARS.has(plain)
/** Their last letter says nothing of their gender. */
const EITHER_GENDER = /(?:ao|mapa|planeta|cometa|problema|sistema|clima|dia|foto|tribo)s?$/

/** Whether a quality can belong to a thing: "pedras" are not "estreita". */
export function agrees(quality: Word, thing: Word): boolean {
  const genderOf = ({ plain }: Word) => (EITHER_GENDER.test(plain) ? undefined : /([ao])s?$/.exec(plain)?.[1])
  const [ours, theirs] = [genderOf(quality), genderOf(thing)]
  return isPlural(quality) === isPlural(thing) && (!ours || !theirs || ours === theirs)
}

const centuryName = (century: number) => `${century}${{ 1: 'st', 2: 'nd', 3: 'rd', 21: 'st' }[century] ?? 'th'} century`

/** The age that a picture belongs to: "1755", "século XVIII" and "século dezoito" are the 18th century, "1983" the 1980s. */
export function ageAt(words: readonly Word[], at: number): Found | null {
  const { text = '', root } = words[at] ?? {}
  if (/^1[0-8]\d\d$/.test(text)) return { english: centuryName(Math.ceil(Number(text) / 100)), taken: 1 }
  if (/^(19|20)\d\d$/.test(text)) return { english: `${text.slice(0, 3)}0s`, taken: 1 }
  const behind = words.slice(at + 1, at + 4).map((word) => word.text)
  const century = root === 'seculo' ? lerSeculo(behind.join(' ')) : 0
  return century ? { english: centuryName(century), taken: 2 } : null
}
