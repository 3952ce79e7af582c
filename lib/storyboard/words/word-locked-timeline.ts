import path from 'node:path'
import type {
  SemanticSyncRepairResult,
  ShotTimingValidation,
  WordLockedValidation,
} from '@/comum/contratos/linha-do-tempo'
import { type BlocoStoryboard, type StoryboardProfissional, TOLERANCE_MS } from '@/comum/storyboard'
import { arredondar } from '@/comum/texto'
import { msToFrames } from '@/lib/storyboard/clock/frame-timeline'
import { retimeBlock, timedSpan } from '@/lib/storyboard/clock/timed-span'
import { backUpStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { type AlignedWord, readAlignment, wordsWithin } from './aligned-words'
import { assignShotsToBeats, type ShotWordAssignment, scoreShotTiming, VALID_SCORE } from './shot-words'
import { buildWordLockedBeats } from './word-beats'

type Log = (line: string) => void

const averageOf = (validations: ShotTimingValidation[]): number =>
  validations.reduce((sum, { timingScore }) => sum + timingScore, 0) / Math.max(1, validations.length)

const countInvalid = (validations: ShotTimingValidation[]): number =>
  validations.filter(({ isValid }) => !isValid).length

/** Checks the times of a storyboard against the words of its narration. */
export function validateWordLockedTimeline(
  { blocks }: StoryboardProfissional,
  words: AlignedWord[],
  audioDurationMs: number,
): WordLockedValidation {
  let visualDurationMs = 0
  const validations = blocks.flatMap((block) => {
    const beats = buildWordLockedBeats(block, wordsWithin(words, block)).filter(({ isBridgeBeat }) => !isBridgeBeat)
    const assigned = assignShotsToBeats(block, beats)
    return block.shots.map((shot, i) => {
      visualDurationMs += shot.durationMs
      return scoreShotTiming(shot, assigned[i] as ShotWordAssignment, words)
    })
  })
  const average = averageOf(validations)
  const differenceMs = Math.abs(audioDurationMs - visualDurationMs)
  return {
    isValid: average >= VALID_SCORE && differenceMs <= TOLERANCE_MS,
    averageSyncScore: arredondar(average, 2),
    shotsBelowThreshold: countInvalid(validations),
    totalShots: validations.length,
    audioDurationMs,
    visualDurationMs,
    differenceMs,
    differenceFrames: msToFrames(differenceMs),
    validations,
  }
}

/** A gap of so many milliseconds between two shots is closed by the first of them. */
const GAP_MS = 50

/** Lays the shots of a block end to end, each beginning where its words want it. */
function joinShots(block: BlocoStoryboard): void {
  const { shots, startMs, endMs } = block
  for (const [i, shot] of shots.entries()) {
    const next = shots[i + 1]
    if (next && Math.abs(next.startMs - shot.endMs) > GAP_MS) shot.endMs = next.startMs
  }
  retimeBlock(block, startMs, endMs)
}

interface Locked {
  validations: ShotTimingValidation[]
  shotsRepositioned: number
  shotsDurationChanged: number
  shotsNeedNewImage: number
}

/** Puts the shots of a block on its words, in place. */
function lockBlock(block: BlocoStoryboard, words: AlignedWord[], log: Log): Locked {
  log(`Bloco ${block.blockId}: ${block.shots.length} shots, ${block.durationMs}ms`)
  const own = wordsWithin(words, block)
  log(`  → ${own.length} palavras no intervalo ${block.startMs}–${block.endMs}ms`)
  const all = buildWordLockedBeats(block, own)
  const beats = all.filter(({ isBridgeBeat }) => !isBridgeBeat)
  log(`  → ${all.length} beats (${all.length - beats.length} bridge)`)

  const result: Locked = { validations: [], shotsRepositioned: 0, shotsDurationChanged: 0, shotsNeedNewImage: 0 }
  for (const [i, place] of assignShotsToBeats(block, beats).entries()) {
    const shot = block.shots[i] as BlocoStoryboard['shots'][number]
    const { startMs, endMs } = shot
    const { semanticAnchorStartMs, semanticAnchorEndMs, sourceTextSpanText: text } = place
    const validation = scoreShotTiming({ startMs: place.wallStartMs, endMs: place.wallEndMs }, place, words)
    Object.assign(shot, timedSpan(place.wallStartMs, place.wallEndMs), {
      sourceTextSpan: { text, startMs: semanticAnchorStartMs, endMs: semanticAnchorEndMs },
      sourceWordStartIndex: place.startWordIndex,
      sourceWordEndIndex: place.endWordIndex,
      semanticAnchorStartMs,
      semanticAnchorEndMs,
      semanticSyncScore: validation.timingScore,
      wordLocked: true,
    })
    result.validations.push(validation)
    if (shot.startMs !== startMs) result.shotsRepositioned++
    if (shot.durationMs !== endMs - startMs) result.shotsDurationChanged++
    if (validation.isValid) continue
    log(`  ✗ ${shot.shotId} score=${validation.timingScore} — ${validation.reason}`)
    if (validation.timingScore < 0.5 && !shot.imagePath) result.shotsNeedNewImage++
  }
  joinShots(block)
  return result
}

/** What the last block may lack of the narration's end, or have too much, to be mended. */
const MOST_AT_THE_END_MS = 500
const SHORTEST_AT_THE_END_MS = 800

/** Closes the seams between blocks, and brings the last one to the end of the narration. */
function closeSeams(blocks: BlocoStoryboard[], totalMs: number, log: Log): void {
  for (const [i, block] of blocks.entries()) {
    const next = blocks[i + 1]
    if (next && next.startMs !== block.endMs) retimeBlock(block, block.startMs, next.startMs)
  }
  const last = blocks.at(-1)
  const missing = totalMs - (last?.endMs ?? totalMs)
  if (!last || !missing) return
  if (Math.abs(missing) > MOST_AT_THE_END_MS) {
    log(`Aviso: diferença grande (${missing}ms) no último bloco. Verifique o alinhamento.`)
    return
  }
  const { shots } = last
  const share = Math.round(missing / Math.max(1, shots.length))
  let cursor = last.startMs
  for (const shot of shots) {
    cursor += Math.max(SHORTEST_AT_THE_END_MS, shot.durationMs + share)
    shot.endMs = cursor
  }
  retimeBlock(last, last.startMs, totalMs)
  if (Math.abs(missing) > TOLERANCE_MS) {
    log(`Diferença ${missing}ms redistribuída entre ${shots.length} shots do último bloco.`)
  }
}

/**
 * Lets each picture of a project begin with the words that it shows. `store` gets the storyboard with its new times;
 * until then nothing has changed.
 */
export async function repairExistingShotTiming(
  slug: string,
  store: (slug: string, storyboard: StoryboardProfissional) => Promise<void> = saveProfessionalStoryboard,
): Promise<SemanticSyncRepairResult> {
  const lines: string[] = []
  const log = (line: string) => {
    console.log(`[SemanticSync ${slug}] ${line}`)
    lines.push(line)
  }
  log('=== WORD-LOCKED SEMANTIC TIMELINE REBUILDER ===')
  log('Carregando alinhamento de palavras...')
  const { words, method } = await readAlignment(slug)
  log(`${words.length} palavras alinhadas.`)
  const storyboard = await requireStoryboard(slug)
  const { copy, done } = await backUpStoryboard(slug, 'semantic-backup')
  log(done ? `Backup: ${path.basename(copy)}` : 'Aviso: backup não realizado (arquivo não existe ainda)')

  const { blocks, totalDurationMs } = storyboard
  const locked = blocks.filter(({ shots }) => shots.length).map((block) => lockBlock(block, words, log))
  if (locked.length) closeSeams(blocks, totalDurationMs, log)
  storyboard.version = 'professional-visual-director-v3-sample-accurate-timeline'
  await store(slug, storyboard)
  log('Storyboard salvo.')

  const validations = locked.flatMap((block) => block.validations)
  const count = (what: 'shotsRepositioned' | 'shotsDurationChanged' | 'shotsNeedNewImage') =>
    locked.reduce((sum, block) => sum + block[what], 0)
  const shots = blocks.flatMap((block) => block.shots)
  const visualDurationMs = shots.reduce((sum, { durationMs }) => sum + durationMs, 0)
  const differenceMs = Math.abs(totalDurationMs - visualDurationMs)
  const result = {
    slug,
    totalShotsProcessed: validations.length,
    shotsRepositioned: count('shotsRepositioned'),
    shotsDurationChanged: count('shotsDurationChanged'),
    shotsNeedNewImage: count('shotsNeedNewImage'),
    shotsBeyondThreshold: countInvalid(validations),
    averageSyncScore: arredondar(averageOf(validations), 2),
    audioDurationMs: totalDurationMs,
    visualDurationMs,
    differenceMs,
    differenceFrames: msToFrames(differenceMs),
    alignmentMethod: method,
  }
  const summary = {
    'Shots processados:': result.totalShotsProcessed,
    'Reposicionados:': result.shotsRepositioned,
    'Duração alterada:': result.shotsDurationChanged,
    'Precisam nova imagem:': result.shotsNeedNewImage,
    'Score médio:': result.averageSyncScore,
    'Abaixo do threshold:': result.shotsBeyondThreshold,
    'Diferença final:': `${differenceMs}ms (${result.differenceFrames} frames)`,
  }
  log('\nResumo:')
  for (const [label, value] of Object.entries(summary)) log(`  ${label.padEnd(25)}${value}`)
  return { ...result, validations, log: lines, backupPath: copy }
}
