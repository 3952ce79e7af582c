import type { PalavraAlinhada } from '@/comum/narracao'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { paraMs } from '@/lib/narracao/alinhamento'
import { tellsTheSame } from './clock/spoken-words'
import { retimeBlock } from './clock/timed-span'
import type { ToldAgain } from './clock/told-again'

const withStatus = (block: BlocoStoryboard, shots: ShotStoryboard[]): BlocoStoryboard => ({
  ...block,
  shots,
  shotCount: shots.length,
  status: shots.every(({ status }) => status === 'done') ? 'done' : 'pending',
})

/** A block with all pictures of the earlier one that it tells again. In another narration they share its time in their old proportions. */
function takeOverBlock(
  block: BlocoStoryboard,
  { passage: before, from, to }: ToldAgain<BlocoStoryboard>,
  words: PalavraAlinhada[],
): BlocoStoryboard {
  const [last, next] = [words[from - 1], words[to]]
  // A few words more may be told with it, too few for a picture of their own.
  const startMs = Math.max(block.startMs, last ? paraMs(last.endSec) : 0)
  const endMs = Math.min(block.endMs, next ? paraMs(next.startSec) : block.endMs)
  const scale = (endMs - startMs) / (before.durationMs || 1)
  const shots = before.shots.map((shot) => ({
    ...shot,
    shotId: shot.shotId.replace(before.blockId, block.blockId),
    endMs: startMs + Math.round((shot.endMs - before.startMs) * scale),
  }))
  const taken = withStatus(block, shots)
  retimeBlock(taken, block.startMs, block.endMs)
  return taken
}

const textOf = ({ sourceTextSpan }: ShotStoryboard): string => sourceTextSpan?.text ?? ''

/** The shot with the finished prompt of an earlier one. */
function takeOverShot(shot: ShotStoryboard, before: ShotStoryboard | undefined): ShotStoryboard {
  if (shot.status === 'done' || before?.status !== 'done' || !before.prompt) return shot
  const { prompt, promptFinalEn, promptPtDebug, motionHint, imageStatus, imagePath } = before
  return {
    ...shot,
    ...{ prompt, promptFinalEn: promptFinalEn || prompt, promptPtDebug, motionHint: motionHint || shot.motionHint },
    ...{ status: 'done', imageStatus, imagePath },
  }
}

/** Where today's shots stood among the earlier ones. Before the first shot of all stands nothing. */
type Places = Map<ShotStoryboard | undefined, number>

/**
 * Finds the shots that have no prompt yet among the earlier ones by their line, wherever it stands now. One that was cut a
 * few words further on is known by its neighbour.
 */
function findLines(shots: ShotStoryboard[], before: ShotStoryboard[], places: Places): void {
  const shown = new Set(shots.map(({ prompt }) => prompt))
  const free = new Map<number, string>()
  const told = new Map<string, number[]>()
  for (const [place, shot] of before.entries()) {
    if (shown.has(shot.prompt)) continue // an interrupted run has copies of the project's own
    shown.add(shot.prompt)
    free.set(place, textOf(shot))
    told.set(textOf(shot), [...(told.get(textOf(shot)) ?? []), place])
  }
  const open = new Set(shots.filter(({ status }) => status !== 'done'))
  const take = (shot: ShotStoryboard, place = -1) => {
    if (free.delete(place) && open.delete(shot)) places.set(shot, place)
  }
  const takeBeside = (shot: ShotStoryboard, neighbour: ShotStoryboard | undefined, step: number) => {
    const place = (places.get(neighbour) ?? Number.NaN) + step
    if (open.has(shot) && tellsTheSame(textOf(shot), free.get(place) ?? '')) take(shot, place)
  }
  for (const shot of open) take(shot, told.get(textOf(shot))?.shift())
  for (const [i, shot] of shots.entries()) takeBeside(shot, shots[i - 1], 1)
  for (const [i, shot] of [...shots.entries()].reverse()) takeBeside(shot, shots[i + 1], -1)
}

/**
 * New blocks of a narration with the pictures that earlier scenes have for it: all those of a passage that is `told` again
 * in the same words, and of the others the prompt of each line that is.
 */
export function mergeStoryboardCheckpoint(
  blocks: BlocoStoryboard[],
  earlier: BlocoStoryboard[],
  told: ToldAgain<BlocoStoryboard>[],
  words: PalavraAlinhada[],
): BlocoStoryboard[] {
  const before = earlier.flatMap((block) => block.shots)
  const placeOf = new Map(before.map((shot, place) => [shot, place]))
  const places: Places = new Map([[undefined, -1]])
  const merged = blocks.map((block) => {
    const again = told.find(({ from }) => {
      const beginsMs = paraMs(words[from]?.startSec ?? 0)
      return block.startMs <= beginsMs && beginsMs < block.endMs
    })
    if (!again) return block
    const taken = takeOverBlock(block, again, words)
    for (const [i, shot] of again.passage.shots.entries()) places.set(taken.shots[i], placeOf.get(shot) ?? -1)
    return taken
  })
  findLines(
    merged.flatMap((block) => block.shots),
    before,
    places,
  )
  return merged.map((block) => {
    const finished = block.shots.map((shot) => takeOverShot(shot, before[places.get(shot) ?? -1]))
    return withStatus(block, finished)
  })
}
