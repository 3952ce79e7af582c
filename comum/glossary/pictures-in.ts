import {
  actionOf,
  ageAt,
  agrees,
  comparesAt,
  denies,
  type Found,
  fills,
  idiomAt,
  linkAt,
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
    const quality = word.pause || linkAt(words, i) ? undefined : qualityOf(word)
    if (quality && agrees(word, thing)) {
      qualities.push(quality)
      next = i + 1
    } else if (!fills(word)) break
  }
  return { qualities, next }
}

/** Water does not descend "of" a lake. */
const bridgeOf = (action: string, link: string) =>
  [action, action && link === 'of' ? 'from' : link].filter(Boolean).join(' ')

/** How many words from here on show nothing: an age, or a phrase that means something else than its words. */
const silentAt = (words: readonly Word[], at: number): number => ageAt(words, at)?.taken ?? idiomAt(words, at)

/** The words up to the next pause that tell of what is there: what is denied, or only compared with, is left out. */
function presentIn(words: readonly Word[]): Word[] {
  const present: Word[] = []
  let compared: 'begins' | 'named' | null = null
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    if (denies(word)) break
    if (comparesAt(words, i)) compared = 'begins'
    else if (compared === 'named' && actionOf(word).going) compared = null // "mais altos do que prédios sobem"
    const thing = compared && thingAt(words, i)
    if (thing) compared = 'named'
    if (!compared) present.push(word)
    i += thing?.taken ?? 1
  }
  return present
}

type Picture = Pick<Found, 'english' | 'kind'>

/** What a phrase without pauses shows, joined as its words join it. */
function picturesOfPhrase(words: readonly Word[]): Picture[] {
  const pictures: Picture[] = []
  let qualities: { quality: string; word: Word }[] = []
  /** What goes on since the last thing, and how the next one stands to it. */
  let action = ''
  let link = ''
  /** Something that no picture shows stands between the last thing and the next. */
  let parted = true
  const extend = (more: string, kind?: Found['kind']) => {
    const last = pictures.pop() as Picture
    pictures.push({ english: `${last.english} ${more}`, kind: kind === 'thing' ? kind : last.kind })
  }
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    const silent = silentAt(words, i)
    const thing = silent ? null : thingAt(words, i)
    if (thing) {
      const { kind, taken } = thing
      const after = qualitiesAfter(words, i + taken, word)
      const before = qualities.filter((entry) => agrees(entry.word, word)).map(({ quality }) => quality)
      const described = kind === 'trace' ? [] : [...before, ...after.qualities]
      const english = [...new Set([...described, thing.english])].join(' ')
      const bridge = bridgeOf(action, link)
      if (bridge && !parted && kind !== 'trace') extend(`${bridge} ${english}`, kind)
      else pictures.push({ english, kind })
      ;[qualities, action, link, parted] = [[], '', '', kind === 'trace']
      i = after.next
      continue
    }
    const joint = silent ? null : linkAt(words, i)
    const quality = qualityOf(word, words[i - 1])
    const { going } = actionOf(word, words[i - 1])
    if (joint) {
      const closer = joint.taken > 1 // "e cheia de lama"
      if (joint.english !== 'and') qualities = [] // "o maior da cidade" is no largest city
      if (!link || (closer && link === 'and')) link = joint.english
    } else if (silent) parted = true
    else if (quality) qualities.push({ quality, word })
    else if (going) [action, link] = [going, '']
    else if (!fills(word)) [qualities, parted] = [[], true]
    i += silent || (joint?.taken ?? 1)
  }
  // A country does nothing that can be seen.
  if (action && !parted && pictures.at(-1)?.kind !== 'place') extend(action)
  return pictures
}

/**
 * The things that a Portuguese line shows, in English and in its order, joined as the line joins them: "ceiling of
 * cathedral collapsing over altar". People and ideas count only where nothing else is named.
 */
export function picturesIn(text: string): string[] {
  const phrases: Word[][] = [[]]
  for (const word of wordsOf(text)) {
    if (word.pause) phrases.push([])
    else phrases.at(-1)?.push(word)
  }
  const pictures = phrases.flatMap((phrase) => picturesOfPhrase(presentIn(phrase)))
  const hasThings = pictures.some(({ kind }) => kind === 'thing')
  return [...new Set(pictures.filter(({ kind }) => kind !== 'trace' || !hasThings).map(({ english }) => english))]
}

/**
 * The age that a line speaks of, where it names one. "Hoje" at a sentence's beginning leads the story into the present;
 * elsewhere it is an aside.
 */
export function ageIn(text: string): string | undefined {
  const words = wordsOf(text)
  const named = words.map((_, i) => ageAt(words, i)?.english).findLast(Boolean)
  return named ?? (/(?:^|[.!?…]\s+)Hoje(?!\p{L})/u.test(text) ? 'present day' : undefined)
}
