import { expect, test } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import type { PresetHibrido } from '@/comum/hibrido'
import { planejarOrcamentoEconomicoHibrido } from './plano-economico'
import { compararPreset } from './plano-preset'

const episodio = (duracoes: number[], narracao: (indice: number) => string = () => '') => {
  let relogio = 0
  const cenas = duracoes.map((duracao, i) => {
    const inicioSeg = relogio
    relogio += duracao
    return { numero: i + 1, narracao: narracao(i), tomadas: [], inicioSeg, fimSeg: relogio, duracaoSegundos: duracao }
  })
  return { cenas } as unknown as Episodio
}

const dez = episodio(Array(10).fill(6), (i) => (i === 6 ? 'A sonda revela o fundo.' : ''))

test.each([
  ['economizar', 500, [0, 9]],
  ['equilibrado', 500, [0, 4, 8, 9]],
  ['mais_animado', 500, [0, 1, 2, 6, 9]],
  ['quase_todo', 500, [0, 1, 2, 3, 4, 5, 6, 9]],
  ['todo_agnes', 500, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]],
  ['mais_animado', 20, [0, 6, 9]],
  ['mais_animado', 10, [0]],
  ['economizar', 0, []],
] satisfies [PresetHibrido, number, number[]][])('%s with %d free seconds films %j', (preset, livres, indices) => {
  expect(compararPreset(dez, preset, 500, livres).indicesAgnes).toEqual(indices)
})

test('a comparison tells what is left of the day, and what does not fit', () => {
  expect(compararPreset(dez, 'mais_animado', 500, 10)).toMatchObject({
    saldo: 4,
    clipes3s: 1,
    clipes5s: 0,
    nivel: 'seguro',
    excedentes: 0,
  })
  expect(compararPreset(dez, 'todo_agnes', 500, 0)).toMatchObject({ nivel: 'critico', excedentes: 10 })
  expect(compararPreset(episodio([]), 'todo_agnes', 500, 500)).toMatchObject({ total: 0, indicesAgnes: [] })
})

const seis = episodio([3.2, 2, 4.8, 6, 3, 5])

test('a scene that wastes its clip takes what it lacks from the next one, or is moved here', () => {
  const plano = planejarOrcamentoEconomicoHibrido(seis, { disponiveis: 30 })
  expect(plano.itens.map(({ motivo }) => motivo)).toEqual([
    'redistribuicao_aplicada',
    ...Array(3).fill('nao_selecionada_por_importancia_visual'),
    'aproveitamento_insuficiente',
    'aproveitamento_suficiente',
  ])
  expect(plano.itens[0]).toMatchObject({ duracaoAproveitavelSeg: 3.375, vizinhaIndice: 1 })
  expect(plano.itens[0]?.duracaoFfmpegVizinhaNovaSeg).toBeCloseTo(1.825)
  expect(plano.segundosGerados).toBeCloseTo(8.4167, 4)
  expect(plano.segundosAproveitaveis).toBeCloseTo(8.375)
  expect(plano.saldoEstimadoDepois).toBeCloseTo(21.5833, 4)
  expect(plano.duracaoTotalDepoisSeg).toBeCloseTo(plano.duracaoTotalAntesSeg)
  expect(plano.avisoSobra).toBeUndefined()
})

test('where the film cuts with its narration the same scenes are chosen, and what is left out of them is told', () => {
  const plano = planejarOrcamentoEconomicoHibrido(seis, { disponiveis: 30 }, { cortesFixos: true })
  expect(plano.itens[0]).toMatchObject({ motivo: 'redistribuicao_aplicada', duracaoAproveitavelSeg: 3.2 })
  expect(plano.segundosGerados).toBeCloseTo(8.4167, 4)
  expect(plano.segundosAproveitaveis).toBeCloseTo(8.2)
})

test('what the user forces is filmed, but never beyond the day', () => {
  const forcado = planejarOrcamentoEconomicoHibrido(seis, { disponiveis: 30 }, { indicesOverrideManual: [4] })
  expect(forcado.itens[4]?.motivo).toBe('override_manual')
  expect(forcado.segundosGerados).toBeCloseTo(11.7917, 4)
  const apertado = planejarOrcamentoEconomicoHibrido(seis, { disponiveis: 6 }, { indicesOverrideManual: [4] })
  expect(apertado.itens.slice(4).map(({ motivo }) => motivo)).toEqual(Array(2).fill('saldo_diario_insuficiente'))
})

test.each([
  [3.3, true],
  [4.8, true],
  [9.6, true],
  [17.5, true],
  [4, false],
  [6, false],
  [12, false],
])('alone, a scene of %d s is worth its clip: %s', (segundos, vale) => {
  const { itens } = planejarOrcamentoEconomicoHibrido(episodio([segundos]), { disponiveis: 100 })
  expect(itens[0]?.motor === 'agnes').toBe(vale)
})

const SEGUNDOS_INTEIROS = 'agnes-video-2.5-flash'

test('where the model makes whole seconds, plan and preset count these, one clip for each shot', () => {
  const duas = episodio([3, 11.8])
  duas.cenas[1]?.tomadas.push({ prompt: 'a', descricao: '' }, { prompt: 'b', descricao: '' })
  const opcoes = { modelo: SEGUNDOS_INTEIROS, indicesOverrideManual: [0, 1] }
  const plano = planejarOrcamentoEconomicoHibrido(duas, { disponiveis: 100 }, opcoes)
  expect(plano.itens.map((item) => [item.clipes, item.duracaoTecnicaSolicitadaSeg])).toEqual([
    [1, 4],
    [2, 12],
  ])
  expect(plano.segundosGerados).toBe(16)
  expect(plano.percentualAproveitamento).toBeCloseTo(14.8 / 16)
  expect(plano.avisoSobra).toContain('1.2 segundos seriam descartados')
  expect(compararPreset(duas, 'todo_agnes', 500, 100, SEGUNDOS_INTEIROS).segundosAgnes).toBe(16)
})
