import { dividirFrases } from '../texto'
import {
  ageAt,
  agrees,
  comparesAt,
  deniesAt,
  type Found,
  fills,
  happensIn,
  idiomAt,
  materialAt,
  qualityOf,
  thingAt,
  type Word,
  wordsOf,
} from './look-up'

/** What stands after a thing and describes it, past words that say nothing: "navio (foi) abandonado". */
function qualitiesAfter(words: readonly Word[], from: number, thing: Word): { qualities: string[]; next: number } {
  const qualities: string[] = []
  let next = from
  for (let i = from; i < words.length; i++) {
    const word = words[i] as Word
    const material = materialAt(words, i)
    if (material) {
      qualities.push(material)
      next = ++i + 1
      continue
    }
    const quality = agrees(word, thing) ? qualityOf(word) : undefined
    const happens = happensIn(word)
    if (quality || happens) {
      qualities.unshift((quality ?? happens) as string) // "old wooden gates": what it is made of comes last
      next = i + 1
    } else if (!fills(word)) break
  }
  return { qualities, next }
}

/** How many words from here on show nothing: an age, or a phrase that means something else than its words. */
const silentAt = (words: readonly Word[], at: number): number => ageAt(words, at)?.taken ?? idiomAt(words, at)

/** The words up to the next pause that tell of what is there: what is denied, or only compared with, is left out. */
function presentIn(words: readonly Word[]): Word[] {
  const present: Word[] = []
  let compared = false
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    if (deniesAt(words, i)) break
    compared ||= comparesAt(words, i)
    const thing = compared ? thingAt(words, i) : null
    if (!compared) present.push(word)
    if (thing) compared = false
    i += thing?.taken ?? 1
  }
  return present
}

type Picture = Pick<Found, 'english' | 'kind'>

/** The things that a phrase without pauses names, each with what describes it. */
function picturesOfPhrase(words: readonly Word[]): Picture[] {
  const pictures: Picture[] = []
  let before: { quality: string; word: Word }[] = []
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    const silent = silentAt(words, i)
    const thing = silent ? null : thingAt(words, i)
    if (thing) {
      const { kind, taken, english } = thing
      const after = qualitiesAfter(words, i + taken, word)
      const own = before.filter((entry) => agrees(entry.word, word)).map(({ quality }) => quality)
      const described = kind === 'thing' ? [...new Set([...own, ...after.qualities])] : []
      pictures.push({
        english: [...described.filter((quality) => !english.startsWith(quality)), english].join(' '),
        kind,
      })
      before = []
      i = after.next
      continue
    }
    const quality = silent ? undefined : qualityOf(word)
    if (quality) before.push({ quality, word })
    else if (silent || !fills(word)) before = []
    i += silent || 1
  }
  return pictures
}

/** What a Portuguese line shows, in English and in its order. */
function readPictures(text: string): Picture[] {
  const phrases: Word[][] = [[]]
  for (const word of wordsOf(text)) {
    if (word.pause) phrases.push([])
    else phrases.at(-1)?.push(word)
  }
  const pictures = phrases.flatMap((phrase) => picturesOfPhrase(presentIn(phrase)))
  const hasThings = pictures.some(({ kind }) => kind === 'thing')
  return pictures.filter(({ kind }) => kind !== 'trace' || !hasThings)
}

/** The things that a line shows: "tall ships", "mountain". People and ideas count only where nothing else is named. */
export const picturesIn = (text: string): string[] => [...new Set(readPictures(text).map(({ english }) => english))]

/** The same without mere names and places, which tell little of what is to be seen. */
export const thingsIn = (text: string): string[] => [
  ...new Set(readPictures(text).flatMap(({ kind, english }) => (kind === 'thing' || kind === 'trace' ? english : []))),
]

/** What stands for people and events that a picture does not show. */
export const tracesIn = (text: string): string[] =>
  readPictures(text).flatMap(({ kind, english }) => (kind === 'trace' ? english : []))

/**
 * The age that a line speaks of, where it names one. "Hoje" at a sentence's beginning leads the story into the present;
 * elsewhere it is an aside.
 */
export function ageIn(text: string): string | undefined {
  const words = wordsOf(text)
  const named = words.map((_, i) => ageAt(words, i)?.english).findLast(Boolean)
  return named ?? (dividirFrases(text).some((sentence) => /^Hoje(?!\p{L})/u.test(sentence)) ? 'present day' : undefined)
}
