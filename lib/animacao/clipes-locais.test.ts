import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { clipesEsperados } from './clipes-locais'

test('scenes last as long as the caller says, each shot its share, and the others as the episode says', () => {
  const tomadas = [{ durationSec: 2 }, { durationSec: 4 }]
  const cenas = [1, 2].map((numero) => ({ numero, inicioSeg: 0, fimSeg: 6, tomadas }))
  const segundos = (channelId?: string) =>
    clipesEsperados({ channelId, cenas } as unknown as Episodio, new Map([[2, 9]])).map(({ duracaoSeg }) => duracaoSeg)
  expect(segundos()).toEqual([2, 4, 3, 6])
  expect(segundos('lunedra')).toEqual([6, 9])
})
