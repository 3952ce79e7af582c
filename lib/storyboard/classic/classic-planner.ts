/*
 * Turns the timed sentences of a narration into consecutive shots whose lengths suit a chosen
 * profile. Sentences that take no time are dropped, short ones are merged with a neighbour, and
 * long ones are then cut, at word boundaries where enough words are known and evenly otherwise.
 * Merging comes first because a merged piece may itself be too long. The last step closes the gaps
 * between pieces, so the shots run from 0 to the total duration. Faults found in the result are
 * only logged; the plan is returned all the same.
 */
import type { AlinhamentoNarracao, PalavraAlinhada } from '@/comum/narracao'
import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import { arredondar } from '@/comum/texto'
import { wordsBetween } from '@/lib/storyboard/clock/spoken-words'
import type { SpokenPiece } from '@/lib/storyboard/clock/told-again'

/** How long a shot may stay, in seconds. */
const PROFILES = {
  quality: { min: 2, idealMin: 2.5, idealMax: 4, max: 4.5, label: 'quality (2.5–4.5s/shot)' },
  normal: { min: 5, idealMin: 6, idealMax: 10, max: 13, label: 'normal (5–13s/shot)' },
}

/**
 * Assigned in rotation by shot index, whatever the shot says.
 */
const ROLES = ['establishing', 'medium', 'closeup']

/** Text with the time in which it is heard, in seconds. */
interface Piece {
  text: string
  start: number
  end: number
  /**
   * Such a piece is neither held back for being short nor cut for being long, though a short
   * neighbour can still be joined to it.
   */
  asBefore?: boolean | undefined
}

const toSeconds = (value: number): number => arredondar(value, 3)

/**
 * Rounded before it is compared with a limit: 8.3 - 3.8 leaves a tiny excess over 4.5 in floating
 * point, which would otherwise cut a piece that just fits.
 */
const lengthOf = ({ start, end }: Piece): number => toSeconds(end - start)

const joinTexts = (a: string, b: string): string => `${a} ${b}`.trim()

/** Too short a piece joins the next one, and the last one joins the one before. */
function mergeShortPieces(pieces: Piece[], min: number): Piece[] {
  const kept: Piece[] = []
  let waiting: Piece | undefined
  for (const piece of pieces) {
    // The joined piece runs from the start of the waiting one, so a silence between the two is
    // taken in. It may still be too short and go on waiting: with a minimum of 2, pieces of 0.8,
    // 0.8 and 1 second become one of 2.6.
    const whole: Piece = waiting ? { ...piece, start: waiting.start, text: joinTexts(waiting.text, piece.text) } : piece
    waiting = !whole.asBefore && lengthOf(whole) < min ? whole : undefined
    if (!waiting) kept.push(whole)
  }
  if (!waiting) return kept
  // A short remainder extends the last kept piece. If none was kept, it stands alone, however
  // short.
  const last = kept.pop()
  return [...kept, last ? { ...last, end: waiting.end, text: joinTexts(last.text, waiting.text) } : waiting]
}

/** Cuts a piece into parts between its words; each part has at least one. */
function splitAtWords({ text, start, end }: Piece, words: PalavraAlinhada[], parts: number): Piece[] {
  // The caller must give at least as many words as parts, or some part would get none.
  const nominal = (end - start) / parts
  const pieces: Piece[] = []
  let cursor = start
  let taken = 0
  for (let part = 1; part <= parts; part++) {
    // Leaves one word for each part still to come.
    const most = words.length - (parts - part)
    let next = taken + 1
    // A word belongs to this part if it starts before the nominal end, counted from the actual
    // last cut. With one-second words from 0 and a nominal 3, the word at 3 opens the second part.
    // The last part takes all that remain.
    while (next < most && (part === parts || (words[next]?.startSec ?? end) < cursor + nominal)) next++
    const ours = words.slice(taken, next)
    // Inner parts end with their last word, so a pause after it falls to the next part; the last
    // one keeps the end of the piece.
    const until = part === parts ? end : (ours.at(-1)?.endSec ?? end)
    pieces.push({ text: ours.map(({ word }) => word).join(' ') || text, start: cursor, end: toSeconds(until) })
    taken = next
    cursor = until
  }
  return pieces
}

const splitEvenly = ({ text, start, end }: Piece, parts: number): Piece[] =>
  Array.from({ length: parts }, (_, i) => ({
    text: i === 0 ? text : `[continuação] ${text}`,
    start: toSeconds(start + (i * (end - start)) / parts),
    end: i === parts - 1 ? end : toSeconds(start + ((i + 1) * (end - start)) / parts),
  }))

function splitLongPiece(piece: Piece, words: PalavraAlinhada[], { max, idealMax }: typeof PROFILES.quality): Piece[] {
  const length = lengthOf(piece)
  if (length <= max || piece.asBefore) return [piece]
  // Rounding up keeps the average part within the ideal maximum: 9 seconds at 4 give 3 parts of 3.
  const parts = Math.ceil(length / idealMax)
  // Allows word times to stray a hundredth of a second beyond the sentence.
  const from = piece.start - 0.01
  const until = piece.end + 0.01
  const own = wordsBetween(words, from, until).filter(({ startSec, endSec }) => startSec >= from && endSec <= until)
  return own.length < parts ? splitEvenly(piece, parts) : splitAtWords(piece, own, parts)
}

/** The pieces as shots that tile the narration: each begins where the one before ends. */
const toShots = (pieces: Piece[], total: number): TimelineShot[] =>
  pieces.map(({ text, end }, i) => {
    // Taken from the previous end, not the piece's own start, so silences belong to the shot that
    // follows. A first piece of 1.2 to 4 becomes a shot of 0 to 4.
    const startSec = pieces[i - 1]?.end ?? 0
    const endSec = i === pieces.length - 1 ? total : end
    return {
      globalIndex: i + 1,
      sceneNumber: i + 1,
      startSec: toSeconds(startSec),
      endSec: toSeconds(endSec),
      durationSec: toSeconds(endSec - startSec),
      narrationExcerpt: text,
      visualRole: ROLES[i % ROLES.length] as string,
      status: 'pending',
    }
  })

/**
 * With no pieces at all the sum is 0, so any total above 0.15 is reported.
 */
function findFaults(shots: TimelineShot[], total: number): string[] {
  const sum = shots.reduce((seconds, { durationSec }) => seconds + durationSec, 0)
  const difference = Math.abs(sum - total)
  const faults = shots.filter(({ durationSec }) => durationSec <= 0).map((s) => `Shot ${s.globalIndex}: duração ≤ 0`)
  if (difference <= 0.15) return faults
  const [s, t, d] = [sum, total, difference].map((seconds) => seconds.toFixed(3))
  return [`Soma dos shots (${s}s) difere de totalDuration (${t}s) por ${d}s — acima da tolerância ±0.15s`, ...faults]
}

/** Cuts an aligned narration into a flat list of shots; nothing is stored yet. */
export function planejarShotsVisuais(
  alignment: Pick<AlinhamentoNarracao, 'words' | 'totalDurationSec' | 'method'> & { sentences: SpokenPiece[] },
  log: (message: string) => void = () => {},
  { qualityMode = true } = {},
): TimelineVisual {
  const { sentences, words, totalDurationSec } = alignment
  const profile = PROFILES[qualityMode ? 'quality' : 'normal']
  log(`Planejando shots [${profile.label}] — ${sentences.length} frases, ${totalDurationSec.toFixed(1)}s total...`)

  const spoken = sentences
    .filter(({ startSec, endSec }) => endSec > startSec)
    .map(({ text, startSec, endSec, asBefore }) => ({ text, start: startSec, end: endSec, asBefore }))
  const merged = mergeShortPieces(spoken, profile.min)
  log(`Fusão: ${merged.length} candidatos`)

  const pieces = merged.flatMap((piece) => splitLongPiece(piece, words, profile))
  // Serves only the log message; 9 seconds at an average of 3.25 give 3.
  const ideal = Math.round(totalDurationSec / ((profile.idealMin + profile.idealMax) / 2))
  log(`Divisão: ${pieces.length} shots (meta: ${ideal} ideal)`)

  const shots = toShots(pieces, toSeconds(totalDurationSec))
  for (const fault of findFaults(shots, totalDurationSec)) log(`AVISO: ${fault}`)
  return {
    totalDurationSec: toSeconds(totalDurationSec),
    totalShots: shots.length,
    alignmentMethod: alignment.method,
    createdAt: new Date().toISOString(),
    shots,
  }
}
