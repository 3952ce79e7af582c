import { writeFile } from 'node:fs/promises'
import type { BlocoStoryboard, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { escreverJsonAtomico } from '@/lib/base/json'
import { trocarArquivo } from '@/lib/base/pastas'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'

/** timeline.json: the storyboard on the narration's clock. */
export interface TimelineRelogioAudio {
  version: 'audio-master-clock-v2'
  audioPath: string
  audioDurationMs: number
  audioDurationSec: number
  fps: number
  blocks: (Pick<BlocoStoryboard, 'blockId' | 'startMs' | 'endMs' | 'durationMs' | 'text' | 'importance'> & {
    shots: (Pick<
      ShotStoryboard,
      'shotId' | 'startMs' | 'endMs' | 'durationMs' | 'role' | 'motionHint' | 'imagePath'
    > & {
      sourceText: string
      promptFinalEn: string
      clipPath: null
    })[]
  })[]
}

const promptOf = ({ promptFinalEn, prompt }: ShotStoryboard): string => promptFinalEn || prompt || ''

const sourceTextOf = (shot: ShotStoryboard, block: BlocoStoryboard, length: number): string =>
  shot.sourceTextSpan?.text || block.text.slice(0, length)

/** What timeline.json holds. */
export const toClockTimeline = (
  { blocks }: StoryboardProfissional,
  audioPath: string,
  audioDurationMs: number,
): TimelineRelogioAudio => ({
  version: 'audio-master-clock-v2',
  audioPath,
  audioDurationMs,
  audioDurationSec: audioDurationMs / 1000,
  fps: 30,
  blocks: blocks.map((block) => ({
    blockId: block.blockId,
    startMs: block.startMs,
    endMs: block.endMs,
    durationMs: block.durationMs,
    text: block.text,
    importance: block.importance,
    shots: block.shots.map((shot) => ({
      shotId: shot.shotId,
      startMs: shot.startMs,
      endMs: shot.endMs,
      durationMs: shot.durationMs,
      role: shot.role,
      motionHint: shot.motionHint ?? '',
      sourceText: sourceTextOf(shot, block, 100),
      promptFinalEn: promptOf(shot),
      imagePath: shot.imagePath ?? null,
      clipPath: null,
    })),
  })),
})

/** Writes timeline.json and answers its path. */
export async function exportTimelineJson(
  storyboard: StoryboardProfissional,
  audioPath: string,
  audioDurationMs: number,
  slug: string,
): Promise<string> {
  const file = arquivoQV(slug, 'timeline.json')
  await escreverJsonAtomico(file, toClockTimeline(storyboard, audioPath, audioDurationMs))
  return file
}

const quoted = (text: string | null | undefined): string => `"${(text ?? '').replaceAll('"', "'").slice(0, 200)}"`

const CSV_HEADER = 'shotId,blockId,startMs,endMs,durationMs,role,sourceText,prompt,imagePath'

/** What timeline.csv holds: a line per shot. */
export function toTimelineCsv({ blocks }: StoryboardProfissional): string {
  const lines = blocks.flatMap((block) =>
    block.shots.map((shot) =>
      [
        quoted(shot.shotId),
        quoted(block.blockId),
        shot.startMs,
        shot.endMs,
        shot.durationMs,
        quoted(shot.role),
        quoted(sourceTextOf(shot, block, 80)),
        quoted(promptOf(shot)),
        quoted(shot.imagePath),
      ].join(','),
    ),
  )
  return [CSV_HEADER, ...lines].join('\n')
}

/** Writes timeline.csv and answers its path. */
export async function exportTimelineCsv(storyboard: StoryboardProfissional, slug: string): Promise<string> {
  const file = arquivoQV(slug, 'timeline.csv')
  await trocarArquivo(file, (temporary) => writeFile(temporary, toTimelineCsv(storyboard)))
  return file
}
