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
  /** It has several meanings, and only the words around it tell which: one in six is another. */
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
    table.split(';').flatMap((entry) => /^\s*([^\s:]+)(?::| = )/.exec(entry)?.[1]?.toLowerCase() ?? []),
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
  const withL = word.replace(/is$/, 'il')
  if (WRITTEN.has(withL)) return withL // "barris"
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
/** Whether a word is sure enough to tell what a passage is about. */
export const tellsOfField = (word?: Word): boolean => FIELDS_OF.has(word?.root ?? '')

/** Beyond so many words a text may speak of something else. */
const NEAR = 40
/** From here on a word's meaning is taken for granted. */
const CERTAIN = 0.6
/** So much tells of a field where its words stand in the same sentence: then it is, too. */
const SURE = 2
/** So many words of a field make it what a text is about. */
const ENOUGH_WORDS = 5

/** The fields that a word tells of; of a verb every form does. Where a wolf is, sheep may be meant, too. */
function fieldsOf({ root, plain }: Word): readonly string[] {
  const known = FIELDS_OF.get(root) ?? FIGURES_OF.get(root)
  if (known) return known
  for (let length = plain.length - 1; length > 2; length--) {
    const ending = plain.slice(length)
    if (!GOES_ON.test(ending) && !IS_OVER.test(ending)) continue
    const verb = ['ar', 'er', 'ir'].find((infinitive) => FIELDS_OF.has(plain.slice(0, length) + infinitive))
    if (verb) return FIELDS_OF.get(plain.slice(0, length) + verb) ?? []
  }
  return []
}

/** How surely each field is spoken of at a word. */
type Scores = ReadonlyMap<string, number>

/** What the words around one tell of: those of its sentence most, then its passage, then the whole story. */
function fieldsAround(
  words: readonly Word[],
  fields: readonly (readonly string[])[],
  story: Scores,
  at: number,
): Scores {
  const own = words[at]
  const scores = new Map(story)
  for (let i = Math.max(0, at - NEAR); i <= Math.min(words.length - 1, at + NEAR); i++) {
    if (words[i]?.root === own?.root) continue
    const far = Math.abs(i - at)
    const weight = words[i]?.sentence === own?.sentence ? 3 / (1 + far / 8) : 1 / (1 + far / 20)
    const told = fields[i] ?? []
    for (const field of told) scores.set(field, (scores.get(field) ?? 0) + weight / told.length)
  }
  return scores
}

/** Of the whole text, the field that it speaks of most is as good as certain, where nothing near says otherwise. */
function fieldsOfStory(fields: readonly (readonly string[])[]): Scores {
  const counts = new Map<string, number>()
  for (const told of fields) for (const field of told) counts.set(field, (counts.get(field) ?? 0) + 1 / told.length)
  const most = Math.max(...counts.values(), ENOUGH_WORDS)
  return new Map([...counts].map(([field, count]) => [field, (count / most) * CERTAIN]))
}

/** Whether the text around a word that is often a figure of speech tells of what it names. */
function isMeantAt(words: readonly Word[], at: number, scores: Scores): boolean {
  const own = FIGURES_OF.get(words[at]?.root ?? '')
  const isMade = words[at + 1]?.plain === 'de' && MATERIAL_OF.has(words[at + 2]?.root ?? '') // "uma cadeira de madeira"
  return !own || isMade || own.some((field) => (scores.get(field) ?? 0) >= CERTAIN)
}

/** Which of its meanings a word has, by what the text around it tells of, and whether that is only a guess. */
function senseOf(
  { root, text }: Word,
  isFigure: boolean,
  next: Word | undefined,
  scores: Scores,
): Pick<Word, 'sense' | 'doubtful'> {
  const senses: Senses | undefined = SENSES_OF.get(text) ?? SENSES_OF.get(root)
  if (!senses) return { sense: !isFigure || next?.name ? undefined : '', doubtful: isFigure }
  const { named, else: other = '', ...meanings } = senses
  const [best] = Object.entries(meanings)
    .map(([field, meaning]) => ({ meaning, score: scores.get(field) ?? 0 }))
    .sort((one, another) => another.score - one.score)
  const told = best && best.score >= CERTAIN ? best.meaning : undefined
  const sense = named !== undefined && next?.name && told !== '' ? named : (told ?? other) // "o vapor Titan", "o soldado e o cabo Silva"
  const isUsual = !sense || sense === senses.else
  return { sense, doubtful: isFigure || !(isUsual || (sense === told && (best?.score ?? 0) >= SURE)) }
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
    const isShort = /^\p{Lu}\p{Ll}$/u.test(piece) && !BEGINS.has(plain) && CAPITAL.test(next) // "Zé Maria"
    const name =
      (isShort || CAPITAL.test(piece)) &&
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
  for (const [i, word] of words.entries()) {
    word.name ||= names.has(word.text) && !(BEGINS.has(word.plain) && !words[i + 1]?.name) // "São Jorge", but "São cinco"
  }
  const persons = new Set(
    words.flatMap(({ name, text }, i) => (name && words[i - 1]?.name ? [text, words[i - 1]?.text] : [])),
  )
  for (const word of words) word.person = persons.has(word.text)
  const fields = words.map(fieldsOf)
  const story = fieldsOfStory(fields)
  return words.map((word, at) => {
    if (!FIGURES_OF.has(word.root) && !SENSES_OF.has(word.text) && !SENSES_OF.has(word.root)) return word
    const scores = fieldsAround(words, fields, story, at)
    const isFigure = !isMeantAt(words, at, scores)
    return { ...word, ...senseOf(word, isFigure, words[at + 1], scores) }
  })
}
