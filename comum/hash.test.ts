import { expect, test } from 'vitest'
import { hashRoteiro, hashSimples } from './hash'

test.each([
  [undefined, '811c9dc5'],
  ['', '811c9dc5'],
  ['a', 'e40c292c'],
  ['abc', '1a47e90c'],
  ['hello', 'a82fb4a1'],
])('%o hashes to %s, as stored files have it', (texto, esperado) => {
  expect(hashSimples(texto)).toBe(esperado)
})

test('only the first code units count', () => {
  const longo = 'ação '.repeat(1000)
  expect(hashSimples(longo)).toBe(hashSimples(longo.slice(0, 2048)))
  expect(hashRoteiro(longo)).toBe(hashSimples(longo.slice(0, 512)))
  expect(hashRoteiro(longo)).not.toBe(hashSimples(longo))
})
