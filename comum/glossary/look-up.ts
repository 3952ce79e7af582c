import { semAcentos } from '@/comum/texto'
import { MADE_THINGS } from './made-things'
import { NATURE } from './nature'
import { PLACES } from './places'
import {
  GOES_ON,
  IS_OVER,
  isPlural,
  JOINS_NAMES,
  listOf,
  MATERIAL_OF,
  plainOf,
  QUALITY_OF,
  readSenses,
  readTable,
  rootOf,
  type Word,
  withoutGender,
} from './read-words'
import { SENSES_OF_TRACES } from './senses'
import { TRACES } from './traces'
import { ACTIONS, ANNOUNCING, CONTAINERS, NAMED_KINDS, PERSONS, PRODUCTS, VERBS_TOO } from './words'

export interface Found {
  english: string
  /** How many words it stands for. */
  taken: number
  /** A trace is not the thing itself: "young" belongs to the professor, not to the blackboard that stands for him. */
  kind: 'thing' | 'trace' | 'place' | 'name'
  /** The one thing, without all that describes it, and the name that it has: "o balão Águia". */
  noun?: string
  doubtful?: boolean
  name?: string
}

export const OF = /^d(?:[eao]s?|uma?)$/
export const IN = /^(?:em|n[ao]s?|numa?s?)$/
export const IN_OR_OF = /^(?:de|d[ao]s?|em|n[ao]s?|numa?)$/
/** "A sala das máquinas" is "a sala de máquinas". */
const withDe = (root: string) => (/^d[ao]s?$/.test(root) ? 'de' : root)
const rootsOf = (phrase: string) =>
  phrase
    .split(' ')
    .map((word) => withDe(rootOf(word)))
    .join(' ')

const THING_OF = readTable(`${NATURE};${MADE_THINGS}`, rootsOf)
const TRACE_OF = readTable(TRACES, rootsOf)
const PLACE_OF = readTable(PLACES, (phrase) => phrase.split(' ').map(plainOf).map(withDe).join(' '))
export const PLACE_NAMES = [...new Set(PLACE_OF.values())]
const A_PLACE = new RegExp(`\\b(?:${PLACE_NAMES.join('|')})\\b`)
const LEAVE_TRACES = new Set(readSenses(SENSES_OF_TRACES).keys())
const PRODUCT_OF = readTable(PRODUCTS, rootOf)
const ACTION_OF = readTable(ACTIONS, semAcentos)
const PERSON_OF = readTable(PERSONS, rootOf)
const HAVE_NAMES = new Set(listOf(NAMED_KINDS).map(rootOf))
/** Whether a word tells what kind of thing a name belongs to: "a cidade de Roma". */
export const hasNames = ({ root }: Word): boolean => HAVE_NAMES.has(root)
const ARE_VERBS = new Set(listOf(VERBS_TOO).map(plainOf))
const HOLD_THINGS = new Set(listOf(CONTAINERS).map(rootOf))
const ANNOUNCES = new Set(listOf(ANNOUNCING).map(plainOf))

/** The longest entry of a table that begins at this word. */
function longestAt(
  table: ReadonlyMap<string, string>,
  words: readonly Word[],
  at: number,
  keyOf = ({ root }: Word) => root,
) {
  const roots = words.slice(at, at + 4).map((word) => withDe(keyOf(word)))
  for (; roots.length; roots.pop()) {
    const english = table.get(roots.join(' '))
    if (english) return { english, taken: roots.length }
  }
  return null
}

/** "Pedro II", "Apollo 13", but not "Em Verdun 300 mil morreram". */
const isNumberOfName = (word?: Word, next?: Word) =>
  /^[IVX]+$/.test(word?.text ?? '') ||
  (/^\d{1,3}$/.test(word?.text ?? '') && !/s$|^(?:mil|por)$/.test(next?.plain ?? ''))

/** "Monte Santo" is not Santos, nor "os recifes" Recife. */
const placeNameAt = (words: readonly Word[], at: number) => longestAt(PLACE_OF, words, at, ({ plain }) => plain)

/** A name with all its parts: "Vasco da Gama". */
export function nameAt(words: readonly Word[], at: number): Found | null {
  let end = at
  while (words[end]?.name || (end > at && words[end + 1]?.name && JOINS_NAMES.test(words[end]?.text ?? ''))) end++
  if (end > at && isNumberOfName(words[end], words[end + 1])) end++
  const parts = words.slice(at, end).map(({ text }) => semAcentos(text))
  return parts.length ? { english: parts.join(' '), taken: parts.length, kind: 'name' } : null
}

/** English that has no plural, or is one already. */
const UNCOUNTED =
  /(?:s|ed|ae|gear|mesh|fish|cattle|sheep|algae|water|ice|snow|mud|sand|clay|soil|rubber|equipment|lightning|bacteria|ware|luggage|bread|cutlery|smoke|furniture|wreckage|rubble)$| (?:and|of|in|on|at|under|with|from) /

const ENDS_IN_NAME = /(?:^| )\p{Lu}\S*$/u // "Luís" is one king

function pluralOf(english: string): string {
  if (UNCOUNTED.test(english) || ENDS_IN_NAME.test(english)) return english
  if (/[^aeiou]y$/.test(english)) return english.replace(/y$/, 'ies')
  if (/(?:lea|wol|shel)f$|knife$/.test(english)) return english.replace(/fe?$/, 'ves')
  if (/(?:^| )ox$/.test(english)) return `${english}en`
  if (english.endsWith('goose')) return english.replace(/oose$/, 'eese')
  if (/[lm]ouse$/.test(english)) return english.replace(/ouse$/, 'ice')
  if (english.endsWith('tooth')) return english.replace(/tooth$/, 'teeth')
  return english + (/(x|ch|sh|mosquito|volcano|potato|tomato|buffalo)$/.test(english) ? 'es' : 's')
}

/** Whether a word tells who somebody is: "a major", "o rei". */
export const hasRank = ({ root }: Word): boolean => PERSON_OF.has(root)

/** Whether a word tells what somebody does, rather than what somebody rules. */
export const hasProfession = (word?: Word): boolean => /^\p{Ll}/u.test(PERSON_OF.get(word?.root ?? '') ?? '')

const HAVE_NAMES_OF_PLACES = /^(?:rua|avenida|hotel|banco)$/

/** "O almirante Togo" and "a rua de Provença" are only called after places; "o rei da Espanha" is in Spain. */
function isCalledSo(words: readonly Word[], at: number): boolean {
  const before = words[at - 1]
  const named = OF.test(before?.plain ?? '') ? words[at - 2] : before
  return PERSON_OF.has(before?.root ?? '') || HAVE_NAMES_OF_PLACES.test(named?.root ?? '')
}

export function placeAt(words: readonly Word[], at: number): Found | null {
  const place = placeNameAt(words, at)
  if (!place || isCalledSo(words, at)) return null
  // "Nova Inglaterra" lies elsewhere, a goose may be called Kilimanjaro, and "uma Brasília" is a car.
  if (/^(?:uma?|nov[ao]|(?:chamad|batizad|apelidad)[ao]s?)$/.test(words[at - 1]?.plain ?? '')) return null
  const end = at + place.taken
  const isNamed = words.slice(at, end).some(({ text }) => /^\p{Lu}/u.test(text)) // "mercúrio" is a metal
  const isPart = words[end]?.name && !placeNameAt(words, end) // "Washington Post"
  const before = words[at - 1]?.plain ?? ''
  const isLike = /^[ao]$/.test(before) && OF.test(words[end]?.plain ?? '') && placeNameAt(words, end + 1)
  return isNamed && !isPart && !isLike ? { ...place, kind: 'place' } : null // no city is "a Paris das Antilhas"
}

/** Whether a word that is a verb or an adjective, too, is one here: "a neve cobre a vila" shows no copper. */
function isVerbAt(words: readonly Word[], at: number): boolean {
  const [before, word, after] = [words[at - 1], words[at], words[at + 1]]
  if (word?.plain === 'quarto' && knownAt(words, at + 1)) return true // "o quarto gol" is no bedroom
  if (!ARE_VERBS.has(word?.plain ?? '')) return false
  if (before && (ANNOUNCES.has(before.plain) || QUALITY_OF.has(withoutGender(before.root)))) return false
  if (!before && IS_OVER.test(word?.plain.slice(-3) ?? '')) return true // "fugiu, vestido de soldado"
  return (!!before && !/^(?:e|ou)$/i.test(before.text)) || /^(?:[ao]s?|uma?)$/.test(after?.plain ?? '')
}

/** "A Copa do Mundo" and "a Guerra Fria" are known by their whole names. */
export const isPhraseAt = (words: readonly Word[], at: number): boolean =>
  [THING_OF, TRACE_OF].some((table) => (longestAt(table, words, at)?.taken ?? 0) > 1)

/** A thing, or what stands for somebody, by the longest entry of the tables. */
function knownAt(words: readonly Word[], at: number): Found | null {
  const thing = longestAt(THING_OF, words, at)
  const trace = longestAt(TRACE_OF, words, at)
  const isTrace = (trace?.taken ?? 0) > (thing?.taken ?? 0)
  const known = isTrace ? trace : thing
  if (known && known.taken > 1) return { ...known, kind: isTrace ? 'trace' : 'thing' }
  const word = words[at]
  // A ship, a man and a street may be called after anything; a church that is written so is one all the same.
  if (!word || (word.name && !hasNames(word)) || isVerbAt(words, at)) return null
  if (/^sant[ao]s?$/.test(word.plain) && words[at + 1]?.name) return null // "o forte de Santo Elmo"
  if (word.sense) return { english: word.sense, taken: 1, kind: LEAVE_TRACES.has(word.root) ? 'trace' : 'thing' }
  if (word.sense === '') return null
  return known && { ...known, kind: isTrace ? 'trace' : 'thing' }
}

/** What is taken from an animal or a plant: "carne de urso" shows no bear. "Casca de ovo" has an entry of its own. */
function productAt(words: readonly Word[], at: number): Found | null {
  const isKnown = (longestAt(THING_OF, words, at)?.taken ?? 0) > 1
  const product = isKnown ? undefined : PRODUCT_OF.get(words[at]?.root ?? '')
  const source = product && words[at + 1]?.plain === 'de' ? longestAt(THING_OF, words, at + 2) : null
  return source && { english: `${source.english} ${product}`, taken: 2 + source.taken, kind: 'thing' }
}

/** "O Príncipe de Astúrias" is somebody, or a ship; "a Guerra do Paraguai" and "a Catedral de Reims" are what they say. */
function rankAt(words: readonly Word[], at: number): Found | null {
  const isRank = words[at]?.name && TRACE_OF.has(words[at]?.root ?? '') && OF.test(words[at + 1]?.plain ?? '')
  return isRank && words[at + 2]?.name && !placeAt(words, at + 2) ? nameAt(words, at) : null
}

/** What people give names to, as they do to each other. */
export const BEAR_NAMES =
  /ship|boat|vessel|submarine|plane|balloon|rocket|probe|ferry|horse|dog|cat|bear|elephant|rhino|hippo|giraffe|lion|tiger|jaguar|wolf|goose|duck|pigeon|parrot|albatross|penguin|monkey|gorilla|chimpanzee|whale|orca|dolphin|seal|octopus|turtle|crocodile|bull|goat|donkey|mule/

/** Somebody who is named: "o botânico austríaco Welwitsch". */
function personAt(words: readonly Word[], at: number): Found | null {
  const person = PERSON_OF.get(words[at]?.root ?? '')
  const origin = person && words[at + 1] && qualityOf(words[at + 1] as Word)
  const taken = origin ? 2 : 1
  const own = person ? nameAt(words, at + taken) : null
  return (
    own && {
      english: [origin, person, own.english].filter(Boolean).join(' '),
      taken: taken + own.taken,
      kind: 'name',
      name: own.english,
    }
  )
}

/** Something to be seen: a known thing or place, or a name as it stands. */
export function thingAt(words: readonly Word[], at: number): Found | null {
  if (words[at]?.root === 'futuro' && thingAt(words, at + 1)) return null // "o futuro rei" is no view of the future
  const person = personAt(words, at)
  if (person) return person
  const known = placeAt(words, at) ?? rankAt(words, at) ?? productAt(words, at) ?? knownAt(words, at)
  const isName = words[at]?.name && !hasNames(words[at] as Word)
  if (!known) return isName || words[at]?.sense === undefined ? nameAt(words, at) : null
  if (known.kind === 'place') return known
  const noun = known.kind === 'thing' ? known.english : undefined
  const english = isPlural(words[at] as Word) && known.kind !== 'name' ? pluralOf(known.english) : known.english
  const doubtful = known.taken === 1 && words[at]?.doubtful
  const end = at + known.taken
  const own = placeAt(words, end) ?? nameAt(words, end) // "a sonda Voyager", "o presidente Wilson"
  if (!own) return { ...known, english, noun, doubtful }
  return {
    english: own.english.toLowerCase().includes(english)
      ? own.english
      : [english, own.english].join(known.kind === 'trace' ? ', ' : ' '),
    taken: known.taken + own.taken,
    kind: known.kind,
    noun,
    name: own.kind === 'name' || BEAR_NAMES.test(known.english) ? own.english : undefined,
  }
}

/** Whether an English line names a known place; "American" names none. */
export const namesPlace = (english: string): boolean => A_PLACE.test(english)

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
export function materialAt(words: readonly Word[], at: number, thing?: Word): string | undefined {
  const material = words[at]?.plain === 'de' ? MATERIAL_OF.get(words[at + 1]?.root ?? '') : undefined
  return /^(?:golden|silver)$/.test(material ?? '') && thing && HOLD_THINGS.has(thing.root) ? undefined : material
}

/** What falls without breaking. */
const SURRENDERS = /^(?:cidade|capital|vila|ilha|fortaleza|forte|castelo|palacio|trincheira)s?$/

/** What a verb says of the thing before it: a storm that sinks a ship stays afloat. Only fire burns while it burns a church. */
export function happensAt(words: readonly Word[], at: number, thing: Word, isOwned: boolean): string | undefined {
  const verb = words[at] as Word
  const { going } = actionOf(verb)
  // "Os operários da ferrovia caíam"
  if (!verb.plain.endsWith('ndo') && isPlural(thing) !== verb.plain.endsWith('m')) return undefined
  // Where "a venda de carros caiu", no car does.
  if (going === 'falling' && (isOwned || SURRENDERS.test(thing.plain))) return undefined
  const hasObject = /^(?:[ao]s?|uma?s?|uns)$/.test(words[at + 1]?.plain ?? '')
  return hasObject && going !== 'burning' ? undefined : going
}

/** Their last letter says nothing of their gender. */
const EITHER_GENDER = /(?:ao|mapa|planeta|cometa|problema|sistema|clima|dia|foto|tribo)s?$/

/** Whether a quality can belong to a thing: "pedras" are not "estreita". */
export function agrees(quality: Word, thing: Word): boolean {
  const genderOf = ({ plain }: Word) => (EITHER_GENDER.test(plain) ? undefined : /([ao])s?$/.exec(plain)?.[1])
  const [ours, theirs] = [genderOf(quality), genderOf(thing)]
  return isPlural(quality) === isPlural(thing) && (!ours || !theirs || ours === theirs)
}
