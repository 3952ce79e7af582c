import { expect, test } from 'vitest'
import type { ChavePadraoSemantico, MotorSemanticoIdentidade, TransicoesIdentidade } from '@/comum/biblioteca-edicao'
import type { Cena } from '@/comum/episodio'
import type { PapelVisual } from '@/comum/storyboard'
import {
  candidatosTransicaoIdentidade,
  pausasEntreFrases,
  planejarTransicoesIdentidade,
  type ShotDoPlano,
} from './identidade'
import { acharData, acharNumero, acharPerigo, acharRevelacao } from './mencoes'
import { planejarOverlaysHeuristicaTextual, planejarOverlaysStoryboard } from './overlays'

test.each([
  [acharData, 'Em 1939 começou', '1939'],
  [acharData, 'por 2500 reais ou 12345', undefined],
  [acharData, 'no Século XIX', 'Século XIX'],
  [acharData, 'no século dezenove, em Paris', 'século dezenove'],
  [acharData, 'no século vinte e um', 'século vinte e um'],
  [acharData, 'no século de ouro', undefined],
  [acharData, 'viveu há 3 milhões de anos', 'há 3 milhões de anos'],
  [acharData, 'a linha 5 anos depois', undefined],
  [acharNumero, 'cerca de 3,5 toneladas', '3,5 toneladas'],
  [acharNumero, '50% de tudo', undefined],
  [acharNumero, '50%x', '50%'],
  [acharNumero, 'a 10 kmx daqui', undefined],
  [acharRevelacao, 'Um MISTÉRIO, um segredo', 'segredo'],
  [acharPerigo, 'uma ameaça', 'ameaca'],
] as const)('a text is searched for what can be underlined: %#', (achar, texto, achado) => {
  expect(achar(texto)).toBe(achado)
})

/** Shots one after the other, each with the seconds that it lasts. */
function criarShots(...lista: [papel: PapelVisual, segundos: number, bloco?: string, texto?: string][]): ShotDoPlano[] {
  let startMs = 0
  return lista.map(([role, segundos, blockId = 'b1', text = '']) => {
    const shot = { role, blockId, startMs, durationMs: segundos * 1000, sourceTextSpan: { text } }
    startMs += segundos * 1000
    return shot as ShotDoPlano
  })
}

const PADROES: ChavePadraoSemantico[] = ['localizacao', 'dataEpoca', 'destaqueNumero', 'atmosferaTensao', 'revelacao']
const motor = {
  padroes: Object.fromEntries(
    PADROES.map((padrao) => [padrao, { caminho: `/${padrao}.png`, nome: padrao, tecnica: 'alfa', duracaoSeg: 2 }]),
  ),
} as unknown as MotorSemanticoIdentidade

const planejar = (shots: ShotDoPlano[], cortes = shots.map(({ startMs }) => startMs).slice(1)) =>
  planejarOverlaysStoryboard(shots, motor, 1e9, cortes).map(({ atMs, padrao, duracaoSeg }) => [
    atMs,
    padrao,
    duracaoSeg,
  ])

test('overlays follow what shots show and say, away from the cuts around them and never close together', () => {
  const shots = criarShots(
    ['geographic_location', 3],
    ['secret_reveal', 4], // too soon after the first
    ['strategic_map', 3, 'b1', 'em 1939'], // the same kind again
    ['medium_action', 1.8, 'b1', 'em 1939'], // the next cut is too near
    ['medium_action', 4, 'b1', 'em 1939'],
    ['technical_explanation', 8], // nothing in the library
    ['tension_build', 2.4],
  )
  expect(planejar(shots)).toEqual([
    [400, 'localizacao', 2],
    [12_200, 'dataEpoca', 2],
    [24_200, 'atmosferaTensao', 1.9],
  ])
  // Five in the first minute, then one in 25 seconds.
  const muitos = Array.from({ length: 20 }, (_, i): [PapelVisual, number] => [
    i % 2 ? 'tension_build' : 'strategic_map',
    7,
  ])
  expect(planejar(criarShots(...muitos)).map(([ms]) => ms)).toEqual([
    400, 7400, 14_400, 21_400, 28_400, 63_400, 98_400, 133_400,
  ])
  expect(planejar(criarShots(['geographic_location', 1.2]))).toEqual([[400, 'localizacao', 0.7]])
})

test('without a storyboard the words of the scenes choose', () => {
  const textos = ['Um segredo', 'Um segredo', 'Há perigo mortal', 'em 1939', 'Um segredo', 'Há 5 km dali']
  const cenas = textos.map((narracao, i) => ({ narracao, inicioSeg: i * 8 }) as Cena)
  const eventos = planejarOverlaysHeuristicaTextual(cenas, motor)
  expect(eventos.map(({ atMs, padrao }) => [atMs, padrao])).toEqual([
    [8000, 'revelacao'],
    [16_000, 'atmosferaTensao'],
    [24_000, 'dataEpoca'],
    [32_000, 'revelacao'],
    [40_000, 'destaqueNumero'],
  ])
  expect(eventos[0]?.motivo).toBe(
    '[heurística textual v1, sem professional-storyboard.json] palavra-chave "segredo" na narração da cena → padrão "revelacao" (revelacao).',
  )
})

test('transitions mark new blocks and reveals, in the nearest pause', () => {
  const clipe = (caminho: string | null) => ({ caminho, tecnica: 'flash-tela-preta', duracaoSeg: 0.5 })
  const oficiais = {
    transicaoRevelacaoOficial: clipe('/luz.mp4'),
    transicaoMudancaBlocoOficial: clipe('/pano.mp4'),
  } as TransicoesIdentidade
  const shots = criarShots(
    ['medium_action', 5],
    ['cliffhanger', 5],
    ['cliffhanger', 5],
    ['secret_reveal', 5, 'b2'],
    ['medium_action', 5, 'b3'],
  )
  const planejar = (frases: [number, number][]) => {
    const pausas = pausasEntreFrases(frases.map(([startMs, endMs]) => ({ startMs, endMs })))
    const eventos = planejarTransicoesIdentidade(candidatosTransicaoIdentidade(shots, pausas, 1e9), oficiais)
    return eventos.map(({ atMs, caminho, reposicionadoMs }) => [atMs, caminho, reposicionadoMs])
  }
  expect(planejar([])).toEqual([
    [5000, '/luz.mp4', null],
    [15_000, '/pano.mp4', null],
    [20_000, '/pano.mp4', null],
  ])
  // The second lies 500 ms from any pause.
  const frases: [number, number][] = [
    [0, 4600],
    [5000, 14_400],
    [14_600, 19_900],
    [20_100, 25_000],
  ]
  expect(planejar(frases)).toEqual([
    [4800, '/luz.mp4', -200],
    [20_000, '/pano.mp4', null],
  ])
  // A cut lies at the end of a long pause.
  const pausado: [number, number][] = [
    [0, 3800],
    [5000, 25_000],
  ]
  expect(planejar(pausado)).toEqual([[4600, '/luz.mp4', -400]])
})
