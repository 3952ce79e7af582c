import { expect, test } from 'vitest'
import { foraDaDuracao, interpretarDuracao } from './duracao'

test.each([
  ['', 'min', 60],
  ['0', 'min', 60],
  ['45', 'min', 2700],
  ['5,34', 'min', 334],
  ['5.3', 'min', 330],
  ['7.123', 'min', 432],
  ['7.99', 'min', 479],
  ['0.05', 'min', 10],
  ['5', 'seg', 10],
  ['90s', 'seg', 90],
] as const)('"%s" in %s is %d s', (texto, unidade, segundos) => {
  expect(interpretarDuracao(texto, unidade)).toBe(segundos)
})

test('exactly ten per cent is still within the target', () => {
  expect([foraDaDuracao(660, 600), foraDaDuracao(661, 600), foraDaDuracao(null, 600), foraDaDuracao(9, 0)]).toEqual([
    false,
    true,
    false,
    false,
  ])
})
