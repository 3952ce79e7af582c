/*
 * Runs the plan actions against real files in the episode's folder, from no scenes at all to a
 * plan that is longer than the list of pictures.
 */
import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { lerMotorImagens, mudarMotorImagens } from './motor-imagens'

test('an episode has one picture for each scene to plan, counted where its pictures are listed', async () => {
  vi.stubEnv('TOGETHER_API_KEY', 't')
  const slug = 'brv-video-farol'
  const pasta = pastaDoEpisodio(slug)
  const planejar = () => mudarMotorImagens({ slug, action: 'planejar', modo: 'together' })
  await expect(planejar()).rejects.toThrow('gere as cenas (Etapa 3)')
  await mkdir(pasta, { recursive: true })
  await writeFile(path.join(pasta, 'cenas.json'), '[{}, {}, {}]')
  expect((await planejar()).plano?.itens.map(({ chave }) => chave)).toEqual(['0', '1', '2'])
  // This list has two places, null included, and `totalCenas` follows it; the counts by engine and
  // by status still come from the plan's three items.
  await writeFile(path.join(pasta, 'cenas_com_imagem.json'), '[{}, null]')
  expect(await lerMotorImagens(slug)).toMatchObject({
    totalCenas: 2,
    distribuicaoEfetiva: { total: 3, together: 3 },
    porStatus: { pendentes: 3 },
  })
  await expect(lerMotorImagens(' ')).rejects.toThrow('slug obrigatório.')
})
