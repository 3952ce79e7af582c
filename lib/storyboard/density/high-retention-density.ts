/*
 * Fills a stored storyboard with further pictures until its blocks are dense enough, then saves it
 * and reports the change. The storyboard is loaded once and altered in place: thin blocks first
 * get new shots between their own, then shots that are still too long are cut in two, and last all
 * are numbered anew. One Expansion object runs through both passes and carries the recent
 * categories and prompts and the last number given, so blocks must be handled in order. The
 * figures from before have to be taken ahead of the first change.
 */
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

/**
 * How many new pictures follow each of a block's own: they come where one would stay longest without them, and only where
 * all have time to be seen. Where even a cut in two would leave one too long, further ones are added.
 */
function shareOut(shots: ShotStoryboard[], wanted: number): number[] {
  const { shortestMs, longestMs } = DENSITY
  const added = shots.map(() => 0)
  // Every round gives one picture to the longest shot, so the lengths keep shrinking until one of
  // the limits ends the loop. A negative wanted is allowed: pictures are then added only for the
  // sake of longestMs. With no shots the maximum is -Infinity and the empty list is returned at
  // once.
  for (let missing = wanted; ; missing--) {
    // The length each piece would have if this shot got one more picture, hence 2 and not 1. A
    // shot of 16100 ms measures 8050, then 5367, then 4025 as pictures are given to it.
    const lengths = shots.map(({ durationMs }, i) => durationMs / ((added[i] ?? 0) + 2))
    const longest = Math.max(...lengths)
    if (longest < shortestMs || (missing <= 0 && longest <= longestMs)) return added
    // On a tie the earlier shot gets the picture.
    const i = lengths.indexOf(longest)
    added[i] = (added[i] ?? 0) + 1
  }
}

/** Where so many new pictures begin after one of a block's own: each with an idea, where one begins near. */
function cutsAfter({ startMs, endMs }: ShotStoryboard, count: number, beats: DensityBeat[]): number[] {
  const { shortestMs, longestMs } = DENSITY
  // The moment an idea begins is set halfway through the pause before it: if one ends at 4900 and
  // the next starts at 5200, the cut may fall at 5050. The first idea uses its own start.
  const ideas = beats.map(({ semanticStartMs }, i) =>
    Math.round(((beats[i - 1]?.semanticEndMs ?? semanticStartMs) + semanticStartMs) / 2),
  )
  const cuts: number[] = []
  for (let left = count; left > 0; left--) {
    const from = cuts.at(-1) ?? startMs
    // Shares the rest evenly, measured anew from the last cut. From 0 to 12000 with two cuts the
    // first aims at 4000; if an idea pulls it to 5000, the second aims at 5000 + 7000 / 2 = 8500.
    const even = Math.round(from + (endMs - from) / (left + 1))
    // This piece must last shortestMs, and what follows must still fit into as many pieces as
    // there are cuts left, none above longestMs. The latest moment mirrors this with the two
    // limits swapped.
    const earliest = Math.max(from + shortestMs, endMs - left * longestMs)
    const latest = Math.min(from + longestMs, endMs - left * shortestMs)
    const away = (ms: number) => Math.abs(ms - even)
    const near = ideas.filter((ms) => ms >= earliest && ms <= latest).sort((a, b) => away(a) - away(b))
    // Without an idea inside the window, or with an empty window, the even share decides.
    cuts.push(near[0] ?? even)
  }
  return cuts
}

/** The idea that is told longest between two moments, or next to them. */
const toldBetween = (startMs: number, endMs: number, beats: DensityBeat[]): DensityBeat => {
  // Overlap in ms, negative where an idea lies outside the span: 1000–4000 against 5000–8000 gives
  // -1000. The maximum is therefore the nearest idea when none overlaps.
  const shared = beats.map((beat) => Math.min(endMs, beat.semanticEndMs) - Math.max(startMs, beat.semanticStartMs))
  // Needs at least one idea; with an empty list the index is -1 and the cast would hide an
  // undefined result. Both callers check for that first.
  return beats[shared.indexOf(Math.max(...shared))] as DensityBeat
}

/** Gives a thin block the pictures that it lacks. Its own stay with their words; the new ones come between them. */
function expandBlock(block: BlocoStoryboard, words: AlignedWord[], expansion: Expansion, log: Log): void {
  const { blockId, startMs, endMs, durationMs, shots } = block
  log(`Expandindo bloco ${blockId} (${shots.length} → ?)`)
  const beats = extractDensityBeats(block, words)
  const target = targetShotCount(durationMs, beats.length)
  log(`  beats: ${beats.length}, target: ${target} shots`)
  // Without ideas the block stays as it is, and splitLongShots cuts its long shots later.
  if (!beats.length) return
  const added = shareOut(shots, target - shots.length)
  // Done before the first new picture is chosen, so that the block's later shots count too, by the
  // category of their role. Nothing is remembered again when no picture will be added.
  if (added.some(Boolean)) for (const shot of shots) rememberShot(expansion, shot, true)
  // Runs through the whole block, not anew for each shot, so the framings go from wide to medium
  // to close-up and then stay there.
  let variant = 0
  const add = (startMs: number, endMs: number): ShotStoryboard => {
    const beat = toldBetween(startMs, endMs, beats)
    const category = chooseDensityCategory(beat.possibleVisualCategories, expansion.recentCategories) ?? ''
    const kind = { variant: variant++, role: roleForCategory(category) }
    const shot = createExpansionShot(block, { startMs, endMs }, beat, kind, expansion)
    remember(expansion, category, shot.prompt ?? '')
    const seconds = Math.round(shot.durationMs / 100) / 10
    log(`  + Novo shot ${shot.shotId}: ${beat.possibleVisualCategories[0]} [${seconds}s]`)
    return shot
  }
  block.shots = shots.flatMap((shot, i) => {
    const cuts = cutsAfter(shot, added[i] ?? 0, beats)
    // Each new picture lasts to the next cut, the final one to the shot's old end. This must come
    // before the shot's own end is moved, or that old end would be lost.
    const further = cuts.map((cut, k) => add(cut, cuts[k + 1] ?? shot.endMs))
    shot.endMs = cuts[0] ?? shot.endMs
    // Looked up after the shortening, so it fits what the shot still covers; a span that the shot
    // already has is kept.
    const { sourceText: text, semanticStartMs, semanticEndMs } = toldBetween(shot.startMs, shot.endMs, beats)
    shot.sourceTextSpan ??= { text, startMs: semanticStartMs, endMs: semanticEndMs }
    return [shot, ...further]
  })
  // Above, only endMs of a shortened shot was set, so its durationMs still holds the old length
  // when the block is retimed within its unchanged bounds.
  retimeBlock(block, startMs, endMs)
  block.shotCount = block.shots.length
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
    // Prefers the idea being told at the cut, then the one told longest in the second half, then a
    // general view if the block has no ideas.
    const beat =
      beats.find(({ semanticStartMs, semanticEndMs }) => semanticStartMs <= middle && middle <= semanticEndMs) ??
      (beats.length ? toldBetween(middle, endMs, beats) : complementaryView(block, middle, endMs))
    const category = chooseDensityCategory(beat.possibleVisualCategories, expansion.recentCategories) ?? ''
    // Variant 1 gives the second half the medium framing, and the idea's second category where it
    // has one.
    const added = { variant: 1, role: roleForCategory(category) }
    const second = createExpansionShot(block, { startMs: middle, endMs }, beat, added, expansion)
    // The first half is a copy that keeps the shot's id and image; only the second half gets a new
    // id.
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
    // Shots of every block are remembered, thin or not, so a new picture is weighed against what
    // comes just before it.
    for (const shot of block.shots) rememberShot(expansion, shot)
    if (thin.has(block.blockId)) expandBlock(block, words, expansion, log)
  }
  // Runs after all thin blocks are filled, so it sees the shots that remain too long there as well
  // as those in blocks that were never thin.
  for (const block of blocks) splitLongShots(block, words, expansion, log)
  const shots = blocks.flatMap((block) => block.shots)
  // Inserted shots shift all later ones, so the numbers are given afresh across blocks, starting
  // from 1.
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
  // Copied before anything is altered or stored. If no copy could be made, a warning goes to the
  // log and the work goes on.
  const { copy, done } = await backUpStoryboard(slug, 'density-backup')
  log(done ? `Backup: ${path.basename(copy)}` : 'Aviso: backup não criado')

  // Taken now because expand changes this very object. The shots are counted from the blocks,
  // while originalShotCount repeats the total that the record states; the number of new shots
  // rests on the count.
  const before = { ...shotLengths(storyboard), shots: storyboard.blocks.flatMap(({ shots }) => shots).length }
  const lowDensityRanges = detectLowVisualDensityRanges(storyboard, words)
  log(`${lowDensityRanges.length} blocos com baixa densidade detectados`)
  expand(storyboard, lowDensityRanges, words, expansion, log)
  // If storing fails, the error reaches the caller and no report is made.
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
  // The longest label has 21 characters, so padding to 23 lines up the values with a gap of at
  // least two.
  for (const [label, value] of Object.entries(summary)) log(`  ${label.padEnd(23)}${value}`)
  return { ...result, lowDensityRanges, validationReport, log: lines, backupPath: copy }
}
