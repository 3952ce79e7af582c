import { expect, test } from 'vitest'
import { calcularQuantidadeImagens } from './ritmo'

test.each([
  [100, '3s', 60, 34],
  [100, '8s', 60, 13],
  [0, '5s', 60, 0],
  [0, 'auto', 60, 60],
  [100, 'auto', undefined, 34],
  [100, 'auto', 0, 0],
] as const)('%i s at the pace %s with %s planned scenes need %i images', (duracao, ritmo, cenas, esperadas) => {
  expect(calcularQuantidadeImagens(duracao, ritmo, cenas)).toBe(esperadas)
})
