import type { AlinhamentoNarracao, FraseFalada, PalavraAlinhada } from '@/comum/narracao'
import type { TimelineShot, TimelineVisual } from '@/comum/storyboard'
import { arredondar } from '@/comum/texto'
import { tellsTheSame, wordsBetween } from '@/lib/storyboard/clock/spoken-words'
import { lerTimelineExistente, salvarTimeline } from '@/lib/storyboard/timeline-store'

/** How long a shot may stay, in seconds. */
const PROFILES = {
  quality: { min: 2, idealMin: 2.5, idealMax: 4, max: 4.5, label: 'quality (2.5–4.5s/shot)' },
  normal: { min: 5, idealMin: 6, idealMax: 10, max: 13, label: 'normal (5–13s/shot)' },
}

const ROLES = ['establishing', 'medium', 'closeup']

/** Text with the time in which it is heard, in seconds. */
interface Piece {
  text: string
  start: number
  end: number
}

const toSeconds = (value: number): number => arredondar(value, 3)

const lengthOf = ({ start, end }: Piece): number => toSeconds(end - start)

const joinTexts = (a: string, b: string): string => `${a} ${b}`.trim()

/** Too short a piece joins the next one, and the last one joins the one before. */
function mergeShortPieces(pieces: Piece[], min: number): Piece[] {
  const kept: Piece[] = []
  let waiting: Piece | undefined
  for (const piece of pieces) {
    const whole: Piece = waiting ? { ...piece, start: waiting.start, text: joinTexts(waiting.text, piece.text) } : piece
    waiting = lengthOf(whole) < min ? whole : undefined
    if (!waiting) kept.push(whole)
  }
  if (!waiting) return kept
  const last = kept.pop()
  return [...kept, last ? { ...last, end: waiting.end, text: joinTexts(last.text, waiting.text) } : waiting]
}

/** Cuts a piece into parts between its words; each part has at least one. */
function splitAtWords({ text, start, end }: Piece, words: PalavraAlinhada[], parts: number): Piece[] {
  const nominal = (end - start) / parts
  const pieces: Piece[] = []
  let cursor = start
  let taken = 0
  for (let part = 1; part <= parts; part++) {
    const most = words.length - (parts - part)
    let next = taken + 1
    while (next < most && (part === parts || (words[next]?.startSec ?? end) < cursor + nominal)) next++
    const ours = words.slice(taken, next)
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
  if (length <= max) return [piece]
  const parts = Math.ceil(length / idealMax)
  const from = piece.start - 0.01
  const until = piece.end + 0.01
  const own = wordsBetween(words, from, until).filter(({ startSec, endSec }) => startSec >= from && endSec <= until)
  return own.length < parts ? splitEvenly(piece, parts) : splitAtWords(piece, own, parts)
}

/** The pieces as shots that tile the narration: each begins where the one before ends. */
const toShots = (pieces: Piece[], total: number): TimelineShot[] =>
  pieces.map(({ text, end }, i) => {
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
 * Takes over the finished prompts of an earlier plan with as many shots, but for lines that an edited script tells
 * elsewhere or no more.
 */
function keepReadyPrompts(shots: TimelineShot[], earlier: TimelineVisual | null): void {
  if (earlier?.shots?.length !== shots.length) return
  for (const [i, shot] of shots.entries()) {
    const before = earlier.shots[i]
    if (before?.status !== 'prompt_ready' || !before.imagePrompt) continue
    if (before.narrationExcerpt && !tellsTheSame(shot.narrationExcerpt, before.narrationExcerpt)) continue
    const { status, imagePrompt, motionPrompt } = before
    Object.assign(shot, { status, imagePrompt, motionPrompt, visualRole: before.visualRole || shot.visualRole })
  }
}

function findFaults(shots: TimelineShot[], total: number): string[] {
  const sum = shots.reduce((seconds, { durationSec }) => seconds + durationSec, 0)
  const difference = Math.abs(sum - total)
  const faults = shots.filter(({ durationSec }) => durationSec <= 0).map((s) => `Shot ${s.globalIndex}: duração ≤ 0`)
  if (difference <= 0.15) return faults
  const [s, t, d] = [sum, total, difference].map((seconds) => seconds.toFixed(3))
  return [`Soma dos shots (${s}s) difere de totalDuration (${t}s) por ${d}s — acima da tolerância ±0.15s`, ...faults]
}

/**
 * Cuts an aligned narration into a flat list of shots and stores it as the project's timeline. Finished prompts of the
 * last one are kept unless `recriar` discards them.
 */
export async function planejarShotsVisuais(
  alignment: Pick<AlinhamentoNarracao, 'words' | 'totalDurationSec' | 'method'> & { sentences: FraseFalada[] },
  slug: string,
  log: (message: string) => void = () => {},
  { qualityMode = true, recriar = false, inWork = false } = {},
): Promise<TimelineVisual> {
  const { sentences, words, totalDurationSec } = alignment
  const profile = PROFILES[qualityMode ? 'quality' : 'normal']
  log(`Planejando shots [${profile.label}] — ${sentences.length} frases, ${totalDurationSec.toFixed(1)}s total...`)

  const spoken = sentences
    .filter(({ startSec, endSec }) => endSec > startSec)
    .map(({ text, startSec, endSec }) => ({ text, start: startSec, end: endSec }))
  const merged = mergeShortPieces(spoken, profile.min)
  log(`Fusão: ${merged.length} candidatos`)

  const pieces = merged.flatMap((piece) => splitLongPiece(piece, words, profile))
  const ideal = Math.round(totalDurationSec / ((profile.idealMin + profile.idealMax) / 2))
  log(`Divisão: ${pieces.length} shots (meta: ${ideal} ideal)`)

  const shots = toShots(pieces, toSeconds(totalDurationSec))
  // What an interrupted run has finished, and over it what the project lives by: its user may have had it written anew.
  if (inWork) keepReadyPrompts(shots, await lerTimelineExistente(slug, true))
  if (!recriar) keepReadyPrompts(shots, await lerTimelineExistente(slug))
  const kept = shots.filter(({ status }) => status === 'prompt_ready').length
  if (kept > 0) log(`Preservados ${kept} prompts prontos de execução anterior`)
  for (const fault of findFaults(shots, totalDurationSec)) log(`AVISO: ${fault}`)

  const timeline: TimelineVisual = {
    totalDurationSec: toSeconds(totalDurationSec),
    totalShots: shots.length,
    alignmentMethod: alignment.method,
    createdAt: new Date().toISOString(),
    shots,
  }
  await salvarTimeline(slug, timeline, inWork)
  const average = (totalDurationSec / Math.max(shots.length, 1)).toFixed(1)
  log(`Timeline salva: ${shots.length} shots de ${average}s médios`)
  return timeline
}
