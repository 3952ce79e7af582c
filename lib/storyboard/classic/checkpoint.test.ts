/*
 * Checks that a stored generation record can be read back, and that a copy in memory stands in
 * when the disk fails. Both tests use the real projects folder, which the first expects to hold
 * nothing else.
 */
import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { raizDosProjetos } from '@/lib/storage/pasta-projeto'
import { carregarCheckpoint, criarCheckpointInicial, limparCheckpoint, salvarCheckpoint } from './checkpoint'

const fileOf = (slug: string) => path.join(raizDosProjetos(), slug, 'geracao-checkpoint.json')
const checkpoint = (slug: string | undefined, titulo: string) => ({
  ...criarCheckpointInicial(slug, 'quorvel', 'a', 60),
  titulo,
})

test('a record is found again until it is cleared', async () => {
  await salvarCheckpoint(checkpoint('a/../sal', 'Sal'))
  expect(await readdir(raizDosProjetos())).toEqual(['sal'])
  expect(await carregarCheckpoint('sal')).toMatchObject({ titulo: 'Sal', status: 'analyzing_script', plano: [] })
  // A readable file of another version gives null.
  await writeFile(fileOf('sal'), (await readFile(fileOf('sal'), 'utf8')).replace('"2.0"', '"1.0"'))
  expect(await carregarCheckpoint('sal')).toBeNull()
  await limparCheckpoint('sal')
  // The second clearing finds no file and must still not reject.
  await limparCheckpoint('sal')
  expect(await carregarCheckpoint('sal')).toBeNull()
})

test('memory serves while the disk refuses', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  // A directory in the file's place makes both the write and the later read fail.
  await mkdir(fileOf('cheio'), { recursive: true })
  await salvarCheckpoint(checkpoint('cheio', 'na memória'))
  expect(warn).toHaveBeenCalledOnce()
  expect((await carregarCheckpoint('cheio'))?.titulo).toBe('na memória')

  // The older copy stays in memory, but a readable file wins over it.
  await rm(fileOf('cheio'), { recursive: true })
  await salvarCheckpoint(checkpoint('cheio', 'no disco'))
  expect((await carregarCheckpoint('cheio'))?.titulo).toBe('no disco')
  // Without a slug the record is kept under the hash of its script, 'a'.
  await salvarCheckpoint(checkpoint(undefined, 'sem projeto'))
  expect((await carregarCheckpoint('e40c292c'))?.titulo).toBe('sem projeto')
  warn.mockRestore()
})
