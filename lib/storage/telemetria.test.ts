import { mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { TelemetriaCenaBRV } from '@/comum/telemetria'
import { pastaDoEpisodio } from './pasta-episodio'
import { calcularEstatisticasAgregadas, registrarDuracaoEtapa, salvarTelemetria } from './telemetria'

const cena = (indice: number, tentativasQC: number, mais: Partial<TelemetriaCenaBRV> = {}): TelemetriaCenaBRV => ({
  indice,
  tentativasQC,
  duplicadoDetectado: 0,
  characterFalhou: 0,
  textoFalhou: 0,
  anatomiaFalhou: 0,
  emocaoFalhou: 0,
  barbaFalhou: 0,
  wardrobeFalhou: 0,
  unverified: false,
  simplificada: false,
  usouFallbackPro: false,
  qcWarningFinal: false,
  ...mais,
})

const mulher = {
  gender: 'female',
  age: '40 year old',
  skinTone: 'light skin',
  hair: 'gray hair',
  facialHair: '',
  face: 'round face',
  accessory: '',
} as const

test('pictures take the place of earlier ones in the record, the steps before keep their times', async () => {
  const pasta = pastaDoEpisodio('brv-video-farol')
  await registrarDuracaoEtapa(pasta, 'roteiro', 10)
  const { criadoEm } = JSON.parse(await readFile(path.join(pasta, 'telemetria.json'), 'utf8'))
  await Promise.all([registrarDuracaoEtapa(pasta, 'audio', 20), registrarDuracaoEtapa(pasta, 'cenas', 30)])
  await registrarDuracaoEtapa(pasta, 'roteiro', 11)
  const aviso = { qcWarningFinal: true }
  const cenas = [cena(0, 1), cena(1, 3, { ...aviso, usouFallbackPro: true }), cena(2, 2, aviso), cena(3, 0)]
  expect(await salvarTelemetria(pasta, mulher, cenas)).toEqual({
    traits: mulher,
    cenas,
    taxaFallbackPro: 0.25,
    taxaQcWarningFinal: 0.5,
    duracaoEtapasMs: { roteiro: 11, audio: 20, cenas: 30 },
    criadoEm,
  })

  await registrarDuracaoEtapa(pastaDoEpisodio('brv-video-so-roteiro'), 'roteiro', 5)
  const quebrado = pastaDoEpisodio('brv-video-quebrado')
  await mkdir(quebrado, { recursive: true })
  await writeFile(path.join(quebrado, 'telemetria.json'), '[')
  const { retriesPorTrait, ...medias } = await calcularEstatisticasAgregadas()
  expect(medias).toEqual({ totalEpisodios: 2, taxaFallbackProMedia: 0.125, taxaQcWarningMedia: 0.25 })
  expect(Object.keys(retriesPorTrait)).toHaveLength(5)
  expect(retriesPorTrait['gender=female']).toEqual({ traits: 3, retriesMedios: 1 }) // the budget stopped the fourth scene
})
