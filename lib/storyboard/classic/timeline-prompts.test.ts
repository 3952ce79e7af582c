/*
 * Runs gerarPromptsTimeline with the model and the pauses replaced, and reads the batches back out
 * of the requests that the fake model received. The tests cover the batch sizes of the modes, an
 * answer that is partly or wholly unusable, and a run without a context. The timeline is saved
 * before each run, because the code under test updates the stored shots by slug.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { TimelineVisual } from '@/comum/storyboard'
import { minimalContext } from '@/lib/storyboard/context/documentary-context'
import { lerTimelineExistente, salvarTimeline } from '@/lib/storyboard/timeline-store'
import { gerarPromptsTimeline } from './timeline-prompts'

/**
 * Hoisted because vi.mock is moved above the imports, and its factory would otherwise meet a
 * constant that does not exist yet.
 */
const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))
// Only the pause is replaced; comLimite stays real, since each call to the model runs through it.
vi.mock('@/lib/base/com-limite', async (original) => ({ ...(await original<object>()), esperar: async () => {} }))

const LINES = ['O navio afundou.', 'A torre caiu sobre a igreja.', 'Ninguém sabia.', 'A chuva apagou o fogo.']
const context = { ...minimalContext(LINES.join(' '), 'Filme'), _fromLLM: true, dominantBiome: 'old harbor' }

async function timeline(count: number): Promise<TimelineVisual> {
  const shots = Array.from({ length: count }, (_, i) => ({
    globalIndex: i + 1,
    durationSec: 3,
    narrationExcerpt: LINES[i % LINES.length],
    visualRole: ['establishing', 'medium', 'closeup'][i % 3],
    status: 'pending',
  }))
  const record = { totalShots: count, shots } as unknown as TimelineVisual
  await salvarTimeline('filme', record)
  return record
}

/**
 * The dot does not match a line break, so this finds the shots only while they stand on one line.
 * Without a match it yields no shots.
 */
const shotsIn = (prompt: string): { id: number; role?: string }[] =>
  JSON.parse(/SHOTS\n(\[.*\])/.exec(prompt)?.[1] ?? '[]')

beforeEach(() => {
  geminiJSON.mockReset()
  vi.spyOn(console, 'warn').mockReturnValue()
})

// The first row relies on quality mode being the default. In the third, fastMode overrides that
// default, so the batches hold 12 (three times 12, then 9) and no role is sent.
test.each([
  [{}, [20, 20, 5], 'wide establishing shot — location, scale, environment, sense of place'],
  [{ qualityMode: false }, [10, 10, 10, 10, 5], undefined],
  [{ fastMode: true }, [12, 12, 12, 9], undefined],
])('%j: 45 shots go out as %j', async (modes, batches, role) => {
  geminiJSON.mockImplementation(async (prompt) =>
    shotsIn(prompt).map(({ id }) => ({ id, prompt: `a written picture number ${id}` })),
  )
  const results = await gerarPromptsTimeline(await timeline(45), 'Filme', 'filme', undefined, context, modes)
  const sent = geminiJSON.mock.calls.map(([prompt]) => shotsIn(prompt))
  expect(sent.map(({ length }) => length)).toEqual(batches)
  expect(sent[0]?.[0]?.role).toBe(role)
  expect(results.filter(({ composed }) => composed)).toEqual([])
  // Read back from the store, so it also shows that the last, smaller batch was saved.
  expect((await lerTimelineExistente('filme'))?.shots.at(-1)).toMatchObject({
    status: 'prompt_ready',
    imagePrompt: 'a written picture number 45',
  })
})

test('a bad answer costs its batch the written prompts, and ready shots are never sent', async () => {
  // Shot 1 is ready, so the batches are 2 to 11 and 12 to 13. The first answer is no array and
  // fails whole; the second holds one usable prompt, one of nine characters, and a null.
  geminiJSON.mockResolvedValueOnce({ prompts: [] })
  geminiJSON.mockResolvedValueOnce([
    { id: 12, prompt: 'a written picture of rain' },
    { id: 13, prompt: 'too short' },
    null,
  ])
  const record = await timeline(13)
  Object.assign(record.shots[0] as object, { status: 'prompt_ready', imagePrompt: 'kept', motionPrompt: 'pan' })
  const modes = { qualityMode: false }
  const results = await gerarPromptsTimeline(record, 'Filme', 'filme', undefined, context, modes)
  expect(results[0]).toEqual({ globalIndex: 1, status: 'ok', fluxPrompt: 'kept', motionSuggestion: 'pan' })
  expect(results.filter(({ composed }) => !composed).map(({ globalIndex }) => globalIndex)).toEqual([1, 12])
  // Shot 2 has the second line and the role "medium"; the tower and the church come from that
  // line.
  expect(results[1]?.fluxPrompt).toBe(
    'Medium shot of falling tower, church, old harbor, cinematic documentary realism, 16:9',
  )
  // The narration repeats after four shots, yet the eleven composed prompts must differ from each
  // other and from the other two.
  expect(new Set(results.map(({ fluxPrompt }) => fluxPrompt)).size).toBe(13)
})

test('without a context nobody is asked', async () => {
  const results = await gerarPromptsTimeline(await timeline(2), 'Filme', 'filme')
  expect(geminiJSON).not.toHaveBeenCalled()
  expect(results[1]?.fluxPrompt).toMatch(/^Documentary establishing shot 2\. A torre caiu/)
})
