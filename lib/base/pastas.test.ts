import { mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { dentroDaPasta, trocarArquivo, ultimoComponente } from './pastas'

test.each([
  ['a/b/c', 'c'],
  ['a\\b\\c\\', 'c'],
  ['c', 'c'],
  ['/', ''],
  ['..', '..'],
])('the last component of %s is "%s"', (caminho, esperado) => {
  expect(ultimoComponente(caminho)).toBe(esperado)
})

test.each([
  ['/p', '/p', true],
  ['/p/', '/p/x/y', true],
  ['/p', '/p/x/../../q', false],
  ['/p', '/pq', false],
  ['/p', '/p/..x', true],
  ['/', '/x', true],
])('%s holds %s: %s', (pasta, caminho, esperado) => {
  expect(dentroDaPasta(pasta, caminho)).toBe(esperado)
})

test('a file stays until its successor is good', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-pastas-'))
  const nome = `${'voz'.repeat(80)}.wav` // nearly as long as a name may be
  const arquivo = path.join(pasta, nome)
  await writeFile(arquivo, 'antes')
  const falha = trocarArquivo(arquivo, async (temporario) => {
    await writeFile(temporario, 'meio')
    throw new Error('som ilegível')
  })
  await expect(falha).rejects.toThrow('som ilegível')
  expect(await readFile(arquivo, 'utf8')).toBe('antes')
  await trocarArquivo(arquivo, (temporario) => writeFile(temporario, 'depois'))
  expect(await readFile(arquivo, 'utf8')).toBe('depois')
  expect(await readdir(pasta)).toEqual([nome])
})
