import { expect, test } from 'vitest'
import { acompanharSom, type EnvelopeAmplitude, expressaoLinearPorPartes } from './envelope'

const envelope = (amplitudes: number[], passo: number): EnvelopeAmplitude => ({
  pontos: amplitudes.map((amplitude, i) => ({ tempoSeg: i * passo, amplitude })),
  picoSeg: amplitudes.indexOf(1) * passo,
  inicioCrescimentoSeg: 0,
  fimDecaimentoSeg: (amplitudes.length - 1) * passo,
  duracaoSeg: (amplitudes.length - 1) * passo,
})

test.each([
  ['a whoosh', envelope([0, 0.2, 0.5, 1, 0.6, 0.3, 0.1], 0.1), 0.75],
  ['a click', envelope([0.5, 1, 0.2], 0.02), 0.2],
])('with %s the logo swells until the loudest moment and is gone at the end', (_, som, fim) => {
  const quadros = acompanharSom(som, 0.15, fim)
  const tempos = quadros.map(([tempo]) => tempo)
  expect(tempos).toEqual(tempos.toSorted((a, b) => a - b))
  expect(quadros.find(([, valor]) => valor === 1)?.[0]).toBeCloseTo(0.15 + som.picoSeg)
  expect(quadros.at(-1)).toEqual([fim, 0])
})

test('the expression holds its ends and moves evenly in between', () => {
  const quadros: [number, number][] = [
    [1, 0.2],
    [3, 0.6],
  ]
  expect(expressaoLinearPorPartes(quadros, 't')).toBe(
    'if(lt(t,1.0000),0.2000,if(lt(t,3.0000),0.2000+(0.4000)*(t-1.0000)/2.0000,0.6000))',
  )
})
