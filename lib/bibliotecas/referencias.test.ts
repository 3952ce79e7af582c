import { copyFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { carregarBibliotecaConfig, escanearReferencias } from './referencias'

test('a film whose probe was cut off is no damaged one: it is measured the next time', async () => {
  const { pasta } = await carregarBibliotecaConfig()
  await copyFile('assets/sfx/whoosh.ogg', path.join(pasta, 'filme.mp4'))
  const semFim = path.join(pasta, 'ffprobe')
  await writeFile(semFim, '#!/bin/sh\nexec yes\n', { mode: 0o755 })

  vi.stubEnv('FFPROBE_PATH', semFim)
  expect(await escanearReferencias()).toMatchObject([{ nome: 'filme.mp4', duracaoSeg: null, erro: /ffprobe/ }])
  vi.unstubAllEnvs()
  expect(await escanearReferencias()).toMatchObject([{ duracaoSeg: 0.9, erro: null }])
})
