import path from 'node:path'
import type { DensityExpansionResult, LowDensityRange } from '@/comum/contratos/linha-do-tempo'
import type { BlocoStoryboard, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { retimeBlock } from '@/lib/storyboard/clock/timed-span'
import { backUpStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { type AlignedWord, alignScriptWordsToAudio } from '@/lib/storyboard/words/aligned-words'
import { type DensityBeat, extractDensityBeats } from './density-beats'
import {
  DENSITY,
  detectLowVisualDensityRanges,
  isLong,
  shotLengths,
  targetShotCount,
  validateHighRetentionVisualTimeline,
} from './density-check'
import { roleForCategory } from './density-templates'
import {
  beginExpansion,
  chooseDensityCategory,
  createExpansionShot,
  type Expansion,
  remember,
  rememberShot,
} from './expansion-shot'

type Log = (line: string) => void

/** The time of one picture in a block, and the idea that is told in its middle. */
interface Slot {
  startMs: number
  endMs: number
  beat: DensityBeat
}

/** Where pictures that a block has already begin, by their slot. */
type OwnStarts = Map<number, number>

/**
 * The times of so many pictures on a block's beats, each long enough to be seen and short enough to hold. Those that it
 * has already begin where they did: one that stays too long before them is cut in two later.
 */
function slotsOnBeats(block: BlocoStoryboard, beats: DensityBeat[], count: number, own?: OwnStarts): Slot[] {
  const { startMs, endMs } = block
  const [first] = beats
  if (!first) return []
  const { shortestMs, longestMs } = DENSITY
  const beatAt = (i: number) => beats[Math.min(i, beats.length - 1)] as DensityBeat
  let cursor = startMs
  return Array.from({ length: count }, (_, i) => {
    const from = cursor
    const at = Math.floor((i * beats.length) / count)
    const middle = Math.round((beatAt(at).semanticEndMs + beatAt(at + 1).semanticStartMs) / 2)
    const next = own?.get(i + 1)
    const end = next === undefined ? Math.min(middle, cursor + longestMs) : Math.min(next, cursor + 2 * longestMs)
    const roomForLater = endMs - (count - i - 1) * shortestMs
    cursor = Math.min(roomForLater, Math.max(cursor + shortestMs, end))
    if (i === count - 1) cursor = endMs
    const beat = beats.findLast(({ semanticStartMs }) => semanticStartMs <= (from + cursor) / 2) ?? first
    return { startMs: from, endMs: cursor, beat }
  })
}

/** The slots of the pictures that a block has already: in their order, each as near to its words as it can be. */
function slotsOfOwn({ shots }: BlocoStoryboard, slots: Slot[]): OwnStarts {
  const taken: OwnStarts = new Map()
  let slot = -1
  for (const [i, { startMs }] of shots.entries()) {
    const last = slots.length - (shots.length - i)
    const away = (at: number) => Math.abs((slots[at]?.startMs ?? 0) - startMs)
    slot++
    while (slot < last && away(slot + 1) < away(slot)) slot++
    taken.set(slot, startMs)
  }
  return taken
}

/** Gives a thin block the pictures that it lacks. Its own stay with their words; the new ones come between them. */
function expandBlock(block: BlocoStoryboard, words: AlignedWord[], expansion: Expansion, log: Log): void {
  const { blockId, startMs, endMs, durationMs, shots } = block
  log(`Expandindo bloco ${blockId} (${shots.length} → ?)`)
  const beats = extractDensityBeats(block, words)
  const target = targetShotCount(durationMs, beats.length)
  log(`  beats: ${beats.length}, target: ${target} shots`)
  const count = Math.max(target, shots.length)
  const own = slotsOfOwn(block, slotsOnBeats(block, beats, count))
  const slots = slotsOnBeats(block, beats, count, own)
  if (slots.length > shots.length) for (const shot of shots) rememberShot(expansion, shot, true)
  let variant = 0
  for (const [i, { beat, ...place }] of slots.entries()) {
    if (own.has(i)) continue
    const category = chooseDensityCategory(beat.possibleVisualCategories, expansion.recentCategories) ?? ''
    const added = { variant: variant++, role: roleForCategory(category) }
    const shot = createExpansionShot(block, place, beat, added, expansion)
    shots.splice(i, 0, shot)
    remember(expansion, category, shot.prompt ?? '')
    const seconds = Math.round(shot.durationMs / 100) / 10
    log(`  + Novo shot ${shot.shotId}: ${beat.possibleVisualCategories[0]} [${seconds}s]`)
  }
  for (const [i, { endMs, beat }] of slots.entries()) {
    const shot = shots[i] as ShotStoryboard
    const { sourceText: text, semanticStartMs, semanticEndMs } = beat
    shot.endMs = endMs
    shot.sourceTextSpan ??= { text, startMs: semanticStartMs, endMs: semanticEndMs }
  }
  retimeBlock(block, startMs, endMs)
  block.shotCount = shots.length
}

/** What a picture shows where a block's text gives no idea. */
const complementaryView = ({ text }: BlocoStoryboard, startMs: number, endMs: number): DensityBeat => ({
  beatId: '',
  sourceText: text.slice(0, 60),
  startWordIndex: 0,
  endWordIndex: 0,
  semanticStartMs: startMs,
  semanticEndMs: endMs,
  mainVerb: 'depicts',
  mandatoryEntities: [],
  visualMeaning: 'complementary view',
  possibleVisualCategories: ['underground_cutaway'],
})

/** Cuts every picture that stays too long in two: itself and a new one. */
function splitLongShots(block: BlocoStoryboard, words: AlignedWord[], expansion: Expansion, log: Log): void {
  const { blockId, shots } = block
  const long = shots.filter(isLong).length
  if (!long) return
  log(`Bloco ${blockId}: ${long} shots acima de 5s → dividindo`)
  const beats = extractDensityBeats(block, words)
  const split = (shot: ShotStoryboard): ShotStoryboard[] => {
    const { startMs, endMs, durationMs } = shot
    const middle = startMs + Math.round(durationMs / 2)
    const beat =
      beats.find(({ semanticStartMs, semanticEndMs }) => semanticStartMs <= middle && middle <= semanticEndMs) ??
      beats[Math.floor(beats.length / 2)] ??
      complementaryView(block, middle, endMs)
    const category = chooseDensityCategory(beat.possibleVisualCategories, expansion.recentCategories) ?? ''
    const added = { variant: 1, role: roleForCategory(category) }
    const second = createExpansionShot(block, { startMs: middle, endMs }, beat, added, expansion)
    return [{ ...shot, endMs: middle }, second]
  }
  block.shots = shots.flatMap((shot) => (isLong(shot) ? split(shot) : [shot]))
  block.shotCount = block.shots.length
  retimeBlock(block, block.startMs, block.endMs)
}

/** Adds the pictures that a storyboard lacks, in place. */
function expand(
  storyboard: StoryboardProfissional,
  lowDensityRanges: LowDensityRange[],
  words: AlignedWord[],
  expansion: Expansion,
  log: Log,
): void {
  const { blocks } = storyboard
  const thin = new Set(lowDensityRanges.map(({ blockId }) => blockId))
  for (const block of blocks) {
    for (const shot of block.shots) rememberShot(expansion, shot)
    if (thin.has(block.blockId)) expandBlock(block, words, expansion, log)
  }
  for (const block of blocks) splitLongShots(block, words, expansion, log)
  const shots = blocks.flatMap((block) => block.shots)
  for (const [i, shot] of shots.entries()) shot.globalShotNumber = i + 1
  storyboard.totalShots = shots.length
  storyboard.version = 'professional-visual-director-v3-sample-accurate-timeline'
}

/**
 * Gives every idea of a narration a picture of its own, and none that stays too long. `store` gets the denser
 * storyboard; until then nothing has changed.
 */
export async function expandStoryboardVisualDensity(
  slug: string,
  store: (slug: string, storyboard: StoryboardProfissional) => Promise<void> = saveProfessionalStoryboard,
): Promise<DensityExpansionResult> {
  const lines: string[] = []
  const log = (line: string) => {
    console.log(`[HighRetention ${slug}] ${line}`)
    lines.push(line)
  }
  log('=== HIGH-RETENTION VISUAL DENSITY PLANNER ===')
  const storyboard = await requireStoryboard(slug)
  const words = await alignScriptWordsToAudio(slug)
  const originalShotCount = storyboard.totalShots
  log(`${words.length} palavras alinhadas | ${originalShotCount} shots atuais`)
  const expansion = beginExpansion(slug, storyboard)
  log(`Bioma do projeto: "${expansion.biome}"`)
  const { copy, done } = await backUpStoryboard(slug, 'density-backup')
  log(done ? `Backup: ${path.basename(copy)}` : 'Aviso: backup não criado')

  const before = { ...shotLengths(storyboard), shots: storyboard.blocks.flatMap(({ shots }) => shots).length }
  const lowDensityRanges = detectLowVisualDensityRanges(storyboard, words)
  log(`${lowDensityRanges.length} blocos com baixa densidade detectados`)
  expand(storyboard, lowDensityRanges, words, expansion, log)
  await store(slug, storyboard)
  const { totalShots } = storyboard
  log(`Storyboard salvo. ${totalShots} shots total.`)

  const after = shotLengths(storyboard)
  const validationReport = validateHighRetentionVisualTimeline(storyboard, words)
  const result = {
    slug,
    originalShotCount,
    expandedShotCount: totalShots,
    newShotsCreated: totalShots - before.shots,
    shotsPreserved: before.shots,
    averageDurationMsBefore: before.average,
    averageDurationMsAfter: after.average,
    maxDurationMsBefore: before.max,
    maxDurationMsAfter: after.max,
  }
  const summary = {
    'Shots originais:': result.originalShotCount,
    'Shots finais:': result.expandedShotCount,
    'Novos criados:': result.newShotsCreated,
    'Preservados:': result.shotsPreserved,
    'Duração média antes:': `${before.average}ms`,
    'Duração média depois:': `${after.average}ms`,
    'Maior shot antes:': `${before.max}ms`,
    'Maior shot depois:': `${after.max}ms`,
    'Score semântico:': validationReport.semanticSyncScore,
  }
  log('\nResumo:')
  for (const [label, value] of Object.entries(summary)) log(`  ${label.padEnd(23)}${value}`)
  return { ...result, lowDensityRanges, validationReport, log: lines, backupPath: copy }
}
