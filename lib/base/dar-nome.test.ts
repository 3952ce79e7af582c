import { existsSync } from 'node:fs'
import { mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { escreverJsonAtomico } from './json'
import { removerRestos, trocarArquivo } from './pastas'

let presas = 0
/** A file that Windows lets nobody replace. */
let aberto = ''
vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>()
  const rename: typeof fs.rename = (de, para) =>
    presas-- > 0 || (para === aberto && existsSync(aberto))
      ? Promise.reject(Object.assign(new Error('preso'), { code: 'EPERM' }))
      : fs.rename(de, para)
  const rm: typeof fs.rm = (nome, opcoes) =>
    nome === aberto ? Promise.reject(Object.assign(new Error('preso'), { code: 'EBUSY' })) : fs.rm(nome, opcoes)
  return { ...fs, rename, rm }
})
const sistema = vi.hoisted(() => ({ noWindows: true }))
vi.mock('./sistema', () => sistema)

test.each([
  ['Windows', 3, 'novo'],
  ['Windows', 99, 'EPERM'],
  ['Linux', 1, 'EPERM'],
])('on %s, a file held %i times ends as %s', async (nome, vezes, fim) => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-preso-'))
  sistema.noWindows = nome === 'Windows'
  presas = vezes
  const resultado = await escreverJsonAtomico(path.join(pasta, 'a.json'), 'novo').then(
    async () => JSON.parse(await readFile(path.join(pasta, 'a.json'), 'utf8')),
    (erro) => erro.code,
  )
  expect(resultado).toBe(fim)
})

test('on Windows, a new film takes the place of one that a player has open', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-aberto-'))
  sistema.noWindows = true
  presas = 0
  aberto = path.join(pasta, 'filme.mp4')
  await writeFile(aberto, 'antigo')
  await trocarArquivo(aberto, (temporario) => writeFile(temporario, 'novo'))
  expect(await readFile(aberto, 'utf8')).toBe('novo')
  expect(await readdir(pasta)).toEqual(['filme.mp4'])
})

test('a failure is told although its scraps are held', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-falha-'))
  const falhar = async (temporario: string) => {
    aberto = temporario
    throw new Error('O som está vazio.')
  }
  await expect(trocarArquivo(path.join(pasta, 'filme.mp4'), falhar)).rejects.toThrow('O som está vazio.')
})

test('what a killed server left goes, but for what is open', async () => {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-restos-'))
  const restos = ['.a.7-1-abc.mp4', '.b.7-1-abc.mp4']
  for (const nome of restos) await writeFile(path.join(pasta, nome), '')
  aberto = path.join(pasta, '.a.7-1-abc.mp4')
  await removerRestos(pasta)
  expect(await readdir(pasta)).toEqual(['.a.7-1-abc.mp4'])
})
