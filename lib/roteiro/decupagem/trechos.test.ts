import { expect, test } from 'vitest'
import { separarTrechosRoteiro } from './trechos'

test.each([
  [
    'headers',
    'Era uma vez.\n\nCena 1\nO rei.\r\nCAPÍTULO 12: Fim.',
    ['Era uma vez.', 'Cena 1\nO rei.', 'CAPÍTULO 12: Fim.'],
  ],
  ['blank lines', 'Um. Dois.\r\n \r\nTrês.', ['Um. Dois.', 'Três.']],
  ['sentences', 'Um! Custa 3.5 mil.  Três?\n', ['Um!', 'Custa 3.5 mil.', 'Três?']],
  ['nothing', ' \n ', []],
])('a script is cut at its %s', (_, texto, trechos) => {
  expect(separarTrechosRoteiro(texto)).toEqual(trechos)
})
