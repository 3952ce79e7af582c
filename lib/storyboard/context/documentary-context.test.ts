import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  buildDynamicNegativePrompt,
  createContextualFallback,
  repairVisualPrompt,
} from '@/lib/storyboard/classic/prompt-repair'
import { validatePromptUniversal } from '@/lib/storyboard/classic/prompt-validation'
import { buildGlobalContextBlock } from './context-prompts'
import { createDocumentaryContext, type DocumentaryContext } from './documentary-context'
import { type CenaPlanejada, createVisualPlan, findPlannedScene } from './visual-plan'

const model = vi.hoisted(() => ({ geminiJSON: vi.fn() }))
vi.mock('@/lib/ia-texto/gemini', () => model)

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  model.geminiJSON.mockReset()
})

const answer = {
  centralTheme: 'How a port town lived from salt',
  primarySubject: 'salt trade',
  primaryLocations: ['Aveiro lagoon'],
  geography: ['tidal salt pans', 7],
  predominantClimate: [],
  requiredContextualAnchors: ['wooden salt rakes', 'white salt mounds'],
  likelyVisualConfusions: ['montanhas brancas → correct visual: mounds of salt'],
  forbiddenOutOfContextElements: ['snowy mountains', 'glacier'],
  forbiddenBiomes: ['ski', 'alpine', 'any word or phrase', 'e.g. a peak'],
  dominantBiome: '  ',
}

const saltContext = async (): Promise<DocumentaryContext> => {
  model.geminiJSON.mockResolvedValueOnce(answer)
  return createDocumentaryContext('O sal fez a vila.', 'Sal')
}

test('an answer is taken field by field, and its gaps are filled from what it has', async () => {
  const context = await saltContext()
  expect(context).toMatchObject({
    title: 'Sal',
    geography: ['tidal salt pans'],
    predominantClimate: ['as described in the script'],
    forbiddenBiomes: ['ski', 'alpine'],
    dominantBiome: 'tidal salt pans',
    timePeriods: ['present day'],
    _fromLLM: true,
  })
  expect(context.abstractFallbackVisual).toContain('tidal salt pans, natural conditions, featuring wooden salt rakes')
})

test('three bad answers leave a context made of the words of the script', async () => {
  model.geminiJSON.mockRejectedValueOnce(new Error('429')).mockResolvedValue({ centralTheme: 'x' })
  const context = await createDocumentaryContext('Muralha muralha castelo sal. Castelo muralha', 'Sal')
  expect(model.geminiJSON).toHaveBeenCalledTimes(3)
  expect(context).toMatchObject({ primarySubject: 'muralha', _fromLLM: false })
  expect(context.centralTheme).toBe('Documentary about muralha, castelo as described in the script')
})

test('a model that hangs holds the context up for three minutes at most', async () => {
  model.geminiJSON.mockReturnValue(new Promise(() => {}))
  const context = createDocumentaryContext('O sal', 'Sal')
  await vi.advanceTimersByTimeAsync(180_000)
  expect((await context)._fromLLM).toBe(false)
  expect(model.geminiJSON).toHaveBeenCalledTimes(1)
})

const scenes = (count: number) =>
  Array.from({ length: count }, (_, i) => ({ sceneId: `QV${i + 1}`, narrationText: `Cena ${i + 1}` }))

test('scenes are planned twenty at a time, each chunk knowing its neighbours', async () => {
  const context = await saltContext()
  model.geminiJSON.mockReset()
  const planned = scenes(19).map(({ sceneId }) => ({
    sceneId,
    visualDescription: `View ${sceneId}`,
    hasContextTransition: 1,
  }))
  model.geminiJSON.mockResolvedValueOnce(planned).mockResolvedValueOnce({ no: 'list' })
  const plan = await createVisualPlan(context, scenes(21))

  const [first, second] = model.geminiJSON.mock.calls.map(([prompt]) => prompt)
  expect(first).toContain('goes on: "Cena 21"')
  expect(second).toContain('QV19: View QV19')
  expect(second).not.toContain('goes on:')
  expect(plan.scenes.map(({ sceneId }) => sceneId).slice(-3)).toEqual(['QV19', 'QV21', 'QV20'])
  expect(findPlannedScene(plan, 'QV20')?.visualDescription).toContain('tidal salt pans, showing wooden salt rakes')
  expect(findPlannedScene(plan, 'QV1')).toMatchObject({ hasContextTransition: true, shotType: 'establishing' })
})

test('the plan is there within its budget although the model hangs', async () => {
  const context = await saltContext()
  model.geminiJSON.mockReset().mockReturnValue(new Promise(() => {}))
  const plan = createVisualPlan(context, scenes(100))
  await vi.advanceTimersByTimeAsync(90_000)
  expect((await plan).scenes).toHaveLength(100)
  expect(model.geminiJSON).toHaveBeenCalledTimes(2)
})

const detail = Array(40).fill('workers gather white crystals').join(' ')
const scene = {
  environment: 'harbour',
  location: 'Porto',
  visualDescription: 'short',
  shotType: 'reveal',
} as CenaPlanejada

test.each<[string, string, Partial<CenaPlanejada> | undefined, string | undefined, object]>([
  ['a fitting prompt', `Tidal pans: ${detail}`, undefined, 'O sal', { approved: true, globalThemeConsistency: 10 }],
  [
    'a generic opening',
    `A scene showing tidal pans ${detail}`,
    undefined,
    undefined,
    { approved: false, riskOfGenericImage: 8 },
  ],
  [
    '39 words',
    `tidal ${Array(38).fill('crystals').join(' ')}`,
    undefined,
    undefined,
    { approved: false, visualSpecificity: 6 },
  ],
  [
    'nothing of the subject',
    detail.replaceAll('white', 'some'),
    undefined,
    undefined,
    { approved: false, locationAccuracy: 6 },
  ],
  [
    'a forbidden element away from the planned place',
    `Tidal glacier ${detail}`,
    scene,
    undefined,
    {
      unsupportedContextChange: true,
      sceneConsistency: 4,
      repairInstructions: expect.arrayContaining(['Set the scene in: harbour (Porto)']),
    },
  ],
  [
    'the same after a transition',
    `Glacier ${detail}`,
    { ...scene, hasContextTransition: true },
    undefined,
    { sceneConsistency: 8, forbiddenConflictDetected: true },
  ],
  [
    'a metaphor taken literally',
    `Tidal snowy mountains ${detail}`,
    undefined,
    'Viam-se montanhas brancas',
    {
      riskOfLiteralMisinterpretation: 9,
      problems: expect.arrayContaining(['Risk of literal misinterpretation: "montanhas brancas"']),
    },
  ],
])('%s is scored', async (_, prompt, planned, narration, expected) => {
  const context = await saltContext()
  expect(validatePromptUniversal(prompt, context, planned as CenaPlanejada, narration)).toMatchObject(expected)
})

test('a repaired prompt must be long enough and free of foreign places', async () => {
  const context = await saltContext()
  const validation = validatePromptUniversal('glacier', context)
  const repair = (repairedPrompt: string) => {
    model.geminiJSON.mockResolvedValueOnce({ repairedPrompt })
    return repairVisualPrompt('glacier', context, undefined, 'O sal', validation, 'aerial', 7)
  }
  const good = 'Wooden rakes over the tidal pans at dawn'
  expect(await repair(good)).toBe(good)
  const fallback = createContextualFallback(context, undefined, 'O sal', 0)
  expect(await repair('x'.repeat(30))).toBe(fallback)
  expect(await repair(`${good}, alpine light`)).toBe(fallback)
  expect(createContextualFallback(context, scene, '')).toMatch(/^reveal documentary shot: wide establishing/)
})

test('the negative prompt gains what the base does not cover', async () => {
  const context = await saltContext()
  expect(buildDynamicNegativePrompt(context, 'text, Snowy mountains')).toBe('text, Snowy mountains, glacier')
  expect(buildDynamicNegativePrompt(context, 'snowy mountains, glaciers')).toBe('snowy mountains, glaciers')
})

test('the context block holds the lock, and a planned scene as its brief', async () => {
  const context = await saltContext()
  const transition = { ...scene, hasContextTransition: true, contextTransitionType: 'time' } as CenaPlanejada
  const block = buildGlobalContextBlock(context, transition)
  expect(block.indexOf('DOMINANT BIOME')).toBeLessThan(1000)
  expect(block).toMatch(/Environment: harbour\nLocation: Porto.*\(time\): \n═{62}$/s)
  expect(buildGlobalContextBlock({ ...context, likelyVisualConfusions: [] })).not.toContain('GUIDE')
})
