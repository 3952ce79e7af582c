import { mkdir, mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from './json'

const novaPasta = () => mkdtemp(path.join(tmpdir(), 'lumora-json-'))

test('overlapping changes of one file all take effect', async () => {
  const arquivo = path.join(await novaPasta(), 'a', 'b.json')
  const somar = () => atualizarJson(arquivo, { n: 0 }, ({ n }) => ({ n: n + 1 }))
  await Promise.all(Array.from({ length: 30 }, somar))
  expect(await lerJsonSeguro(arquivo, null)).toEqual({ n: 30 })
  expect(await readdir(path.dirname(arquivo))).toEqual(['b.json'])
})

test('a broken file reads as the default and is kept aside before it is replaced', async () => {
  const pasta = await novaPasta()
  const arquivo = path.join(pasta, 'cota.json')
  await writeFile(arquivo, '{"gasto": 12')
  expect(await lerJsonSeguro(arquivo, { gasto: 0 })).toEqual({ gasto: 0 })
  await atualizarJson(arquivo, { gasto: 0 }, ({ gasto }) => ({ gasto: gasto + 1 }))
  const guardado = (await readdir(pasta)).find((nome) => nome.includes('quebrado')) ?? ''
  expect(await readFile(path.join(pasta, guardado), 'utf8')).toBe('{"gasto": 12')
  expect(await lerJsonSeguro(arquivo, null)).toEqual({ gasto: 1 })
})

test('a file that cannot be read is never taken for empty, and the next change goes on', async () => {
  const arquivo = path.join(await novaPasta(), 'chaves.json')
  await mkdir(arquivo)
  await expect(atualizarJson<object>(arquivo, {}, () => ({ nova: true }))).rejects.toThrow('EISDIR')
  const outro = path.join(path.dirname(arquivo), 'outro.json')
  await expect(atualizarJson(outro, {}, () => Promise.reject(new Error('não')))).rejects.toThrow('não')
  await expect(atualizarJson<object>(outro, {}, () => ({ ok: true }))).resolves.toEqual({ ok: true })
})

test('a default is a fresh copy each time', async () => {
  const padrao = { lista: [] as number[] }
  const lido = await lerJsonSeguro('/nada/aqui.json', padrao)
  lido.lista.push(1)
  expect(padrao.lista).toEqual([])
})

test('the format is that of stored files', async () => {
  const arquivo = path.join(await novaPasta(), 'formato.json')
  await escreverJsonAtomico(arquivo, { a: 'ação\n', b: undefined, c: [Number.NaN] })
  expect(await readFile(arquivo, 'utf8')).toBe('{\n  "a": "ação\\n",\n  "c": [\n    null\n  ]\n}')
})
