import { expect, test } from 'vitest'
import type { Cena } from '@/comum/episodio'
import { buildFrameTimeline } from '@/lib/storyboard/clock/frame-timeline'
import { cenasDaJanela, cortesDaJanela } from './preview-window'

const cena = (numero: number, inicioSeg: number, fimSeg: number, duracoes: (number | undefined)[] = [undefined]) =>
  ({ numero, inicioSeg, fimSeg, tomadas: duracoes.map((durationSec) => ({ durationSec })) }) as Cena

test('a preview shows the scenes up to the one that reaches its end, all when none does', () => {
  const cenas = [cena(2, 14, 29), cena(1, 0, 14), cena(3, 29, 58), cena(4, 58, 73), cena(5, 73, 80)]
  const numeros = (janelaSeg: number) => cenasDaJanela({ cenas }, janelaSeg).map(({ numero }) => numero)
  expect([60, 0, 500].map(numeros)).toEqual([[1, 2, 3, 4], [1], [1, 2, 3, 4, 5]])
})

test('its pictures change where those of the film do, and end with the sound', () => {
  const { blocks } = cortesDaJanela([cena(1, 0, 9.06, [4.04, 5.02]), cena(2, 9.06, 15.07)])
  const { shots } = buildFrameTimeline(
    { blocks },
    { sampleRate: 48_000, totalSamples: 720_000, audioDurationMs: 15_000 },
  )
  expect(shots.map(({ shotId, endFrame }) => [shotId, endFrame])).toEqual([
    ['cena01_a', 121],
    ['cena01_b', 272],
    ['cena02_a', 450],
  ])
})
