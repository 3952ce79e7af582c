import { actionOf, ageAt, deniesAt, fills, linkAt, qualityOf, thingAt, type Word, wordsOf } from './look-up'

/** What stands after a thing and describes it, past words that say nothing: "navio (foi) abandonado". */
function qualitiesAfter(words: readonly Word[], from: number): { qualities: string[]; next: number } {
  const qualities: string[] = []
  let next = from
  for (let i = from; i < words.length; i++) {
    const word = words[i] as Word
    const quality = word.pause ? undefined : qualityOf(word)
    if (quality) {
      qualities.push(quality)
      next = i + 1
    } else if (!fills(word)) break
  }
  return { qualities, next }
}

/**
 * The things that a Portuguese line shows, in English and in its order, joined as the line joins them: "ceiling of
 * cathedral collapsing over altar". What it says is not there is left out.
 */
export function picturesIn(text: string): string[] {
  const words = wordsOf(text)
  const pictures: string[] = []
  let denied = false
  let qualities: string[] = []
  /** What goes on since the last thing, and how the next one stands to it. */
  let action = ''
  let link = ''
  /** Something that no picture shows stands between the last thing and the next. */
  let parted = true

  const pause = () => {
    if (action && pictures.length && !parted) pictures.push(`${pictures.pop()} ${action}`)
    ;[denied, qualities, action, link, parted] = [false, [], '', '', true]
  }
  for (let i = 0; i < words.length; ) {
    const word = words[i] as Word
    if (word.pause) pause()
    denied ||= deniesAt(words, i)
    const age = ageAt(words, i)
    if (word.pause || denied || age) {
      i += age?.taken ?? 1
      continue
    }
    const thing = thingAt(words, i)
    if (thing) {
      const after = qualitiesAfter(words, i + thing.taken)
      const described = thing.trace ? [] : [...qualities, ...after.qualities]
      const picture = [...new Set([...described, thing.english])].join(' ')
      const bridge = [action, link].filter(Boolean).join(' ')
      if (bridge && !parted && !thing.trace) pictures.push(`${pictures.pop()} ${bridge} ${picture}`)
      else pictures.push(picture)
      ;[qualities, action, link, parted] = [[], '', '', thing.trace === true]
      i = after.next
      continue
    }
    const joint = linkAt(words, i)
    const quality = qualityOf(word)
    const { going } = actionOf(word)
    if (joint) link ||= joint.english
    else if (quality) qualities.push(quality)
    else if (going) [action, link] = [going, '']
    else if (!fills(word)) [qualities, parted] = [[], true]
    i += joint?.taken ?? 1
  }
  pause()
  return [...new Set(pictures)]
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
