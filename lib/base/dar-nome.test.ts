import { mkdtemp, readFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { escreverJsonAtomico } from './json'

let presas = 0
vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>()
  const rename: typeof fs.rename = (de, para) =>
    presas-- > 0 ? Promise.reject(Object.assign(new Error('preso'), { code: 'EPERM' })) : fs.rename(de, para)
  return { ...fs, rename }
})
const { platform } = process
afterEach(() => Object.defineProperty(process, 'platform', { value: platform }))

test.each([
  ['win32', 3, 'novo'],
  ['win32', 99, 'EPERM'],
  ['linux', 1, 'EPERM'],
])('on %s, a file held %i times ends as %s', async (value, vezes, fim) => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-preso-'))
  Object.defineProperty(process, 'platform', { value })
  presas = vezes
  const resultado = await escreverJsonAtomico(path.join(pasta, 'a.json'), 'novo').then(
    async () => JSON.parse(await readFile(path.join(pasta, 'a.json'), 'utf8')),
    (erro) => erro.code,
  )
  expect(resultado).toBe(fim)
})
