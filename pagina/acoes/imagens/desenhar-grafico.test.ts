import { expect, test } from 'vitest'
import { valorDoEixo } from './desenhar-grafico'

test.each([
  [2240, '2.2k'],
  [1000, '1.0k'],
  [-1500, '-1.5k'],
  [999.5, '1000'],
  [33.6, '34'],
  [-0.4, '0'],
  [-0.6, '-1'],
])('the axis reads %d as %s', (valor, texto) => {
  expect(valorDoEixo(valor)).toBe(texto)
})
