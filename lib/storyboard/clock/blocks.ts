import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { BlocoStoryboard, PapelVisual } from '@/comum/storyboard'
import { acharPalavras } from '@/comum/texto'
import { paraMs } from '@/lib/narracao/alinhamento'
import { type DirectorConfig, QV_DIRECTOR_CONFIG } from '@/lib/storyboard/record'
import { validateContinuousAudioTimeline } from './audio-clock'
import { CONTRAST_WORDS, countSentences, countVisualIdeas, importanceOf, purposeOf, sentencesOf } from './block-reading'
import { createMicroShots } from './micro-shots'
import { assignRoles } from './roles'
import { wordsBetween } from './spoken-words'
import { timedSpan } from './timed-span'
import type { SpokenPiece } from './told-again'

/** When a narration's words and sentences are heard. Where milliseconds are given, they hold over the seconds. */
interface NarrationTiming extends Pick<AlinhamentoNarracao, 'words' | 'totalDurationSec' | 'totalDurationMs'> {
  sentences: (SpokenPiece & { startMs?: number; endMs?: number })[]
}

/** Text on two clocks: the time it fills on the screen, and the time in which it is spoken. */
interface Passage {
  text: string
  startMs: number
  endMs: number
  speechStartMs: number
  speechEndMs: number
  asBefore?: boolean | undefined
}

const PAUSE_MS = 600
const LONGEST_PASSAGE_MS = 60_000
const SHORTEST_BLOCK_MS = 2000
/** Beside pictures that stay, a new line has none that is cut for it. */
const SHORTEST_NEW_LINE_MS = 1000
const HOOK_END_MS = 60_000

/**
 * Sentences spoken without a pause belong together; each group lasts until the next one is heard. A voice that never
 * pauses, as in every estimated timing, gets a new group each minute, so that no text strays from its sound.
 */
function passagesBetweenPauses({ sentences }: NarrationTiming, totalMs: number): Passage[] {
  const groups: NarrationTiming['sentences'][] = []
  for (const sentence of sentences) {
    const group = groups.at(-1)
    const first = group?.[0]
    const last = group?.at(-1)
    const goesOn =
      first &&
      last &&
      !first.asBefore &&
      !sentence.asBefore &&
      paraMs(sentence.startSec - last.endSec) < PAUSE_MS &&
      paraMs(sentence.endSec - first.startSec) <= LONGEST_PASSAGE_MS
    if (goesOn) group.push(sentence)
    else groups.push([sentence])
  }
  const spoken = groups.map((group) => ({
    text: group
      .map(({ text }) => text)
      .join(' ')
      .trim(),
    speechStartMs: group[0]?.startMs ?? paraMs(group[0]?.startSec ?? 0),
    speechEndMs: group.at(-1)?.endMs ?? paraMs(group.at(-1)?.endSec ?? 0),
    asBefore: group[0]?.asBefore,
  }))
  return spoken.map((group, i) => ({
    ...group,
    startMs: i === 0 ? 0 : group.speechStartMs,
    endMs: spoken[i + 1]?.speechStartMs ?? totalMs,
  }))
}

/** A text in two: where its thought first turns, else between its middle sentences; null when neither gives two parts. */
function halves(text: string): [string, string] | null {
  const sentences = sentencesOf(text)
  if (sentences.length < 2) return null
  const turn = acharPalavras(text, CONTRAST_WORDS)[0]?.indice ?? 0
  const middle = Math.ceil(sentences.length / 2)
  const ways: [string, string][] = [
    [text.slice(0, turn).trim(), text.slice(turn).trim()],
    [sentences.slice(0, middle).join(' '), sentences.slice(middle).join(' ')],
  ]
  return ways.find((parts) => parts.every((part) => part.length > 10)) ?? null
}

const countWords = (text: string): number => text.split(/\s+/).length

/** When the second part of a passage begins to be heard, where its words are those that were aligned. */
function beginningOf(
  [first, second]: [string, string],
  { speechStartMs, speechEndMs }: Passage,
  words: NarrationTiming['words'],
): number | undefined {
  const own = wordsBetween(words, speechStartMs / 1000, speechEndMs / 1000)
  const next = own.length === countWords(first) + countWords(second) ? own[countWords(first)] : undefined
  return next && (next.startMs ?? paraMs(next.startSec))
}

function splitLongPassage(passage: Passage, config: DirectorConfig, words: NarrationTiming['words']): Passage[] {
  const { text, startMs, endMs, speechStartMs, speechEndMs } = passage
  const tooLong =
    endMs - startMs > config.splitBlockDuration * 1000 ||
    text.length > config.splitBlockMaxChars ||
    sentencesOf(text).length > config.splitBlockMaxSentences
  const parts = tooLong && !passage.asBefore && halves(text)
  if (!parts) return [passage]
  const share = parts[0].length / text.length
  const heard = beginningOf(parts, passage, words)
  const cut = heard ?? startMs + Math.round((endMs - startMs) * share)
  const speechCut = heard ?? speechStartMs + Math.round((speechEndMs - speechStartMs) * share)
  const first = { text: parts[0], startMs, endMs: cut, speechStartMs, speechEndMs: speechCut }
  const second = { text: parts[1], startMs: cut, endMs, speechStartMs: speechCut, speechEndMs }
  return [first, second].flatMap((part) => splitLongPassage(part, config, words))
}

/** Too short for a picture of its own: such a passage joins the one before. */
function foldShortPassages(passages: Passage[]): Passage[] {
  const kept: Passage[] = []
  for (const passage of passages) {
    const before = kept.at(-1)
    const shortest = before?.asBefore ? SHORTEST_NEW_LINE_MS : SHORTEST_BLOCK_MS
    if (!before || passage.asBefore || passage.endMs - passage.startMs >= shortest) kept.push({ ...passage })
    else {
      before.text = `${before.text} ${passage.text}`.trim()
      before.endMs = passage.endMs
      before.speechEndMs = passage.speechEndMs
    }
  }
  return kept
}

/** A block with as many micro-shots as its length and its text ask for. */
export function createBlock(
  blockId: string,
  passage: Passage,
  words: NarrationTiming['words'],
  config: DirectorConfig,
  previousRole: PapelVisual | undefined,
): BlocoStoryboard {
  const { text, startMs, endMs, speechStartMs, speechEndMs } = passage
  const span = timedSpan(startMs, endMs)
  const importance = importanceOf(text)
  const secondsPerImage = startMs < HOOK_END_MS ? config.hookImageDuration : config.targetImageDuration
  const mostShots = importance === 'climax' ? config.maxDenseShotsPerBlock : config.maxNormalShotsPerBlock
  const shotCount = Math.min(Math.max(Math.round(span.duration / secondsPerImage), 1), mostShots)
  const roles = assignRoles(shotCount, text, importance, previousRole)
  return {
    blockId,
    text,
    ...span,
    activeSpeechMs: speechEndMs - speechStartMs,
    shotCount,
    sentenceCount: countSentences(text),
    visualIdeaCount: countVisualIdeas(text),
    importance,
    narrativePurpose: purposeOf(text, importance),
    status: 'pending',
    shots: createMicroShots({ blockId, text, startMs, endMs }, roles, words, config.minImageDuration),
  }
}

/**
 * Cuts a narration into blocks that follow its pauses and turns of thought and tile it from 0 to its end,
 * each with its micro-shots. `previousRoles` are those of pictures that come before, if any.
 */
export function extractTimedNarrativeBlocks(
  alignment: NarrationTiming,
  config = QV_DIRECTOR_CONFIG,
  previousRoles: readonly PapelVisual[] = [],
): BlocoStoryboard[] {
  const totalMs = alignment.totalDurationMs || paraMs(alignment.totalDurationSec)
  const passages = passagesBetweenPauses(alignment, totalMs).flatMap((passage) =>
    splitLongPassage(passage, config, alignment.words),
  )
  const blocks: BlocoStoryboard[] = []
  let previousRole = previousRoles.at(-1)
  for (const passage of foldShortPassages(passages)) {
    const blockId = `block_${String(blocks.length + 1).padStart(3, '0')}`
    const block = createBlock(blockId, passage, alignment.words, config, previousRole)
    previousRole = block.shots.at(-1)?.role
    blocks.push(block)
  }
  if (blocks.length > 0) validateContinuousAudioTimeline(blocks, totalMs)
  return blocks
}
