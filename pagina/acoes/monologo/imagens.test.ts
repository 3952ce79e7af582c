import { expect, test, vi } from 'vitest'
import { mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { regenerarImagemBRV } from './imagens'

test.each([
  ['another picture', { indice: 2, texto: 'a quiet harbour' }, true],
  ['the same one since', { indice: 0, texto: 'a storm at night' }, true],
  ['the one that has come', { indice: 0, texto: 'a storm' }, false],
])('a picture comes while words are written for %s', async (_, edicao, ficam) => {
  vi.stubGlobal('fetch', async () => Response.json({ ok: true, indice: 0, prompt: 'a storm' }))
  mudarMonologo({ slug: 'brv-video-padeiro', edicao })
  await regenerarImagemBRV(0, 'a storm')
  expect(useMonologo.getState().edicao).toEqual(ficam ? edicao : null)
})
