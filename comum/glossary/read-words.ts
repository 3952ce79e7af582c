import { dividirFrases, semAcentos, TITULOS } from '@/comum/texto'
import { FIELDS, FIGURATIVE, type Field } from './fields'
import { MADE_THINGS } from './made-things'
import { NATURE } from './nature'
import { SENSES, SENSES_OF_TRACES } from './senses'
import { TRACES } from './traces'
import { BEGINNINGS, FILLERS, MATERIALS, OFFICES, QUALITIES } from './words'

/** A word of a Portuguese text, or a pause between two. */
export interface Word {
  text: string
  /** In small letters without accents. */
  plain: string
  /** The same without the plural, so that a thing's forms meet. */
  root: string
  pause: boolean
  /** Written like a name, and not because a sentence begins. */
  name: boolean
  /** Part of a name that elsewhere has several: "Foreman" is George Foreman. */
  person?: boolean
  /** What it shows here, of all that it can mean; empty for nothing. */
  sense?: string
  /** It may as well mean something that is not to be seen. */
  doubtful: boolean
  /** In which line of the text it stands, and in which sentence. */
  line: number
  sentence: number
}

export const plainOf = (word: string) => semAcentos(word.toLowerCase())
export const listOf = (words: string) => words.trim().split(/\s+/)

export const readTable = (table: string, keyOf: (portuguese: string) => string) =>
  new Map(
    table.split(';').map((entry) => {
      const [portuguese = '', english = ''] = entry.replace(/\s+/g, ' ').split(':')
      return [keyOf(portuguese.trim()), english.trim()]
    }),
  )

/** Words as the tables write them: "deus" is no plural of "deu". */
const WRITTEN = new Set(
  [NATURE, MADE_THINGS, TRACES, SENSES, SENSES_OF_TRACES].flatMap((table) =>
    table.split(';').map((entry) => entry.trim().split(/[ :]/)[0]?.toLowerCase() ?? ''),
  ),
)
const AS_WRITTEN = new Set([...WRITTEN].map(plainOf))

/** Tried on the accented word: "mares" are seas, "marés" are tides, and "país" is one land. */
const PLURALS: readonly [RegExp, string][] = [
  [/ís$/, 'ís'],
  [/[õã]es$/, 'ao'],
  [/([aeouáéóú])is$/, '$1l'],
  [/ns$/, 'm'],
  [/([rzs])es?$/, '$1'],
  [/s$/, ''],
]

function singularOf(word: string): string {
  if (word.length < 4 || AS_WRITTEN.has(plainOf(word))) return word
  const withoutS = word.replace(/s$/, '')
  if (WRITTEN.has(withoutS)) return withoutS // "torres" are no "torr"
  const plural = PLURALS.find(([ending]) => ending.test(word))
  return plural ? word.replace(...plural) : word
}

/** An accent at the very end makes another word, and so does a cedilla: "bebe" is no "bebê", "força" no "forca". */
export function rootOf(word: string): string {
  const singular = singularOf(word.toLowerCase()).replaceAll('ç', 'c´')
  const accent = /ã$/.test(singular) ? '~' : '´'
  return /[áãéêíóôú]$/.test(singular) ? semAcentos(singular) + accent : semAcentos(singular)
}

const KNOWN = new Set([...AS_WRITTEN].map(rootOf))

/** What an unknown diminutive makes small: "casinha", "barquinho", "fumacinha". */
function largeOf(word: string): string {
  const [, stem = '', vowel = ''] = /^(\p{L}{2,}?)z?inh([oa])s?$/u.exec(word.toLowerCase()) ?? []
  if (!stem || KNOWN.has(rootOf(word))) return word
  const large = [stem, stem.replace(/qu$/, 'c'), stem.replace(/c$/, 'ç')].map((begins) => begins + vowel)
  return large.find((whole) => KNOWN.has(rootOf(whole))) ?? word
}

/** An unknown compound is what its first part is: "pinguim-imperador". "Águas-vivas" is the plural of a known one. */
function headOf(word: string): string {
  if (!word.includes('-')) return largeOf(word)
  if (AS_WRITTEN.has(plainOf(word))) return word
  const singular = word.split('-').map(rootOf).join('-')
  if (AS_WRITTEN.has(singular)) return singular
  return word.replace(/^(?!porta-|grão-|vice-|ex-|cinza-|rosa-|laranja-)(\p{L}{3,})(?:-\p{L}+)*-\p{L}{4,}$/u, '$1')
}

export const withoutGender = (root: string) => root.replace(/[ao]$/, '')

export const isPlural = ({ text, plain }: Word) => /(?<!ê|u)s$/i.test(text) && !AS_WRITTEN.has(plain)

export const MATERIAL_OF = readTable(MATERIALS, rootOf)
export const QUALITY_OF = readTable(QUALITIES, (word) => withoutGender(rootOf(word)))
const FILLS = new Set(listOf(FILLERS).map(rootOf))
/** "Presas às poltronas" are no armchairs. */
const LEADS_ON = /^(?:às?|aos?)$/i
export const fills = ({ root, text }: Word): boolean => FILLS.has(root) && !LEADS_ON.test(text)
const IS_OFFICE = new Set(listOf(OFFICES).map(plainOf))
export const isOffice = ({ plain }: { plain: string }): boolean => IS_OFFICE.has(plain)
const BEGINS = new Set(listOf(BEGINNINGS).map(plainOf))

const TITLE = new RegExp(String.raw`(?<![\p{L}\p{N}])(?:${TITULOS})\.\s+(?=\p{Lu})`, 'gu')

/** A heading in capitals names nobody. */
const inSmallLetters = (sentence: string) => (/\p{Ll}/u.test(sentence) ? sentence : sentence.toLowerCase())

/** "A Sra. Maria F. Lima" shows Maria Lima, and no full stop is left but those that end a sentence. */
const withoutAbbreviations = (text: string) =>
  dividirFrases(
    text
      .replace(TITLE, '')
      .replace(/(?<!\p{L})a\. ?C\.?/gu, 'antes de Cristo')
      .replace(/(?<!\p{L})séc\.(?=\s)/giu, 'século'),
  )
    .map((sentence) => inSmallLetters(sentence.replace(/(?:(?<!\p{L})\p{Lu})?\.(?=\s)/gu, '')))
    .join(' ')

/** What is said or called so: speech comes after a colon or ends as a sentence does. */
const QUOTED = /(?<!:\s*)["“«]([^"“”«».!?]{1,60})["”»]/gu

/** The marks around a name are no pause, and a nickname in small letters shows nothing: `o "rei do aço"` is no king. */
const withoutQuotes = (text: string) =>
  text.replace(QUOTED, (_, quoted: string) => (/^\p{Lu}/u.test(quoted) ? quoted : quoted.replace(/\p{L}+/gu, '_')))

/** Stands where a line of the text ends. */
const LINE_END = '¶'
const PIECES = /[\p{L}\p{N}_]+(?:[-'][\p{L}\p{N}]+)*|[.,;:!?()"“”«»¶]/gu
/** "Joana d'Arc" has two names. */
const CAPITAL = /^(?:d')?\p{Lu}.{2}/u
const VERB_WITH_PRONOUN = /-(?:se|lhes?|[ln]?[ao]s?|me|nos)$/
/** No name ends so: "Sumiu de Berlim". */
const VERB_OF_THE_PAST = /(?:[oi]u|[aei]ram|avam?)$/
export const isPast = (word: string): boolean => VERB_OF_THE_PAST.test(word)
export const JOINS_NAMES = /^(?:d[aeo]s?|di|del|du|van|von|ibn|bin)$/

type Senses = { [Place in Field | 'named' | 'else']?: string }

/** What each word of such a table shows, by where it stands. "Deus" is not any "deus". */
export const readSenses = (table: string) =>
  new Map(
    table.split(';').map((entry) => {
      const [word = '', meanings = ''] = entry.trim().replace(/\s+/g, ' ').split(' = ')
      const senses: Senses = Object.fromEntries(
        meanings.split(',').map((meaning) => meaning.split(':').map((part) => part.trim())),
      )
      return [/^\p{Lu}/u.test(word) ? word : rootOf(word), senses]
    }),
  )

const SENSES_OF = readSenses(`${SENSES};${SENSES_OF_TRACES}`)

/** By each word of a table's rows, the rows that hold it. */
function rowsOfWords(table: Record<string, string>): Map<string, string[]> {
  const rows = new Map<string, string[]>()
  for (const [row, words] of Object.entries(table)) {
    for (const root of listOf(words).map(rootOf)) rows.set(root, [...(rows.get(root) ?? []), row])
  }
  return rows
}

/** The endings of a verb while it goes on, and once it is over. */
export const GOES_ON = /^(?:[ae]m?|ou|[ei]?u|[aei]?ram?|avam?|iam?|[aei]ndo)$/
export const IS_OVER = /^[ai]d[ao]s?$/

const FIELDS_OF = rowsOfWords(FIELDS)
const FIGURES_OF = rowsOfWords(FIGURATIVE)
/** Beyond so many words a text may speak of something else. */
const NEAR = 40
/** What a whole passage is about. */
const AROUND = 80

/** The fields that a word tells of; of a verb every form does. */
function fieldsOf({ root, plain }: Word): readonly string[] {
  const known = FIELDS_OF.get(root)
  if (known) return known
  for (let length = plain.length - 1; length > 2; length--) {
    const ending = plain.slice(length)
    if (!GOES_ON.test(ending) && !IS_OVER.test(ending)) continue
    const verb = ['ar', 'er', 'ir'].find((infinitive) => FIELDS_OF.has(plain.slice(0, length) + infinitive))
    if (verb) return FIELDS_OF.get(plain.slice(0, length) + verb) ?? []
  }
  return []
}

/** The fields that the words around one tell of, the nearest first. */
function* fieldsAround(words: readonly Word[], at: number, reach: number): Generator<string> {
  const own = words[at]
  const before = words.slice(Math.max(0, at - reach), at).reverse()
  const after = words.slice(at + 1, at + 1 + reach)
  const isOfSentence = ({ sentence }: Word) => sentence === own?.sentence
  // What has been told by then says more than what comes next.
  const inOrder = [before.filter(isOfSentence), after.filter(isOfSentence), before, after].flat()
  for (const word of inOrder) {
    if (word.root === own?.root) continue
    yield* fieldsOf(word)
    if (reach > NEAR) yield* FIGURES_OF.get(word.root) ?? []
  }
}

/** Whether the text around a word that is often a figure of speech tells of what it names. */
function isMeantAt(words: readonly Word[], at: number): boolean {
  const own = FIGURES_OF.get(words[at]?.root ?? '')
  const isMade = words[at + 1]?.plain === 'de' && MATERIAL_OF.has(words[at + 2]?.root ?? '') // "uma cadeira de madeira"
  return !own || isMade || [...fieldsAround(words, at, AROUND)].some((field) => own.includes(field))
}

/** Which of its meanings a word has, by the nearest word that tells. */
function senseAt(words: readonly Word[], at: number): string | undefined {
  const { root = '', text = '', doubtful } = words[at] ?? {}
  const senses: Record<string, string | undefined> | undefined = SENSES_OF.get(text) ?? SENSES_OF.get(root)
  if (!senses) return !doubtful || words[at + 1]?.name ? undefined : ''
  if (senses.named !== undefined && words[at + 1]?.name) {
    const own = words.filter((word) => word.sentence === words[at]?.sentence).flatMap(fieldsOf)
    if (!own.some((field) => senses[field] === '')) return senses.named // "o soldado e o cabo Silva"
  }
  for (const field of fieldsAround(words, at, NEAR)) if (senses[field] !== undefined) return senses[field]
  return senses.else ?? ''
}

/** The words of a text. What belongs together may begin in one of its lines and end in the next. */
export function wordsOf(text: string): Word[] {
  const marked = withoutQuotes(withoutAbbreviations(text.replaceAll('\n', ` ${LINE_END} `))).match(PIECES) ?? []
  const pieces = marked.filter((piece) => piece !== LINE_END)
  let [begins, line, sentence] = [true, 0, 0]
  const words: Word[] = []
  for (const piece of marked) {
    if (piece === LINE_END) {
      line++
      continue
    }
    const i = words.length
    const root = rootOf(headOf(piece))
    const plain = plainOf(piece)
    // A sentence may begin with a name, but only one of several parts can be told: "Ferdinand de Lesseps".
    const next = pieces[JOINS_NAMES.test(pieces[i + 1] ?? '') ? i + 2 : i + 1] ?? ''
    const isJoined = JOINS_NAMES.test(pieces[i + 1] ?? '') && KNOWN.has(root) // "Camponeses da Borgonha"
    const onlyBegins = begins && (isJoined || BEGINS.has(plain) || isPast(plain) || !CAPITAL.test(next))
    const name =
      CAPITAL.test(piece) &&
      !VERB_WITH_PRONOUN.test(piece) &&
      !onlyBegins &&
      (words[i - 1]?.name || isOffice({ plain }) || !(FILLS.has(root) || QUALITY_OF.has(withoutGender(root))))
    const mark = !/[\p{L}\p{N}_]/u.test(piece)
    words.push({
      text: piece,
      plain,
      root,
      pause: mark || /^(mas|porém)$/i.test(piece),
      name,
      line,
      sentence,
      doubtful: false,
    })
    begins = /[.!?:"“«]/.test(piece)
    if (/[.!?]/.test(piece)) sentence++
  }
  // What is a name within a sentence is one at its beginning, too.
  const names = new Set(words.flatMap(({ name, text }) => (name ? text : [])))
  for (const word of words) word.name ||= names.has(word.text)
  const persons = new Set(
    words.flatMap(({ name, text }, i) => (name && words[i - 1]?.name ? [text, words[i - 1]?.text] : [])),
  )
  for (const word of words) word.person = persons.has(word.text)
  for (const [at, word] of words.entries()) word.doubtful = !isMeantAt(words, at)
  return words.map((word, at) => ({ ...word, sense: senseAt(words, at) }))
}
