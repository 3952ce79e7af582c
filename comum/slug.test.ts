import { expect, test } from 'vitest'
import { slugify } from './slug'

test.each([
  ['São Paulo', 'sao-paulo'],
  ['Ação & Reação!', 'acao-reacao'],
  [' --Olá-- ', 'ola'],
  ['a^b', 'ab'],
  ['straße', 'stra-e'],
  ['', 'projeto'],
  ['日本語', 'projeto'],
  [`${'a'.repeat(59)} b`, `${'a'.repeat(59)}-`],
])('%s becomes %s', (texto, esperado) => {
  expect(slugify(texto)).toBe(esperado)
})
