import { expect, test } from 'vitest'
import { escolherCenasParaHibrido, lerModoAnimacao, normalizarModoAnimacao } from './animacao'

test.each([
  ['agnes', 'agnes'],
  [' HÍBRIDO ', 'hybrid'],
  ['agnes-ffmpeg', 'hybrid'],
  // Only the names of the hybrid mode are known in other spellings.
  ['Agnes', null],
  ['HYBRID', null],
  [7, null],
])('the mode %j is %s', (valor, esperado) => {
  expect(lerModoAnimacao(valor)).toBe(esperado)
  expect(normalizarModoAnimacao(valor)).toBe(esperado ?? 'ffmpeg')
})

test.each([
  [0, {}, []],
  [1, {}, [0]],
  [5, {}, [0, 4]],
  [10, {}, [0, 4, 8, 9]],
  [6, { intervalo: 2, indicesPrioritarios: [3] }, [0, 2, 3, 4, 5]],
  [0, { indicesPrioritarios: [7] }, [7]],
])('of %i scenes with %j Agnes animates %j', (total, opcoes, esperado) => {
  expect([...escolherCenasParaHibrido(total, opcoes)].sort((a, b) => a - b)).toEqual(esperado)
})
