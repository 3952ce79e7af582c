import { expect, test } from 'vitest'
import { calcularTransicoesDaTimeline } from './transicoes'

const planejar = (frames: number[], modo: 'discretas' | 'cinematograficas', semClipe = -1) =>
  calcularTransicoesDaTimeline(
    frames.map((durationFrames, i) => ({ durationFrames, temClipeReal: i !== semClipe })),
    modo,
  ).map(({ tipo, frames }) => (frames ? `${tipo} ${frames}` : 'corte'))

test.each([
  [
    [90, 90, 90],
    ['fade 12', 'smoothleft 12'],
  ],
  [[90, 20], ['fade 6']],
  [[90, 5], ['corte']],
  [[90], []],
])('shots of %j frames pass with %j', (frames, esperado) => {
  expect(planejar(frames, 'cinematograficas')).toEqual(esperado)
})

test('kinds take turns over clean cuts, and nothing fades into black', () => {
  const tipos = planejar([90, 90, 90, 90, 90, 90, 90, 90, 90, 90], 'cinematograficas', 3)
  expect(tipos).toEqual([
    ...['fade 12', 'smoothleft 12', 'corte', 'corte', 'fade 12'],
    ...['hblur 12', 'fade 12', 'smoothright 12', 'fade 12'],
  ])
  expect(planejar([90, 90, 90], 'discretas')).toEqual(['fade 8', 'fade 8'])
})
