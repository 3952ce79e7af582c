import type { AlinhamentoNarracao, PalavraAlinhada } from '@/comum/narracao'
import type {
  BlocoStoryboard,
  ShotStoryboard,
  StoryboardProfissional,
  TimelineShot,
  TimelineVisual,
} from '@/comum/storyboard'
import { escreverJsonAtomico, lerJsonSeguro, naFilaDoArquivo } from '@/lib/base/json'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { createBlock } from '@/lib/storyboard/clock/blocks'
import { excerptBetween } from '@/lib/storyboard/clock/spoken-words'
import { QV_DIRECTOR_CONFIG } from './record'

/** `inWork`: that of new scenes, while the project still lives by its old ones. */
export const timelineFile = (slug: string, inWork = false): string =>
  arquivoQV(slug, inWork ? 'visual_timeline-progress.json' : 'visual_timeline.json')

/** The project's flat list of shots, or null when there is none. */
export const lerTimelineExistente = (slug: string, inWork?: boolean): Promise<TimelineVisual | null> =>
  lerJsonSeguro<TimelineVisual | null>(timelineFile(slug, inWork), null)

export const salvarTimeline = (slug: string, timeline: TimelineVisual, inWork?: boolean): Promise<void> => {
  const file = timelineFile(slug, inWork)
  return naFilaDoArquivo(file, () => escreverJsonAtomico(file, timeline))
}

/** Changes shots of the stored timeline, found by their `globalIndex`; where there are none of them, nothing. */
export const atualizarShotsTimeline = (
  slug: string,
  patches: ReadonlyMap<number, Partial<TimelineShot>>,
  inWork?: boolean,
): Promise<void> => {
  const file = timelineFile(slug, inWork)
  return naFilaDoArquivo(file, async () => {
    const timeline = await lerTimelineExistente(slug, inWork)
    const shots = timeline?.shots.filter(({ globalIndex }) => patches.has(globalIndex)) ?? []
    if (!shots.length) return
    for (const shot of shots) Object.assign(shot, patches.get(shot.globalIndex))
    await escreverJsonAtomico(file, timeline)
  })
}

function toTimelineShot(
  shot: ShotStoryboard,
  blockText: string,
  position: number,
  words: PalavraAlinhada[],
): TimelineShot {
  const imagePrompt = shot.promptFinalEn || shot.prompt
  const [startSec, endSec] = [shot.startMs / 1000, shot.endMs / 1000]
  return {
    globalIndex: position,
    sceneNumber: position,
    startSec,
    endSec,
    durationSec: shot.durationMs / 1000,
    narrationExcerpt: excerptBetween(words, startSec, endSec) || shot.sourceTextSpan?.text || blockText,
    ...(imagePrompt && { imagePrompt }),
    visualRole: shot.role,
    status: shot.status === 'done' && imagePrompt ? 'prompt_ready' : 'pending',
  }
}

/**
 * A storyboard's shots as the flat timeline; it is not stored yet. Each has the words that are heard while it is seen:
 * where several show one phrase, none of them repeats it.
 */
export function storyboardToTimeline(
  { blocks, totalDurationMs, createdAt }: StoryboardProfissional,
  { method: alignmentMethod = 'whisper', words = [] }: Partial<Pick<AlinhamentoNarracao, 'method' | 'words'>> = {},
): TimelineVisual {
  const shots = blocks
    .flatMap(({ shots, text }) => shots.map((shot) => ({ shot, text })))
    .map(({ shot, text }, i) => toTimelineShot(shot, text, i + 1, words))
  return { totalDurationSec: totalDurationMs / 1000, totalShots: shots.length, alignmentMethod, createdAt, shots }
}

/** Blocks of a flat timeline are named otherwise than those of a storyboard. */
const SINGLE = 'single_'

export const isSingle = ({ blockId }: BlocoStoryboard): boolean => blockId.startsWith(SINGLE)

const ONE_PICTURE = { ...QV_DIRECTOR_CONFIG, maxNormalShotsPerBlock: 1, maxDenseShotsPerBlock: 1 }

/**
 * The shots of a flat timeline as blocks with one picture each: films are made from blocks, and a single prompt is
 * written anew in them.
 */
export function timelineToBlocks({ shots }: TimelineVisual): BlocoStoryboard[] {
  const blocks: BlocoStoryboard[] = []
  for (const { globalIndex, narrationExcerpt: text, startSec, endSec, imagePrompt: prompt } of shots) {
    const blockId = `${SINGLE}${String(globalIndex).padStart(3, '0')}`
    const [startMs, endMs] = [Math.round(startSec * 1000), Math.round(endSec * 1000)]
    const passage = { text, startMs, endMs, speechStartMs: startMs, speechEndMs: endMs }
    const block = createBlock(blockId, passage, [], ONE_PICTURE, blocks.at(-1)?.shots[0]?.role)
    const status = prompt ? 'done' : 'pending'
    const finished = { status, prompt, promptFinalEn: prompt } as const
    blocks.push({
      ...block,
      status,
      shots: block.shots.map((shot) => ({ ...shot, ...finished, sourceTextSpan: { text, startMs, endMs } })),
    })
  }
  return blocks
}
