import { expect, test } from 'vitest'
import { classificarPorMetricas } from './sfx-classificador'
import type { MetricasAudioSfx } from './sfx-medicoes'

const NADA: MetricasAudioSfx = {
  duracaoSeg: 10,
  meanDb: null,
  peakDb: null,
  ataqueDb: null,
  grave: null,
  proporcaoAtiva: 1,
  energiaInicio: null,
  energiaMeio: null,
  energiaFim: null,
}

const TECLA = {
  duracaoSeg: 0.25,
  meanDb: -20,
  peakDb: -3,
  ataqueDb: -15,
  grave: -12,
  proporcaoAtiva: 0.5,
  energiaInicio: -14,
  energiaMeio: -22,
  energiaFim: -30,
}

test.for([
  ['a short dry click', TECLA, 'teclado', 50, [90, 15, 80, 0, 10, 0, 50]],
  ['a long sound that nothing is known of', NADA, 'ambiente', 73, [25, 15, 20, 10, 90, 0, 35]],
  ['a long silence', { ...NADA, proporcaoAtiva: 0 }, 'ambiente', 43, [35, 15, 20, 0, 60, 0, 35]],
  ['two kinds alike', { ...TECLA, proporcaoAtiva: 0.7 }, 'desconhecido', 40, [80, 15, 80, 0, 10, 0, 50]],
] as const)('%s', ([, metricas, categoria, confianca, pontos]) => {
  const veredito = classificarPorMetricas({ ...NADA, ...metricas })
  expect({ ...veredito, pontuacoes: Object.values(veredito.pontuacoes) }).toEqual({
    categoria,
    confianca,
    pontuacoes: pontos,
  })
})
