import { existsSync } from 'node:fs'
import { mkdir } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { escreverJsonAtomico } from '@/lib/base/json'
import { pastaTemporaria } from '@/lib/base/pastas'
import { BLOCOS_FALADOS, dirQV } from './arquivos-do-projeto'
import { pastaDoEpisodio } from './pasta-episodio'
import { raizDosProjetos } from './pasta-projeto'
import { arquivoDosMetadados } from './registro-da-narracao'
import { removerRestosDoServidor } from './restos-do-servidor'

const MORTO = 2 ** 22 + 1 // no system gives such a number

test('what a killed server was making goes at the next start, and nothing else', async () => {
  const em = (...partes: string[]) => path.join(raizDosProjetos(), 'farol', 'export', ...partes)
  const restos = [
    em(`.retoques.${MORTO}-1-abc`),
    em('.retoques-Ab3dEf'),
    em('stems', `.musica.${MORTO}-1-abc`),
    path.join(raizDosProjetos(), `.farol-2.${MORTO}-1-abc`),
    path.join(pastaDoEpisodio('brv-video-farol'), 'export', `.musica.${MORTO}-1-abc`),
    path.join(pastaDoEpisodio('brv-video-farol'), '_script_edit_1_tmp'),
    path.join(tmpdir(), `abertura-profissional-${MORTO}-Ab3dEf`),
    path.join(tmpdir(), 'abertura-profissional-Ab3dEf'),
  ]
  for (const pasta of restos) await mkdir(pasta, { recursive: true })
  const daqui = path.join(tmpdir(), `abertura-profissional-${process.pid}-Ab3dEf`)
  await mkdir(daqui)
  // Projects may be called as previews are.
  const projetos = ['abertura-profissional-canais', 'abertura-profissional-2026-mar'].map((nome) =>
    path.join(raizDosProjetos(), nome),
  )
  for (const pasta of projetos) await mkdir(pasta)
  const ficam = [await pastaTemporaria(em(), 'retoques'), em('stems'), daqui, ...projetos]
  await removerRestosDoServidor()
  expect(restos.filter(existsSync)).toEqual([])
  expect(ficam.filter(existsSync)).toEqual(ficam)
})

test.each([
  ['of a finished narration', { id: 'b' }, { blocos: 'b' }, false],
  ['of one that was cut off, beside an earlier narration', { id: 'c' }, { blocos: 'b' }, true],
  ['of an earlier version, which may be paid and not yet joined', {}, {}, true],
  ['that no record counts any more', null, { blocos: 'b' }, false],
])('spoken blocks %s', async (quais, registro, narracao, ficam) => {
  const slug = quais.replaceAll(/\W/g, '-')
  const blocos = path.join(dirQV(slug), BLOCOS_FALADOS.pasta)
  await mkdir(blocos, { recursive: true })
  if (registro) await escreverJsonAtomico(path.join(dirQV(slug), BLOCOS_FALADOS.registro), registro)
  await escreverJsonAtomico(arquivoDosMetadados(slug), narracao)
  await removerRestosDoServidor()
  expect(existsSync(blocos)).toBe(ficam)
})
