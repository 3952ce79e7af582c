import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { loadProfessionalStoryboard, saveProfessionalStoryboard } from './record'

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
