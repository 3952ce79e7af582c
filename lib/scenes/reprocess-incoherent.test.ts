import { mkdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { BlocoStoryboard } from '@/comum/storyboard'
import {
  createProfessionalStoryboard,
  requireStoryboard,
  saveProfessionalStoryboard,
  storyboardFile,
} from '@/lib/storyboard/record'
import { reprocessIncoherent } from './reprocess-incoherent'

const shot = (shotId: string, promptFinalEn: string) => ({
  shotId,
  promptFinalEn,
  prompt: promptFinalEn,
  status: 'done',
  informationGain: 'high',
})
const block = (blockId: string, ...shots: object[]) =>
  ({ blockId, text: 'O farol guiava os navios.', status: 'done', shots, shotCount: shots.length }) as BlocoStoryboard

test('only shots that show what nobody tells are written anew, and a dry run says which', async () => {
  const slug = 'incoerente'
  await mkdir(path.dirname(storyboardFile(slug)), { recursive: true })
  const lighthouse = 'lighthouse on a cliff, calm sea, documentary photography'
  const armed = 'soldier aiming a rifle at the camera, battle, explosion'
  const blocks = [block('a', shot('a1', lighthouse)), block('b', shot('b1', lighthouse), shot('b2', armed))]
  await saveProfessionalStoryboard(slug, createProfessionalStoryboard(slug, '', blocks, 9, ''))

  const before = await readFile(storyboardFile(slug), 'utf8')
  const dry = await reprocessIncoherent({ slug, dryRun: true })
  expect(dry).toMatchObject({ message: '[DRY RUN] 1 shots seriam resetados.', dryRun: true, highSeverity: 1 })
  expect(await readFile(storyboardFile(slug), 'utf8')).toBe(before)

  const reset = await reprocessIncoherent({ slug, dryRun: 'yes' })
  expect(reset).toMatchObject({ resetCount: 1, totalShots: 3, incoherentShots: [{ shotId: 'b2', blockId: 'b' }] })
  const stored = await requireStoryboard(slug)
  expect(stored.blocks.map(({ status }) => status)).toEqual(['done', 'pending'])
  const [, kept, pending] = stored.blocks.flatMap(({ shots }) => shots)
  expect(kept).toMatchObject({ status: 'done', prompt: lighthouse })
  expect(pending).toMatchObject({ status: 'pending', informationGain: 'high' })
  expect(pending).not.toHaveProperty('prompt')
  await expect(reprocessIncoherent({ slug: 'nada' })).rejects.toMatchObject({ status: 404 })
})
