/*
 * Checks the density planner from its small rules up to whole runs. The first tests call pure
 * functions on made-up blocks; the later ones go through expand, which writes a word alignment and
 * a storyboard to project storage, runs the planner and reads the saved record back. Those runs
 * therefore cover storing and loading as well, and each test uses a slug of its own so that their
 * files stay apart. The last test guards the wording of the templates.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { retimeBlock, timedSpan } from '@/lib/storyboard/clock/timed-span'
import { createProfessionalStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { extractDensityBeats } from './density-beats'
import { targetShotCount } from './density-check'
import { DENSITY_CATEGORY_TEMPLATES } from './density-templates'
import { beginExpansion, chooseDensityCategory } from './expansion-shot'
import { expandStoryboardVisualDensity } from './high-retention-density'

// Length weighs more than the number of ideas: 60 seconds with only 2 ideas still get 12 pictures,
// one for every 5 seconds. A block of 1.5 seconds gets 0, so the planner must cope with a target
// below the number of shots that are there.
test.each([
  [20_000, 3, 6],
  [8000, 1, 3],
  [1500, 1, 0],
  [60_000, 2, 12],
])('a block of %i ms with %i ideas gets %i pictures', (durationMs, beats, target) => {
  expect(targetShotCount(durationMs, beats)).toBe(target)
})

test('a kind of picture that was just seen gives way to the next one', () => {
  // A corridor is used up after one sighting, while other kinds may be seen twice.
  expect(chooseDensityCategory(['corridor', 'laboratory'], ['corridor'])).toBe('laboratory')
  // With a single candidate that is used up, the least seen one is still returned rather than
  // nothing.
  expect(chooseDensityCategory(['kitchen'], ['kitchen', 'kitchen'])).toBe('kitchen')
})

/**
 * Builds a block with evenly spread shots that carry only the fields these tests need, hence the
 * casts. Start and end are rounded from the same product, so neighbours meet without a gap: 3
 * shots in 20000 ms meet at 6667 and 13333.
 */
const block = (text: string, startMs: number, endMs: number, shots: number, blockId = 'block_001') => {
  const length = (endMs - startMs) / shots
  return {
    blockId,
    text,
    ...timedSpan(startMs, endMs),
    status: 'done',
    shotCount: shots,
    shots: Array.from({ length: shots }, (_, i) => ({
      shotId: `${blockId}_shot_0${i + 1}`,
      role: 'close_detail',
      ...timedSpan(startMs + Math.round(i * length), startMs + Math.round((i + 1) * length)),
      sourceTextSpan: { text: `linha ${i}`, startMs, endMs },
      status: 'done',
      prompt: 'old',
      promptFinalEn: 'old',
    })) as unknown as ShotStoryboard[],
  } as BlocoStoryboard
}

test('an idea names what it gives to see, in whole words and in order', () => {
  // No aligned words are given, and the idea then ends with the block, at 9000.
  const [beat] = extractDensityBeats(block('O radar revelou os túneis e a tubulação sob a base.', 0, 9000, 1), [])
  // The entities follow the order of the ENTITIES table: the text names the radar first, yet the
  // tunnel system leads.
  expect(beat).toMatchObject({
    mainVerb: 'revelou',
    mandatoryEntities: ['tunnel system', 'radar equipment', 'underground base', 'pipes'],
    possibleVisualCategories: ['radar_equipment', 'radar_visualization'],
    visualMeaning: 'radar/sensor equipment: O radar revelou os túneis e a tubulação sob a base.',
    semanticEndMs: 9000,
  })
})

/**
 * Fifteen words without a listed verb or entity, so prompts fall back to "depicts". With a word
 * every 1.3 seconds the last one ends at 19.2 s, inside the 20-second blocks used below.
 */
const TEXT = 'Os homens chegaram cedo. O vento soprava do norte. A superfície estava coberta de pó.'

/**
 * Blocks are typed as plain objects so that a test can store records with most fields missing. The
 * alignment and the storyboard must both be saved before the planner runs, as it loads them by
 * slug.
 */
async function expand(slug: string, blocks: object[], totalSec: number) {
  const file = arquivoQV(slug, 'narration_alignment.json')
  await mkdir(path.dirname(file), { recursive: true })
  const words = TEXT.split(' ').map((word, i) => ({ word, startSec: 1.3 * i, endSec: 1.3 * i + 1 }))
  await writeFile(file, JSON.stringify({ words, method: 'whisper' }))
  // The Setting part becomes the biome of the prompts.
  const lock = 'Setting: rocky desert plateau | Subject: x'
  await saveProfessionalStoryboard(
    slug,
    createProfessionalStoryboard(slug, '', blocks as BlocoStoryboard[], totalSec, lock),
  )
  const result = await expandStoryboardVisualDensity(slug)
  return { result, shots: (await requireStoryboard(slug)).blocks.flatMap((b) => b.shots) }
}

test('a thin block keeps its pictures on their words and gets further ones, wide, medium and close', async () => {
  const { result, shots } = await expand('base-secreta', [block(TEXT, 0, 20_000, 3)], 20)
  expect(result).toMatchObject({ originalShotCount: 3, expandedShotCount: 6, newShotsCreated: 3, shotsPreserved: 3 })
  expect(result.lowDensityRanges[0]?.reason).toBe('3 shot(s) acima de 5000ms')
  // The first ten characters are the prefix "block_001_".
  expect(shots.map(({ shotId }) => shotId.slice(10))).toEqual([
    ...['shot_01', 'exp_001', 'shot_02', 'exp_002', 'shot_03', 'exp_003'],
  ])
  // The block's own shots sit at the even places and began at thirds of 20 seconds; each may drift
  // by less than 300 ms.
  const late = [0, 2, 4].map((i) => (shots[i]?.startMs ?? 0) - (i * 10_000) / 3)
  expect(Math.max(...late.map(Math.abs))).toBeLessThan(300)
  const added = shots.filter(({ shotId }) => shotId.includes('_exp_'))
  // An added picture must share over 900 ms with the idea it is said to show.
  for (const { startMs, endMs, sourceTextSpan: told } of added) {
    expect(Math.min(endMs, told.endMs) - Math.max(startMs, told.startMs)).toBeGreaterThan(900)
  }
  const prompts = added.map(({ prompt = '' }) => prompt)
  // The slug base-secreta turns into the subject "Base Secreta".
  expect(prompts[1]).toContain('surface detail of Base Secreta in rocky desert plateau, depicts visible in scene')
  expect(prompts.map((prompt) => /wide|medium|close-up/.exec(prompt)?.[0])).toEqual(['wide', 'medium', 'close-up'])
  expect(shots.at(-1)?.endMs).toBe(20_000)
  expect(shots.every(({ durationMs }) => durationMs >= 1800 && durationMs <= 5000)).toBe(true)
  expect(shots.map(({ globalShotNumber }) => globalShotNumber)).toEqual([1, 2, 3, 4, 5, 6])

  // Keeps four shots, two of them added earlier. The next run adds two more and must number them
  // after the highest number found, 002, or shot ids would repeat.
  const thinner = { ...block(TEXT, 0, 20_000, 3), shots: shots.slice(0, 4) }
  retimeBlock(thinner, 0, 20_000)
  const again = await expand('base-secreta', [thinner], 20)
  expect(again.shots.filter(({ shotId }) => shotId.includes('_exp_')).map(({ shotId }) => shotId.slice(-3))).toEqual([
    ...['001', '002', '003', '004'],
  ])
})

test('pictures on short phrases stay there where a long one after them gets further ones', async () => {
  const tight = block(TEXT, 0, 20_000, 4)
  // The first three shots last 1300 ms each and the fourth 16100 ms, so only the fourth has room
  // for more.
  const starts = [0, 1300, 2600, 3900]
  for (const [i, shot] of tight.shots.entries()) Object.assign(shot, timedSpan(starts[i] ?? 0, starts[i + 1] ?? 20_000))
  const { result, shots } = await expand('apertado', [tight], 20)
  expect(shots.slice(0, 4).map(({ startMs }) => startMs)).toEqual(starts)
  expect(shots.slice(4).every(({ shotId }) => shotId.includes('_exp_'))).toBe(true)
  expect(result.validationReport.shotsAboveFiveSeconds).toEqual([])
})

test('a block whose text gives no idea has its long picture cut in two', async () => {
  // The slug is only a default name with a number, so it gives no subject and the prompt falls
  // back to general words. The picture is cut at 7000 / 2 = 3500.
  const { shots } = await expand('novo-projeto-12', [block('Ah.', 0, 7000, 1)], 7)
  expect(shots.map(({ startMs, endMs }) => [startMs, endMs])).toEqual([
    [0, 3500],
    [3500, 7000],
  ])
  expect(shots[1]?.prompt).toContain("the documentary's main subject")
  expect(shots[1]?.informationAdded).toBe('complementary view')
})

test('scenes whose record names no setting have it from what is told and shown', () => {
  // Gives only the biome that a storyboard with an empty lock leads to. Both prompt fields are set
  // because promptFinalEn is read first, and block fills it with "old".
  const seen = (text: string, ...prompts: string[]) => {
    const told = block(text, 0, 9000, prompts.length)
    for (const [i, prompt] of prompts.entries()) Object.assign(told.shots[i] ?? {}, { prompt, promptFinalEn: prompt })
    return beginExpansion('o-lago', createProfessionalStoryboard('o-lago', '', [told], 9, '')).biome
  }
  const ice = ['a drill tower on the ice sheet, shallow depth of field', 'blue ice walls, narrow depth of field']
  // One mention of a desert in the narration yields to three pictures of ice and snow.
  expect(seen('Parecia um deserto.', ...ice, 'wind over snow in Antarctica')).toBe('polar ice landscape of Antarctica')
  expect(seen('Ninguém sabia.', 'an empty chair')).toBe("the documentary's primary environment")
})

test('a record in which nearly all is missing is completed', async () => {
  // One shot is empty and the other has values of the wrong type; the block itself lacks an id and
  // a start.
  const shots = [{}, { startMs: 'x', endMs: null, role: 7, prompt: 5 }]
  const { result, shots: whole } = await expand('quase-vazio', [{ text: TEXT, endMs: 20_000, shots }], 20)
  expect(result.shotsPreserved).toBe(2)
  expect(new Set(whole.map(({ shotId }) => shotId)).size).toBe(whole.length)
  expect(whole.every(({ role, durationMs }) => typeof role === 'string' && durationMs >= 34)).toBe(true)
})

test('no picture brings ice or sand into a landscape that has none', () => {
  // Terrain may enter a prompt only through {biome}. The word boundary stands only in front, so
  // "sandstone" would fail as well, while "device" passes; category keys are not looked at.
  expect(Object.values(DENSITY_CATEGORY_TEMPLATES).join(' ')).not.toMatch(/\b(ice|snow|glacier|sand|dune)/i)
})
