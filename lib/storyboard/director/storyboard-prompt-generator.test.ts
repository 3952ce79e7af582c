import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { createProfessionalStoryboard, loadProfessionalStoryboard } from '@/lib/storyboard/record'
import { generateMicroShotPromptsInBatches } from './storyboard-prompt-generator'

/**
 * vi.mock is moved above the imports, so the mock has to be created by vi.hoisted to exist when
 * the factory runs.
 */
const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))

/**
 * Without `_fromLLM: false` the setting counts as binding, so composed pictures are checked
 * against it too. The forbidden jungle serves the theme guard's case.
 */
const context = {
  title: 'Lisboa',
  primarySubject: 'the earthquake of Lisbon',
  dominantBiome: 'streets of Lisbon',
  geography: ['riverside city'],
  predominantClimate: ['mild'],
  requiredContextualAnchors: ['stone arches', 'river quay'],
  forbiddenBiomes: ['jungle'],
  forbiddenOutOfContextElements: [],
  abstractFallbackVisual: 'cracked stone arches above a quiet river quay at dawn',
  visualStyle: 'documentary realism',
  primaryLocations: [],
  timePeriods: [],
  likelyVisualConfusions: [],
  concreteVisualVocabulary: ['limestone', 'azulejo tiles'],
} as unknown as DocumentaryContext

const LINES = ['A torre caiu.', 'O fogo queimou a igreja.', 'O rio recuou.', 'A onda cobriu o porto.', 'O sino parou.']
const ROLES = ['establishing_context', 'medium_action', 'close_detail', 'transition', 'consequence'] as const

/**
 * Takes the number of shots for each block: storyboard(4, 12, 1) has three blocks. Lines are
 * chosen by (b + s) % 5, so the second block opens with the fire, not the tower.
 */
function storyboard(...shotsPerBlock: number[]) {
  const blocks = shotsPerBlock.map((count, b) => {
    const blockId = `block_${String(b + 1).padStart(3, '0')}`
    const shots = Array.from({ length: count }, (_, s) => ({
      shotId: `${blockId}_shot_${String(s + 1).padStart(2, '0')}`,
      role: ROLES[s % ROLES.length],
      sourceTextSpan: { text: LINES[(b + s) % LINES.length] },
      status: 'pending',
    }))
    return { blockId, text: LINES.join(' '), status: 'pending', shotCount: count, shots } as unknown as BlocoStoryboard
  })
  return createProfessionalStoryboard('filme', 'x', blocks, 60, '')
}

/**
 * The part of the payload that the tests read back. The JSON is indented, so only its outermost
 * closing bracket starts a line; the lazy match below stops there, before the sample array of the
 * reply shape.
 */
type Sent = { blockId: string; shots: { shotId: string }[] }[]
/** What a prompt asks to be directed. */
const sentIn = (prompt: string): Sent => JSON.parse(/micro-shots:\n(\[.*?\n\])\n/s.exec(prompt)?.[1] ?? '[]')
const idsIn = (sent: Sent) => sent.flatMap(({ shots }) => shots.map(({ shotId }) => shotId))

const SUBJECTS = 'granite lantern copper orchard velvet anchor marble thistle saffron compass harbor cradle'.split(' ')
let written = 0
/** A prompt that is unlike every other. */
const fresh = () => {
  // The words repeat after twelve calls but the number does not: 0 gives "granite orchard0 beside
  // lantern0 walls", 12 gives the same words with 12.
  const n = written++
  return `${SUBJECTS[n % 12]} ${SUBJECTS[(n * 5 + 3) % 12]}${n} beside ${SUBJECTS[(n * 7 + 1) % 12]}${n} walls`
}
const answer = (sent: Sent, promptOf: (shotId: string) => string | undefined) =>
  sent.map(({ blockId, shots }) => ({
    blockId,
    shots: shots.map(({ shotId }) => ({ shotId, promptFinalEn: promptOf(shotId) })),
  }))

const shotsOf = (record: { blocks: { shots: ShotStoryboard[] }[] }) => record.blocks.flatMap(({ shots }) => shots)

/** Lets the clock run until the work has ended; files are written in real time. */
async function settle<T>(work: Promise<T>): Promise<T> {
  // A symbol of its own cannot be mistaken for a result of the work.
  const running = Symbol('running')
  // setImmediate stays real, so each look gives file access a turn. If the work rejects, so does
  // the race, and the caller gets the error.
  const look = () => Promise.race([work, new Promise((resolve) => setImmediate(resolve, running))])
  while ((await look()) === running) await vi.advanceTimersByTimeAsync(1000)
  return work
}

async function direct(record: ReturnType<typeof storyboard>) {
  const messages: string[] = []
  // The fifth argument of the progress callback is the message.
  const directed = generateMicroShotPromptsInBatches(record, 'Lisboa', context, 'filme', (...all) =>
    messages.push(all[4]),
  )
  return { shots: shotsOf(await settle(directed)), messages }
}

const forgetTheServices = () => Reflect.deleteProperty(globalThis, '__lumoraServicosDeTexto')

beforeEach(() => {
  forgetTheServices()
  // Only these are faked; with setImmediate faked as well, settle would never get its turn.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
  geminiJSON.mockReset()
})
afterEach(() => void vi.useRealTimers())

// Blocks are not split: twelve shots travel together. A fourth block of three would raise nine to
// twelve, and a fifth of two would raise eight to ten, so both open a new batch.
test.each([
  [
    [3, 3, 3, 3],
    [9, 3],
  ],
  [
    [2, 2, 2, 2, 2],
    [8, 2],
  ],
  [
    [4, 12, 1],
    [4, 12, 1],
  ],
])('blocks with %j pending shots go to the model as %j', async (blocks, batches) => {
  geminiJSON.mockImplementation(async (prompt) => answer(sentIn(prompt), fresh))
  const { shots } = await direct(storyboard(...blocks))
  expect(geminiJSON.mock.calls.map(([prompt]) => idsIn(sentIn(prompt)).length)).toEqual(batches)
  expect(new Set(shots.map(({ promptSource }) => promptSource))).toEqual(new Set(['gemini']))
})

test('the model knows the materials that it may show, however long the context is', async () => {
  geminiJSON.mockImplementation(async (prompt) => answer(sentIn(prompt), fresh))
  await direct(storyboard(1))
  // The phrase comes from directionRules, which the cut of the context block does not touch.
  expect(geminiJSON.mock.calls[0]?.[0]).toContain('visual vocabulary (limestone, azulejo tiles)')
})

test('what an answer leaves out is asked for once more, then composed', async () => {
  // Shots 3 and 4 get exactly 20 characters, which counts as no answer, in the first call and
  // again in the partial retry.
  geminiJSON.mockImplementation(async (prompt) =>
    answer(sentIn(prompt), (id) => (/shot_0[34]/.test(id) ? 'exactly 20 characters'.slice(0, 20) : fresh())),
  )
  const { shots, messages } = await direct(storyboard(4))
  expect(geminiJSON.mock.calls.map(([prompt]) => idsIn(sentIn(prompt)).length)).toEqual([4, 2])
  expect(messages).toContain('Batch 1: 2 shots ausentes — retry parcial')
  expect(shots.map(({ fallbackReason }) => fallbackReason)).toEqual([
    undefined,
    undefined,
    'missing-from-batch-response',
    'missing-from-batch-response',
  ])
})

// The third column is the number of calls. An object is no array and fails three times; foreign
// ids form a valid array, so ask succeeds at once, nothing can be applied and no error is known; a
// missing key ends the loop after one try.
test.each([
  ['an object', {}, 3, 'batch-failure: Resposta não é array'],
  ['foreign ids', [{ blockId: 'other', shots: [{ shotId: 'x', prompt: fresh() }] }], 1, 'batch-failure: unknown'],
  ['no key', new Error('GEMINI_API_KEY ausente'), 1, 'batch-failure: GEMINI_API_KEY ausente'],
  ['silence', new Promise(() => {}), 3, 'batch-failure: Batch timeout após 110s'],
])('%s: every shot gets a composed prompt that says why', async (_, result, calls, reason) => {
  geminiJSON.mockImplementation(async () => {
    // Thrown at the call, since a rejected promise in the table would go unhandled before its test
    // runs.
    if (result instanceof Error) throw result
    return result
  })
  const { shots } = await direct(storyboard(3))
  expect(geminiJSON).toHaveBeenCalledTimes(calls)
  expect(shots).toMatchObject(shots.map(() => ({ status: 'done', promptSource: 'fallback', fallbackReason: reason })))
  expect(shots[0]?.prompt).toMatch(/^Wide establishing shot of falling tower, streets of Lisbon, /)
})

test('a model that stays silent is asked less and less, and heard again when it answers', async () => {
  geminiJSON.mockImplementation(async () => ({}))
  await direct(storyboard(10, 10, 10, 10))
  // Each block of ten is a batch. Two batches use all three attempts, then the next two get one
  // each.
  expect(geminiJSON).toHaveBeenCalledTimes(3 + 3 + 1 + 1)

  forgetTheServices()
  geminiJSON.mockReset()
  geminiJSON.mockImplementation(() => new Promise(() => {}))
  await direct(storyboard(10, 10, 10, 10, 10, 10))
  // Six batches now, yet still eight calls: the last two are not asked at all and take their
  // reason from run.lastError.
  expect(geminiJSON).toHaveBeenCalledTimes(3 + 3 + 1 + 1)
})

test('each check sees what the one before has left', async () => {
  // Shot 2 breaks the weapon rule, shot 3 the setting, and shot 4 repeats shot 1 with two others
  // between, which a comparison of neighbours alone would not notice.
  const prompts: Record<string, string> = {
    block_001_shot_01: 'Old quay stones, a rope coiled on them, low tide leaving dark weed behind',
    block_001_shot_02: 'A soldier with a rifle guarding the square in front of the burning church',
    block_001_shot_03: 'Steam rising from a dense jungle river with lianas and wet leaves everywhere',
    block_001_shot_04: 'Old quay stones, a rope coiled on them, low tide leaving dark weed behind',
  }
  geminiJSON.mockImplementation(async (prompt) => {
    const blocks = answer(sentIn(prompt), (id) => prompts[id])
    return blocks.map((block) => ({
      ...block,
      shots: block.shots.map((shot) => ({ ...shot, visualTechnique: 'Backlight through smoke.', motionHint: 'tilt' })),
    }))
  })
  const { shots } = await direct(storyboard(4))
  // The technique loses its full stop and leads the prompt, whose first letter becomes small.
  expect(shots[0]).toMatchObject({
    prompt: `Backlight through smoke - ${prompts.block_001_shot_01?.replace('Old', 'old')}`,
    promptSource: 'gemini',
    coherenceScore: 'high',
    motionHint: 'tilt',
  })
  expect(shots[1]).toMatchObject({
    fallbackReason: 'coherence-rejected: unjustified weapon/soldier in prompt',
    coherenceScore: 'low',
    informationGain: 'medium',
  })
  expect(shots[2]?.fallbackReason).toBe('theme-guard: forbidden biome term do projeto: "jungle"')
  expect(shots[2]?.prompt).toMatch(/^cracked stone arches .* specifically depicting: river,/)
  expect(new Set(shots.map(({ prompt }) => prompt)).size).toBe(4)
})

test('a picture that comes twice in a row is seen from elsewhere the second time', async () => {
  const twice = 'Old quay stones, a rope coiled on them, low tide leaving dark weed behind'
  geminiJSON.mockImplementation(async (prompt) => answer(sentIn(prompt), () => twice))
  const { shots } = await direct(storyboard(1, 1))
  expect(shots[0]).toMatchObject({ prompt: twice, promptSource: 'gemini' })
  // The twin sits in another block, so the comparison crosses blocks. guardAgainstTwin replaces
  // the prompt and notes why, but leaves its source as it was.
  expect(shots[1]).toMatchObject({
    prompt: expect.stringMatching(/^(?!Old quay).* of burning fire, church, streets of Lisbon/),
    promptSource: 'gemini',
    fallbackReason: 'dup-guard: identical to previous shot',
  })
})

test('an interrupted run continues with what is missing', async () => {
  const record = storyboard(5, 5, 5)
  geminiJSON.mockImplementation(async (prompt) => answer(sentIn(prompt), fresh))
  const run = generateMicroShotPromptsInBatches(record, 'Lisboa', context, 'filme', (doneBlocks) => {
    // An error from the progress callback ends the run, by which time two blocks are stored.
    if (doneBlocks === 2) throw new Error('cancelled')
  })
  await expect(settle(run)).rejects.toThrow('cancelled')

  const stored = await loadProfessionalStoryboard('filme')
  geminiJSON.mockClear()
  const { shots } = await direct(stored as NonNullable<typeof stored>)
  expect(geminiJSON.mock.calls.map(([prompt]) => sentIn(prompt).map(({ blockId }) => blockId))).toEqual([['block_003']])
  expect(shots.every(({ status }) => status === 'done')).toBe(true)
  // The run before changed `stored` in place, so nothing is pending any more.
  expect((await direct(stored as NonNullable<typeof stored>)).messages).toEqual(['Todos os blocos já prontos'])
})

test('without a model a long film is directed in seconds, and no two pictures are alike', async () => {
  // Real time is enough here: a missing key breaks off after the first try, before any wait.
  vi.useRealTimers()
  geminiJSON.mockRejectedValue(new Error('GEMINI_API_KEY ausente'))
  const record = storyboard(...Array<number>(150).fill(8))
  const start = process.cpuUsage()
  await generateMicroShotPromptsInBatches(record, 'Lisboa', context, 'longo')
  const { user, system } = process.cpuUsage(start) // the clock on the wall also counts what others do
  // cpuUsage counts microseconds, hence the division.
  expect((user + system) / 1e6).toBeLessThan(8)
  const prompts = shotsOf(record).map(({ prompt }) => prompt)
  expect(prompts).toHaveLength(1200)
  for (let i = 1; i < prompts.length; i++) expect(prompts[i]).not.toBe(prompts[i - 1])
})
