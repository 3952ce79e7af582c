import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { BlocoStoryboard, ShotStoryboard, StoryboardProfissional } from '@/comum/storyboard'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { loadProfessionalStoryboard, mergeStoryboardCheckpoint, saveProfessionalStoryboard } from './record'

let projects = 0
async function project(files: Record<string, unknown>) {
  const slug = `filme-${++projects}`
  const folder = path.join(dirQV(slug), 'metadata')
  await mkdir(folder, { recursive: true })
  for (const [name, content] of Object.entries(files)) {
    await writeFile(path.join(folder, name), typeof content === 'string' ? content : JSON.stringify(content))
  }
  return { slug, folder }
}

test('an early record is kept aside and its gaps are filled', async () => {
  const shots = [
    { shotId: 'a', status: 'processing', promptFinalEn: 'x'.repeat(25), startTime: 1.5, endTime: 2.0006 },
    { shotId: 'b', status: 'pending', promptFinalEn: 'x'.repeat(20) },
    { shotId: 'c', status: 'pending', prompt: 'a long enough prompt of old' },
  ]
  const stored = { totalDurationSec: 4, blocks: [{ startTime: 1.5, endTime: 4, narracao: ' Era uma vez ', shots }, {}] }
  const { slug, folder } = await project({ 'professional-storyboard.json': stored })
  const loaded = await loadProfessionalStoryboard(slug)

  expect(loaded).toMatchObject({ version: 'professional-visual-director-v1', totalDurationMs: 4000 })
  expect(loaded?.blocks).toMatchObject([
    { text: 'Era uma vez', startMs: 1500, endMs: 4000, durationMs: 2500, activeSpeechMs: 2500 },
    { text: '(bloco sem texto)', startMs: 0 },
  ])
  expect(loaded?.blocks[0]?.shots).toMatchObject([
    { status: 'done', durationMs: 501 },
    { status: 'pending' },
    { status: 'pending', promptFinalEn: 'a long enough prompt of old' },
  ])
  expect(JSON.parse(await readFile(path.join(folder, 'professional-storyboard.backup.json'), 'utf8'))).toEqual(stored)
})

test('the legacy file serves while the main one is broken, and saving leaves it alone', async () => {
  const legacy = { version: 'professional-visual-director-v2', projectId: 'antigo', blocks: [] }
  const { slug, folder } = await project({
    'professional-storyboard.json': '{"blocks": [null',
    'storyboard-progress.json': legacy,
  })
  const loaded = (await loadProfessionalStoryboard(slug)) as StoryboardProfissional
  expect(loaded.projectId).toBe('antigo')
  await saveProfessionalStoryboard(slug, { ...loaded, projectId: 'novo' })
  expect((await loadProfessionalStoryboard(slug))?.projectId).toBe('novo')
  expect(JSON.parse(await readFile(path.join(folder, 'storyboard-progress.json'), 'utf8'))).toEqual(legacy)
  expect(await readdir(folder)).toHaveLength(2)
  expect(await loadProfessionalStoryboard('nada')).toBeNull()
  expect(await loadProfessionalStoryboard('..')).toBeNull()
})

test('finished prompts move to a new segmentation of as many blocks', () => {
  const shot = (status: string, more = {}) => ({ status, motionHint: 'own', startMs: 7, ...more })
  const block = (blockId: string, status: string, ...shots: object[]) => ({ blockId, status, shots }) as BlocoStoryboard
  const done = { prompt: 'a lighthouse', motionHint: 'pan', imagePath: 'a.jpg', startMs: 1, visualType: 'x' }
  const fresh = [
    block('block_001', 'pending', shot('pending')),
    block('block_002', 'pending', shot('pending'), shot('pending')),
    block('block_003', 'pending', shot('pending'), shot('pending')),
  ]
  const stored = {
    totalBlocks: 3,
    blocks: [
      block('block_001', 'done', shot('done', done)),
      block('block_002', 'done', shot('done', done), shot('done', { prompt: '' })),
      block('block_003', 'pending', shot('done', done), shot('pending')),
    ],
  } as StoryboardProfissional

  const merged = mergeStoryboardCheckpoint(fresh, stored)
  expect(merged.map(({ status }) => status)).toEqual(['done', 'pending', 'pending'])
  expect(merged[0]?.shots[0]).toMatchObject({
    startMs: 7,
    promptFinalEn: 'a lighthouse',
    motionHint: 'pan',
    imagePath: 'a.jpg',
  })
  expect(merged[0]?.shots[0]).not.toHaveProperty('visualType')
  for (const half of merged.slice(1)) expect(half.shots.map(({ status }) => status)).toEqual(['done', 'pending'])
  expect(mergeStoryboardCheckpoint(fresh.slice(1), stored)).toEqual(fresh.slice(1))
})

test('a block whose pictures were timed by its words keeps them all, in another narration in their old proportions', () => {
  const shot = (shotId: string, startMs: number, endMs: number, more = {}) =>
    ({
      shotId,
      ...timedSpan(startMs, endMs),
      status: 'done',
      prompt: shotId,
      wordLocked: true,
      ...more,
    }) as ShotStoryboard
  const block = (text: string, startMs: number, endMs: number, shots: ShotStoryboard[]) =>
    ({ blockId: 'b', text, ...timedSpan(startMs, endMs), status: 'pending', shots }) as BlocoStoryboard
  const own = [shot('a', 0, 1000), shot('a_exp_001', 1000, 4000, { status: 'pending', prompt: undefined })]
  const stored = { totalBlocks: 1, blocks: [block('same', 0, 4000, own)] } as StoryboardProfissional
  const fresh = shot('a', 1000, 9000, { status: 'pending', prompt: undefined })

  const [merged] = mergeStoryboardCheckpoint([block('same', 1000, 9000, [fresh])], stored)
  expect(merged).toMatchObject({ shotCount: 2, status: 'pending' })
  expect(merged?.shots.map(({ shotId, startMs, endMs, prompt }) => [shotId, startMs, endMs, prompt])).toEqual([
    ['a', 1000, 3000, 'a'],
    ['a_exp_001', 3000, 9000, undefined],
  ])
  const [other] = mergeStoryboardCheckpoint([block('another text', 1000, 9000, [fresh])], stored)
  expect(other?.shots).toHaveLength(1)
})
