import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import type { TimelineVisual } from '@/comum/storyboard'
import { alinhamentoProporcional } from '@/lib/narracao/alinhamento'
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
  const blocks = timelineToBlocks({ shots } as unknown as TimelineVisual)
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

const SCRIPT = `Em 1755, Lisboa acordou com o som dos sinos. Milhares de velas ardiam nos altares das igrejas. No porto, navios carregados de ouro esperavam a maré. Às nove e meia, a terra abriu. O teto da catedral desabou sobre o altar. Uma nuvem de poeira cobriu o sol, e a manhã virou noite. Então o rio recuou. Uma parede de água surgiu no horizonte e varreu o porto. Hoje, a igreja continua sem teto, aberta para o céu. Quando chove, a chuva cai sobre o altar.`
const MORE = 'Nenhum marinheiro da frota esquecia as histórias que os velhos contavam sobre a cidade branca.'

test.for([
  ['a storyboard', makeStoryboard],
  ['a flat timeline', makeTimeline],
] as const)('a sentence more in the script of %s gets pictures, and no other line new ones', async ([name, make]) => {
  const slug = name.replaceAll(' ', '-')
  await mkdir(path.dirname(storyboardFile(slug)), { recursive: true })
  const promptsOf = async (roteiro: string) => {
    const { timeline } = await make(runOf(slug), alinhamentoProporcional(roteiro, roteiro.length / 14), context)
    return timeline.shots.map(({ imagePrompt }) => imagePrompt)
  }
  const before = await promptsOf(SCRIPT)
  const after = await promptsOf(`${MORE} ${SCRIPT}`)
  expect(after.slice(-before.length)).toEqual(before)
  expect(after.length - before.length).toBeOneOf([1, 2, 3])
  expect(await promptsOf(SCRIPT)).toEqual(before)

  // In the middle, where other lines are that share its block, and one taken away.
  const newOf = async (changed: string) => {
    const stood = await promptsOf(SCRIPT) // a line that comes back may be framed in another way than at first
    const prompts = await promptsOf(SCRIPT.replace('Então o rio recuou.', changed))
    return prompts.filter((prompt) => !stood.includes(prompt)).length
  }
  expect(await newOf('Três baleias cantaram.')).toBe(1)
  expect(await newOf(`Então o rio recuou. ${MORE}`)).toBeOneOf([1, 2])
  expect(await newOf('')).toBe(0)
})
