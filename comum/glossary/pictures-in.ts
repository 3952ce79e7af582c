import { semAcentos } from '../texto'
import { comparesAt, deniedAt, silentAt } from './figures'
import {
  agrees,
  BEAR_NAMES,
  type Found,
  happensAt,
  hasRank,
  materialAt,
  nameAt,
  OF,
  qualityOf,
  thingAt,
} from './look-up'
import { fills, isPast, listOf, type Word, wordsOf } from './read-words'
import { SHORT_VERBS } from './words'

/** What a text shows at one of its words. */
export type Picture = Omit<Found, 'taken'> & { at: number }

/** Whatever happens to them, pictures show them alive and at work, and lungs as a drawing that does not burn. */
const UNHARMED = /^(?:scientist|researcher|engineer|geologist|archaeologist|astronaut|workers|anatomical .*)$/

const IS_SAID = /^(?:e|foi|foram|era|eram|esta|estao|estavam?|ficou|ficaram)$/

/** What stands after a thing and describes it, past words that say nothing: "navio (foi) abandonado". */
function qualitiesAfter(
  words: readonly Word[],
  from: number,
  thing: Word,
  isOwned = false,
): { qualities: string[]; next: number } {
  const qualities: string[] = []
  let next = from
  for (let i = from; i < words.length; i++) {
    const word = words[i] as Word
    const material = materialAt(words, i, thing)
    if (material) {
      qualities.push(material)
      next = ++i + 1
      continue
    }
    if (silentAt(words, i)) break // "a estrada caiu no esquecimento"
    const quality = agrees(word, thing) ? qualityOf(word) : undefined
    const happens = happensAt(words, i, thing, isOwned)
    if (quality || happens) {
      qualities.unshift((quality ?? happens) as string) // "old wooden gates": what it is made of comes last
      next = i + 1
    } else if (!fills(word) || (isOwned && IS_SAID.test(word.plain))) break // "a igreja da vila foi queimada"
  }
  return { qualities, next }
}

const EXISTS = /^(?:exist|estava|haviam?|aparec|ving|cresc|nasc|cheg)/

/** Where the subject of a verb begins, as far as it stands right before it. */
function subjectBefore(words: readonly Word[], verb: number): number {
  let at = verb
  while (at > 0 && verb - at < 4 && !/^(?:que|onde|e)$/.test(words[at - 1]?.plain ?? '')) at--
  return at
}

/** Which words up to the next pause tell of what is there: what is denied, or only compared with, is left out. */
function presentIn(words: readonly Word[]): boolean[] {
  const present = words.map(() => false)
  let compared = false
  for (let i = 0; i < words.length; i++) {
    const denied = deniedAt(words, i)
    if (denied) {
      if (EXISTS.test(words[i + 1]?.plain ?? '')) present.fill(false, subjectBefore(words, i)) // "o coqueiro não vingava"
      i += denied - 1
      continue
    }
    if (words[i]?.plain === 'e') compared = false
    compared ||= comparesAt(words, i) // "como uma chave entrando na fechadura": no keyhole either
    present[i] = !compared
  }
  return present
}

const IS_CALLED = /^(?:chamad|batizad|apelidad)[ao]s?$/
const ARE_CALLED = /^chama(?:va)?m?-se$/

/** The name behind "um balão chamado" or "o navio espanhol". */
function nameAfter(words: readonly Word[], at: number, noun: string): Found | null {
  if (!IS_CALLED.test(words[at]?.plain ?? '')) return BEAR_NAMES.test(noun) ? nameAt(words, at) : null
  const past = /^(?:de|como|[ao]s?)$/.test(words[at + 1]?.plain ?? '') ? 2 : 1
  const name = nameAt(words, at + past)
  return name && { ...name, taken: name.taken + past }
}

/** "O gigante de ferro" is no iron, but a road "coberta de gelo" is icy: only what belongs to an unknown thing is silent. */
const isOfUnknown = (words: readonly Word[], at: number) =>
  !/^(?:golden|silver)$/.test(materialAt(words, at) ?? 'golden') &&
  !/(?:[ai]d|rt|feit|escrit|chei)[ao]s?$/.test(words[at - 1]?.plain ?? 'cheio')

/** The things that a phrase without pauses names, each with what describes it. */
function picturesOfPhrase(words: readonly Word[]): Picture[] {
  const pictures: Picture[] = []
  let before: { quality: string; word: Word }[] = []
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    if (isOfUnknown(words, i)) {
      i += 2
      continue
    }
    const silent = silentAt(words, i)
    const thing = silent ? null : thingAt(words, i)
    if (thing) {
      const { taken, ...picture } = thing
      const after = qualitiesAfter(words, i + taken, word, OF.test(words[i - 1]?.plain ?? ''))
      const called = picture.noun ? nameAfter(words, after.next, picture.noun) : null
      const own = before.filter((entry) => agrees(entry.word, word)).map(({ quality }) => quality)
      const described =
        picture.kind === 'thing' && !UNHARMED.test(picture.noun ?? '') ? [...new Set([...own, ...after.qualities])] : []
      const english = [...described.filter((quality) => !picture.english.startsWith(quality)), picture.english]
      pictures.push({
        ...picture,
        ...(called && { name: called.english }),
        english: [...english, ...(called ? [called.english] : [])].join(' '),
        at: i,
      })
      before = []
      i = after.next + (called?.taken ?? 0)
      continue
    }
    const quality = silent ? undefined : qualityOf(word)
    if (quality) before.push({ quality, word })
    else if (silent || !fills(word)) before = []
    i += silent || 1
  }
  return pictures
}

const IS_NOT = /^(?:nao|ninguem|nunca|jamais)$/
const ARE_VERBS = new Set(listOf(SHORT_VERBS))
const isVerb = ({ text }: Word) => ARE_VERBS.has(text.toLowerCase()) || (text.length > 2 && isPast(text))

/** What these words of a Portuguese text show, in English and in their order. */
export function picturesOf(words: readonly Word[]): Picture[] {
  const pictures: Picture[] = []
  let from = 0
  let isAbsent = false
  for (let to = 0; to <= words.length; to++) {
    if (to < words.length && !words[to]?.pause) continue
    const phrase = words.slice(from, to)
    // "Ninguém achou um palácio, um túmulo ou uma estátua": a list goes on without a verb.
    isAbsent &&= words[from - 1]?.text === ',' && !phrase.some(isVerb)
    const present: boolean[] = isAbsent ? phrase.map(() => false) : presentIn(phrase)
    isAbsent ||= present.at(-1) === false && phrase.some(({ plain }) => IS_NOT.test(plain))
    // The words that are there stand together, as if the others had not been said.
    const places = phrase.flatMap((_, i) => (present[i] ? [from + i] : []))
    const told = picturesOfPhrase(places.map((place) => words[place] as Word))
    pictures.push(...told.map((picture) => ({ ...picture, at: places[picture.at] ?? from })))
    from = to + 1
  }
  const called = pictures.map((picture, i) => withItsKind(picture, i, pictures, words))
  // What a story has first given a name to is meant by it from then on: "Águia" is a balloon.
  const nouns = new Map(called.toReversed().flatMap(({ noun, name }) => (noun && name ? [[name, noun]] : [])))
  const isNamedNext = ({ noun, name }: Picture, i: number) =>
    !!noun && !name && !!called[i + 1]?.name && called[i + 1]?.noun === noun // "um navio, o Terror" is one ship
  return called.flatMap((picture, i) => {
    if (isNamedNext(picture, i)) return []
    const isCalled = picture.kind === 'name' || (picture.kind === 'place' && isNoTown(picture, words))
    const noun = isCalled && nouns.get(picture.english)
    return noun
      ? { ...picture, ...kindOf(noun, picture.english) }
      : { ...picture, english: fullNameOf(picture, called, words) }
  })
}

/** "Snow" alone would be taken for snow, where a story tells of the doctor John Snow, and "Joana" is Joan of Arc. */
function fullNameOf({ kind, english }: Picture, pictures: readonly Picture[], words: readonly Word[]): string {
  if (kind !== 'name' || english.includes(' ')) return english
  const isPart = (name = '') => name.includes(' ') && name.split(' ').includes(english)
  const full =
    pictures.find((other) => other.kind === 'name' && isPart(other.english)) ??
    pictures.find(({ at, kind, english: known }) => {
      return kind !== 'place' && /^\p{Lu}/u.test(known) && isPart(nameAt(words, at)?.english)
    })
  return full?.english ?? english
}

/** Countries and regions that are called "o Japão" anyway */
const HAVE_ARTICLES =
  /^(?:Afghanistan|Amazon river|Brazil|Canada|Chile|Ecuador|Egypt|Haiti|Iran|Iraq|Japan|Kenya|Kuwait|Lebanon|Mexico|Morocco|Nepal|Pakistan|Panama|Paraguay|Peru|Sudan|Tibet|Uruguay|Vatican|Vietnam)$/

/** "O Stockholm" is no Stockholm, where a ship has that name. */
const isNoTown = ({ at, english }: Picture, words: readonly Word[]) =>
  /^(?:|d|n|pel)o$/.test(words[at - 1]?.plain ?? '') && !HAVE_ARTICLES.test(english)

const ARTICLE = /^(?:[ao]s?|uma?)$/
/** "Um vapor alemão, o Terror" */
const FAR_FROM_ITS_NAME = 4

/**
 * A name whose thing stands elsewhere: "o Amazonas, um vapor", "seu navio, o Terror". "Chamavam-se Erebus e Terror" names
 * the ships of the sentence before.
 */
function withItsKind(picture: Picture, i: number, pictures: readonly Picture[], words: readonly Word[]): Picture {
  if (picture.kind !== 'name' && picture.kind !== 'place') return picture
  const [before, after] = [pictures[i - 1], pictures[i + 1]]
  const isBeside = (one: number, other: number) =>
    other - one === 2 && words[one]?.text === ',' && ARTICLE.test(words[one + 1]?.plain ?? '')
  let comma = picture.at + 1
  while (words[comma]?.name) comma++
  const leading = words[picture.at - 1]
  const isMeant = !leading || leading.pause || ARTICLE.test(leading.plain) // "em Bali, uma estátua" names none
  // "Tray, o cachorro", "Eddystone, o farol" of a title; but "Piper Alpha, a ilha de fogo" is no island in its story.
  const isToldAgain = words.some(({ root }, at) => at !== after?.at && root === words[after?.at ?? -1]?.root)
  const isKind =
    /^uma?$/.test(words[comma + 1]?.plain ?? '') ||
    BEAR_NAMES.test(after?.noun ?? '') ||
    (picture.at === 0 && picture.kind === 'name' && isToldAgain && !words[0]?.person)
  if (isMeant && after?.noun && isBeside(comma, after.at) && isKind) {
    const name = words.slice(picture.at, comma).map(({ text }) => semAcentos(text))
    return { ...picture, ...kindOf(after.noun, name.join(' ')) }
  }
  if (picture.kind === 'place' && !(isNoTown(picture, words) && BEAR_NAMES.test(before?.noun ?? ''))) return picture
  const isSomebody = words[picture.at]?.person || hasRank(words[picture.at] as Word) // "do helicóptero, a major Karla Lessa"
  const isNext =
    !!before &&
    !isSomebody &&
    picture.at - before.at <= FAR_FROM_ITS_NAME &&
    !words.slice(before.at, picture.at - 2).some(({ pause }) => pause)
  if (isNext && before.noun && isBeside(picture.at - 2, picture.at))
    return { ...picture, ...kindOf(before.noun, picture.english) }

  let said = picture.at - 1
  while (words[said] && !words[said]?.pause && !ARE_CALLED.test(words[said]?.plain ?? '')) said--
  if (!words[said] || words[said]?.pause) return picture
  const isOfStory = ({ at }: Picture) => (words[said]?.sentence ?? 0) - (words[at]?.sentence ?? 0) < 2
  const noun = pictures.slice(0, i).findLast((one) => BEAR_NAMES.test(one.noun ?? '') && isOfStory(one))?.noun
  return noun ? { ...picture, ...kindOf(noun, picture.english) } : picture
}

const kindOf = (noun: string, name: string) => ({ english: `${noun} ${name}`, kind: 'thing', noun, name }) as const

/** People and ideas count only where nothing else is named; but who is named is shown beside it. */
export const withoutTraces = (pictures: readonly Picture[]): Picture[] => {
  const hasThings = pictures.some(({ kind }) => kind === 'thing')
  return pictures.flatMap((picture) => {
    if (picture.kind !== 'trace' || !hasThings) return picture
    return picture.name ? { ...picture, kind: 'name', english: picture.name } : []
  })
}

export const englishOf = (pictures: readonly Picture[]) => [...new Set(pictures.map(({ english }) => english))]

/** The things that a line shows: "tall ships", "mountain". */
export const picturesIn = (text: string): string[] => englishOf(withoutTraces(picturesOf(wordsOf(text))))
