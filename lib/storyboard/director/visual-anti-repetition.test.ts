import { expect, test } from 'vitest'
import type { CameraAngle, ShotStoryboard, VisualCategory } from '@/comum/storyboard'
import {
  buildDynamicNegativeAdditions,
  buildPreGenerationPlan,
  checkGlobalSimilarity,
  classifyPromptCategory,
  computePromptSimilarity,
  createGroupOf10Counters,
  detectCameraAngle,
  updateGroupCounters,
} from './visual-anti-repetition'
import { buildAntiRepetitionBlock } from './visual-anti-repetition-block'
import { createVisualMemory, updateVisualMemory } from './visual-memory'

test.each<[string, VisualCategory, CameraAngle]>([
  ['Wide aerial of a delta', 'B', 'aerial'],
  ['nothing to go by', 'A', 'wide_establishing'],
  ['the excavated wall', 'D', 'wide_establishing'],
  ['Sunlit laboratories', 'K', 'wide_establishing'],
  ['extreme close-up of a fossil', 'E', 'macro'],
  ['bird’s eye over the bay', 'B', 'aerial'],
  ['roadmaps and charters', 'A', 'wide_establishing'],
  ['a person by the window, medium wide shot', 'C', 'medium'],
])('%s: category %s, angle %s', (prompt, category, angle) => {
  expect([classifyPromptCategory(prompt), detectCameraAngle(prompt)]).toEqual([category, angle])
})

test('similarity counts long words that not every prompt has', () => {
  expect(computePromptSimilarity('documentary lighting', 'documentary lighting')).toBe(0)
  expect(computePromptSimilarity('granite harbor lantern sailor', 'Granite harbor, lantern: sailor copper')).toBe(0.8)
  expect(checkGlobalSimilarity('granite harbor', [])).toEqual({ tooSimilar: false, maxScore: 0, worstIndex: -1 })
  const history = ['granite harbor', ...Array(11).fill('x'), 'granite quarry', 'granite harbor']
  expect(checkGlobalSimilarity('harbor granite', history)).toEqual({ tooSimilar: true, maxScore: 1, worstIndex: 11 })
})

test('what came twice in a row, and words worn out, are asked to be left out', () => {
  const prompts = (times: number) => Array.from({ length: 6 }, (_, i) => (i < times ? 'granite cliff' : 'x'))
  expect(buildDynamicNegativeAdditions([], ['F', 'B', 'B'], ['macro', 'medium', 'medium'])).toBe(
    'no aerial view, no satellite perspective, no overhead drone, no medium shot — vary framing distance',
  )
  expect(buildDynamicNegativeAdditions(prompts(5), ['B', 'C'], ['lateral', 'lateral'])).toBe('no repeated granite')
  expect(buildDynamicNegativeAdditions(prompts(4), ['C'], ['medium'])).toBe('')
  expect(buildDynamicNegativeAdditions(prompts(6), [], [], 6, 'Setting: granite coast')).toBe('')
})

test('a plan from nothing first fills what the group of ten lacks, then goes round', () => {
  const shots = Array.from({ length: 12 }, (_, i) => ({ shotId: `s${i}`, blockText: 'Era uma vez' }))
  const plan = buildPreGenerationPlan(shots, [], [], createGroupOf10Counters())
  expect(plan.map(({ suggestedCat, suggestedAngle }) => `${suggestedCat} ${suggestedAngle}`)).toEqual([
    'C wide_establishing',
    'C medium',
    'E close_up',
    'F macro',
    'L ground_level',
    'G behind_character',
    'H first_person_pov',
    'I underground_cutaway',
    'J lateral',
    'K asymmetric',
    'L foreground_depth',
    'M aerial',
  ])
  expect(plan[0]).toMatchObject({ narrationBeat: 'Era uma vez', forbidden: [] })
})

test('counters see dunes, round ruins and reconstructions', () => {
  const prompt = 'Historical scene: a circular ancient stone among dunes'
  expect(updateGroupCounters(createGroupOf10Counters(), prompt, 'M', 'aerial')).toEqual({
    total: 1,
    aerialCount: 1,
    duneCount: 1,
    circularCount: 1,
    humanCount: 1,
    closeupCount: 0,
    scienceCount: 0,
    reconstrCount: 1,
    groundCount: 0,
  })
})

test('the memory keeps the newest shots and starts a new group after ten prompts', () => {
  const memory = createVisualMemory()
  const shot = (role: string, i: number) =>
    ({ role, motionHint: 'pan', promptFinalEn: `aerial view ${i}`, visualType: 'location_map' }) as ShotStoryboard
  for (let i = 1; i <= 10; i++) updateVisualMemory(memory, shot('transition', i))
  expect(memory).toMatchObject({ groupOf10Position: 0, groupOf10Counters: createGroupOf10Counters() })
  updateVisualMemory(memory, shot('cliffhanger', 11))
  expect(memory.recentRoles).toEqual([...Array(9).fill('transition'), 'cliffhanger'])
  expect(memory.recentPrompts[0]).toBe('aerial view 2')
  expect(memory).toMatchObject({ groupOf10Position: 1, mapUsageCount: 11, groupOf10Counters: { aerialCount: 1 } })
})

test('the instructions name the history, what the group lacks and the plan', () => {
  const fresh = createGroupOf10Counters()
  const plan = buildPreGenerationPlan([{ shotId: 's1' }], [], [], { ...fresh, aerialCount: 2 })
  const block = (position: number) => buildAntiRepetitionBlock([], ['B', 'C'], ['medium'], fresh, position, plan)
  expect(block(5)).not.toContain('with people')
  expect(block(6)).toContain('2 more shot(s) with people, 4 shot(s) remaining')
  expect(block(8)).toContain('one close-up')
  expect(block(0)).toContain('1. [B] Aerial or satellite view  2. [C] Human scene')
  expect(block(0)).toContain('  s1: [C] Human scene or historical reconstruction | cam: wide panoramic')
  expect(block(0)).toMatch(/BLOCKED: no aerial\/satellite view$/)
})
