import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { TimelineVisual } from '@/comum/storyboard'
import { minimalContext } from '@/lib/storyboard/context/documentary-context'
import { withSettingOf } from '@/lib/storyboard/context/local-context'
import { beginExpansion } from '@/lib/storyboard/density/expansion-shot'
import {
  createProfessionalStoryboard,
  requireStoryboard,
  saveProfessionalStoryboard,
  storyboardFile,
} from '@/lib/storyboard/record'
import { timelineToBlocks } from '@/lib/storyboard/timeline-store'
import type { ScenesRun } from './scenes-run'
import { makeStoryboard } from './scenes-storyboard'
import { makeTimeline } from './scenes-timeline'

const NARRATED = '2026-01-01'
const LINES = ['O farol guia os navios.', 'A onda bate na pedra.', 'O barco volta ao porto.']
const PROMPTS = ['lighthouse at dusk', '', 'boat in the harbour']

const sentences = LINES.map((text, i) => ({ text, startSec: 4 * i, endSec: 4 * i + 4 }))
const alignment = { sentences, words: [], totalDurationSec: 12 } as unknown as AlinhamentoNarracao
const [roteiro, titulo, signal] = [LINES.join(' '), 'Farol', new AbortController().signal]
const context = withSettingOf(minimalContext(roteiro, titulo), LINES)
const runOf = (slug: string) =>
  ({
    slug,
    roteiro,
    titulo,
    narratedAt: NARRATED,
    emergencyMode: true,
    signal,
    report: () => {},
  }) as unknown as ScenesRun

test('scenes cut into a flat timeline get only the prompts that were taken away', async () => {
  const shots = LINES.map((narrationExcerpt, i) => ({
    ...{ globalIndex: i + 1, narrationExcerpt, startSec: 4 * i, endSec: 4 * i + 4, imagePrompt: PROMPTS[i] },
  }))
  const blocks = timelineToBlocks({ shots } as unknown as TimelineVisual, [])
  const slug = 'em-linha'
  await mkdir(path.dirname(storyboardFile(slug)), { recursive: true })
  const stored = createProfessionalStoryboard(slug, '', blocks, 12, '')
  await saveProfessionalStoryboard(slug, { ...stored, resetFor: NARRATED })

  const { timeline } = await makeStoryboard(runOf(slug), alignment, context)
  const prompts = timeline.shots.map(({ imagePrompt }) => imagePrompt)
  expect(prompts).toEqual([PROMPTS[0], expect.stringMatching(/.{20}/), PROMPTS[2]])
})

test('pictures that are added to scenes of a flat timeline show where their story is set', async () => {
  await makeTimeline(runOf('onde'), alignment, context)
  const { biome } = beginExpansion('onde', await requireStoryboard('onde'))
  expect(biome).toBe(context.dominantBiome)
})
