import type { BlocoStoryboard } from '@/comum/storyboard'
import { frasesFaladas } from '@/comum/texto'
import type { AlignedWord } from './aligned-words'
import { commaBefore, findPhrase, type PhraseSearch, piecesOrWhole, TURNS } from './phrases'

/** One phrase of a block, with the time in which it is spoken and the time that its picture owns. */
export interface WordLockedBeat {
  beatId: string
  text: string
  startWordIndex: number
  endWordIndex: number
  speechStartMs: number
  speechEndMs: number
  wallStartMs: number
  wallEndMs: number
  pauseBeforeMs: number
  pauseAfterMs: number
  /** A long silence between two phrases. It gets no pictures. */
  isBridgeBeat: boolean
}

const SHORTEST_PHRASE = 8
const BEFORE_A_TURN = commaBefore(TURNS)

const phrasesOf = (text: string): string[] =>
  piecesOrWhole(
    frasesFaladas(text).flatMap((sentence) => sentence.split(BEFORE_A_TURN)),
    text,
    SHORTEST_PHRASE,
  )

const SEARCH: PhraseSearch = {
  window: () => 120,
  slack: 3,
  matches: (heard, wanted) => heard.startsWith(wanted) || wanted.startsWith(heard),
  suffices: (share) => share > 0.4,
}

/** Silences up to so many milliseconds: a breath, a pause, and what a picture can still bridge. */
const [BREATH_MS, PAUSE_MS, LONG_PAUSE_MS] = [400, 900, 1800]
/** So much earlier than its words a picture comes, and so much longer it stays. */
const [LEAD_MS, REST_MS] = [150, 200]

function wallStart(speechStart: number, lastSpeechEnd: number, pause: number): number {
  if (pause <= BREATH_MS) return speechStart - Math.min(LEAD_MS, pause)
  if (pause <= PAUSE_MS) return Math.round((lastSpeechEnd + speechStart) / 2)
  return speechStart - LEAD_MS
}

function wallEnd(speechEnd: number, nextSpeech: number, pause: number): number {
  if (pause <= BREATH_MS) return speechEnd + Math.min(REST_MS, pause)
  if (pause <= PAUSE_MS) return Math.round((speechEnd + nextSpeech) / 2)
  return speechEnd + REST_MS
}

const bridge = (before: WordLockedBeat, after: WordLockedBeat): WordLockedBeat => ({
  ...before,
  beatId: `${before.beatId}_bridge`,
  text: '',
  speechStartMs: before.speechEndMs,
  speechEndMs: after.speechStartMs,
  wallStartMs: before.wallEndMs,
  wallEndMs: after.wallStartMs,
  pauseBeforeMs: 0,
  pauseAfterMs: 0,
  isBridgeBeat: true,
})

/** Places the phrases of a block on its words, in order. A block without words has no beats. */
export function buildWordLockedBeats(block: BlocoStoryboard, words: AlignedWord[]): WordLockedBeat[] {
  if (!words.length) return []
  const { blockId, text, startMs, endMs } = block
  const phrases = phrasesOf(text)
  const beats: WordLockedBeat[] = []
  let cursor = 0
  let nextWordIndex = 0
  let found = findPhrase(phrases[0] ?? '', words, cursor, SEARCH)
  for (const [k, phrase] of phrases.entries()) {
    const previous = beats.at(-1)
    const isLast = k === phrases.length - 1
    const beat = { beatId: `${blockId}_beat_${String(k + 1).padStart(2, '0')}`, text: phrase, isBridgeBeat: false }
    const [first, last] = [found[0], found.at(-1)]
    if (!first || !last) {
      // The words are used up: what is left of the text shares the block in proportion.
      const from = previous?.wallEndMs ?? startMs
      const to = isLast ? endMs : startMs + Math.round(((endMs - startMs) * (k + 1)) / phrases.length)
      const times = { speechStartMs: from, speechEndMs: to, wallStartMs: from, wallEndMs: to }
      const at = { startWordIndex: nextWordIndex, endWordIndex: nextWordIndex }
      beats.push({ ...beat, ...at, ...times, pauseBeforeMs: 0, pauseAfterMs: 0 })
      found = findPhrase(phrases[k + 1] ?? '', words, cursor, SEARCH)
      continue
    }
    cursor = words.indexOf(last, cursor) + 1
    nextWordIndex = last.wordIndex + 1
    found = findPhrase(phrases[k + 1] ?? '', words, cursor, SEARCH)

    const [speechStartMs, speechEndMs] = [first.startMs, last.endMs]
    const lastSpeechEnd = previous?.speechEndMs ?? startMs
    const nextSpeech = isLast ? endMs : (found[0]?.startMs ?? speechEndMs)
    const pauseBeforeMs = Math.max(0, speechStartMs - lastSpeechEnd)
    const pauseAfterMs = Math.max(0, nextSpeech - speechEndMs)
    const wallStartMs = wallStart(speechStartMs, lastSpeechEnd, pauseBeforeMs)
    const wallEndMs = isLast ? endMs : wallEnd(speechEndMs, nextSpeech, pauseAfterMs)
    if (previous && pauseBeforeMs <= LONG_PAUSE_MS) previous.wallEndMs = wallStartMs
    beats.push({
      ...beat,
      startWordIndex: first.wordIndex,
      endWordIndex: last.wordIndex,
      ...{ speechStartMs, speechEndMs, wallStartMs, wallEndMs, pauseBeforeMs, pauseAfterMs },
    })
  }
  Object.assign(beats[0] as WordLockedBeat, { wallStartMs: startMs })
  Object.assign(beats.at(-1) as WordLockedBeat, { wallEndMs: endMs })
  return beats.flatMap((beat, i) => {
    const next = beats[i + 1]
    return next && next.speechStartMs - beat.speechEndMs > LONG_PAUSE_MS ? [beat, bridge(beat, next)] : [beat]
  })
}
