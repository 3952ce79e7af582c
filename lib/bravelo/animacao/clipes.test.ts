/*
 * Checks the pure rules behind the clips: which move each scene gets, how seconds become frames
 * and how files are named. No video is made here.
 */
import { expect, test } from 'vitest'
import { escolherMovimentos } from './clipes'
import { formatarHMS, nomeDoClipe } from './exportar-clipes'
import { quadrosDasCenas } from './quadros'

test.each([
  [[0, 0, 0], [], [0, 1, 0]],
  [[5, 5], [], [5, 0]],
  // A clip that is used again moves as it did when it was made.
  [
    [2, 2, 3],
    [{ path: 'a' }, { path: 'b' }],
    [2, 3, 4],
  ],
  [[], [{ path: 'a' }, { path: 'b' }], [0, 0]],
])('wanted moves %j with the clips %j give %j', (cameraMovePorCena, clipesExistentes, movimentos) => {
  expect(escolherMovimentos(movimentos.length, { cameraMovePorCena, clipesExistentes })).toEqual(movimentos)
})

test('moves that are drawn by lot never repeat', () => {
  const sorteados = escolherMovimentos(200, {})
  expect(sorteados.filter((movimento, i) => movimento === sorteados[i - 1] || movimento > 5)).toEqual([])
})

// A scene lasts 150.48 frames. Rounding each one alone would give 300 × 150 = 45000 frames instead
// of 45144, almost five seconds short.
test('frames of many scenes do not drift off the voice', () => {
  const quadros = quadrosDasCenas(Array.from({ length: 300 }, () => ({ duracao: 5.016 })))
  expect(quadros.reduce((soma, n) => soma + n)).toBe(Math.round(300 * 5.016 * 30))
})

// Seconds are cut off, not rounded: 3725.9 is 1 h 2 min 5.9 s and gives 05.
test('clips are named by scene and time', () => {
  expect(formatarHMS(3725.9)).toBe('01-02-05')
  expect(nomeDoClipe(6, { inicio: 3725.9, fim: 3731.2 })).toBe('cena_007_01-02-05_01-02-11.mp4')
})
