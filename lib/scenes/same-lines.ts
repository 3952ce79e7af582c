import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { tellsTheSame } from '@/lib/storyboard/clock/spoken-words'
import { takeOverShot } from '@/lib/storyboard/record'

const textOf = ({ sourceTextSpan }: ShotStoryboard): string => sourceTextSpan?.text ?? ''

/**
 * Gives the shots that have no prompt yet that of the stored shot which tells the same line, wherever that stands now. A
 * sentence more at the start of a script so leaves all other pictures as they are. A line that another voice has cut a few
 * words further on is known by the one before it.
 */
export function withPromptsOfSameLines(blocks: BlocoStoryboard[], stored: BlocoStoryboard[]): BlocoStoryboard[] {
  const before = stored.flatMap(({ shots }) => shots)
  const shots = blocks.flatMap((block) => block.shots)
  const free = new Set(before.keys())
  const places = new Map<ShotStoryboard, number>()
  const take = (shot: ShotStoryboard, place: number) => free.delete(place) && places.set(shot, place)

  const told = new Map<string, number[]>()
  for (const [place, shot] of before.entries()) told.set(textOf(shot), [...(told.get(textOf(shot)) ?? []), place])
  for (const shot of shots) take(shot, told.get(textOf(shot))?.shift() ?? -1)
  for (const [i, shot] of shots.entries()) {
    const place = (places.get(shots[i - 1] as ShotStoryboard) ?? Number.NaN) + 1
    const next = before[place]
    if (!places.has(shot) && next && tellsTheSame(textOf(shot), textOf(next))) take(shot, place)
  }
  return blocks.map((block) => {
    const taken = block.shots.map((shot) =>
      shot.status === 'done' ? shot : takeOverShot(shot, before[places.get(shot) ?? -1]),
    )
    return { ...block, shots: taken, status: taken.every(({ status }) => status === 'done') ? 'done' : 'pending' }
  })
}
