import { existsSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { pastaTemporaria } from '@/lib/base/pastas'
import { pastaDoEpisodio } from './pasta-episodio'
import { raizDosProjetos } from './pasta-projeto'
import { removerRestosDoServidor } from './restos-do-servidor'

const MORTO = 2 ** 22 + 1 // no system gives such a number

test('what a killed server was making goes at the next start, and nothing else', async () => {
  const em = (...partes: string[]) => path.join(raizDosProjetos(), 'farol', 'export', ...partes)
  const restos = [
    em(`.retoques.${MORTO}-1-abc`),
    em('stems', `.musica.${MORTO}-1-abc`),
    path.join(raizDosProjetos(), `.farol-2.${MORTO}-1-abc`),
    path.join(pastaDoEpisodio('brv-video-farol'), 'export', `.musica.${MORTO}-1-abc`),
    path.join(tmpdir(), `abertura-profissional-${MORTO}-Ab3dEf`),
  ]
  for (const pasta of restos) await mkdir(pasta, { recursive: true })
  const ficam = [await pastaTemporaria(em(), 'retoques'), em('stems')]
  await removerRestosDoServidor()
  expect(restos.filter(existsSync)).toEqual([])
  expect(ficam.filter(existsSync)).toEqual(ficam)
})
