import { expect, test } from 'vitest'
import type { CenaCanonica, ProjetoCanonico } from './projeto'
import { escolherSegmentosPrevia, montarProjetoPrevia } from './trechos-da-previa'

/** Scenes of six seconds; the strongest begins at `forteMs`. */
const cenasDe = (totalMs: number, forteMs: number) =>
  Array.from({ length: totalMs / 6000 }, (_, i) => ({
    ...{
      order: i + 1,
      narrationStartMs: 6000 * i,
      narrationEndMs: 6000 * (i + 1),
      durationMs: 6000,
      imagePath: 'a.jpg',
    },
    intensity: 6000 * i === forteMs ? 0.85 : 0.4,
  })) as CenaCanonica[]

test.each([
  [600_000, 420_000, ['abertura 0-45', 'meio 294-306', 'revelacao 417-429', 'encerramento 580-600']],
  // Beside the middle there is no room for the strongest scene.
  [600_000, 306_000, ['abertura 0-45', 'meio 294-306', 'encerramento 580-600']],
  [90_000, 60_000, ['abertura 0-35', 'meio 39-51', 'revelacao 57-69', 'encerramento 80-90']],
  [0, 0, []],
])('a film of %i ms is shown by its telling moments', (totalMs, forteMs, esperados) => {
  const segmentos = escolherSegmentosPrevia(cenasDe(totalMs, forteMs), totalMs)
  expect(segmentos.map((s) => `${s.label} ${s.inicioMs / 1000}-${s.fimMs / 1000}`)).toEqual(esperados)
})

test('words follow their scenes into the shortened narration', () => {
  const projeto = {
    scenes: cenasDe(60_000, 0),
    narrationAlignment: [1000, 20_000, 42_500].map((startMs) => ({
      word: `${startMs}`,
      startMs,
      endMs: startMs + 400,
    })),
  } as ProjetoCanonico
  const { projeto: previa, segmentos } = montarProjetoPrevia(projeto, [
    { label: 'abertura', inicioMs: 0, fimMs: 10_000 },
    { label: 'meio', inicioMs: 28_000, fimMs: 28_500 },
    { label: 'encerramento', inicioMs: 40_000, fimMs: 52_000 },
  ])
  expect(segmentos).toEqual([
    { label: 'abertura', inicioMs: 0, fimMs: 12_000 },
    { label: 'encerramento', inicioMs: 42_000, fimMs: 54_000 },
  ])
  expect(previa.scenes.map(({ order }) => order)).toEqual([1, 2, 3, 4])
  expect(previa.durationMs).toBe(24_000)
  expect(previa.narrationAlignment).toEqual([
    { word: '1000', startMs: 1000, endMs: 1400 },
    { word: '42500', startMs: 12_500, endMs: 12_900 },
  ])
})
