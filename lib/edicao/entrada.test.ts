import { expect, test } from 'vitest'
import type { SecaoEdicao } from '@/comum/edicao'
import { ENTRADAS } from './entrada'

const ler = (secao: SecaoEdicao, config: object, atual = {}) => ENTRADAS[secao](config as never, atual)

test.for<[SecaoEdicao, object, object]>([
  [
    'abertura',
    {},
    {
      ativada: false,
      titulo: '',
      subtitulo: '',
      anoModo: 'automatico',
      anoManual: null,
      duracaoSeg: 4,
      holdTituloMs: 250,
    },
  ],
  [
    'assinatura',
    { ativada: 1, arquivo: ' /logo.png ', duracaoLogoMs: 100, duracaoPretoAntesMs: 'x', sincronizadoComSfx: null },
    {
      ativada: true,
      arquivo: '/logo.png',
      duracaoPretoAntesMs: 150,
      duracaoLogoMs: 350,
      duracaoPretoDepoisMs: 80,
      tamanho: 28,
      sincronizadoComSfx: true,
    },
  ],
  [
    'legenda',
    { ativado: true, estilo: 'gritante', modo: 'speed', cor: 'verde' },
    { ativado: true, estilo: 'documentario', modo: 'speed', cor: 'verde', exportarSrtSeparado: false },
  ],
  [
    'marcaDagua',
    { arquivo: 3, posicao: 'centro', tamanho: 400, opacidade: -1, duracaoSeg: -3 },
    {
      ativado: false,
      arquivo: null,
      posicao: 'inferior-direita',
      tamanho: 100,
      opacidade: 0,
      margem: 2,
      fadeIn: false,
      duracaoSeg: null,
    },
  ],
  [
    'sfx',
    { ativado: true, volume: '50', escolhaManual: { whoosh: ' /w.wav ', impacto: ' ', outro: '/o.wav' } },
    { ativado: true, intensidade: 'media', volume: 100, escolhaManual: { whoosh: '/w.wav' } },
  ],
  ['preMix', { exportarStems: 1 }, { limiterAtivado: true, exportarStems: true }],
  ['preMix', { limiterAtivado: null }, { limiterAtivado: false, exportarStems: false }],
  ['transicoes', { modo: 'estrela' }, { modo: 'desligadas' }],
])('%s: a field takes what it can hold', ([secao, config, esperado]) => {
  expect(ler(secao, config)).toEqual(esperado)
})

test.for([
  [2025, '2025'],
  [' Temporada 2 ', 'Temporada 2'],
  ['x'.repeat(50), 'x'.repeat(40)],
  [' ', null],
  [true, null],
])('the year written by hand: %s', ([anoManual, esperado]) => {
  expect(ler('abertura', { anoManual, duracaoSeg: 10 })).toMatchObject({ anoManual: esperado, duracaoSeg: 6 })
})

test('music keeps the remembered track with its reason, and leaves to the channel what no control sets', () => {
  const atual = { volume: 5, duckingAttackMs: 90, ultimaFaixaAutomatica: '/a.mp3', ultimaFaixaAutomaticaMotivo: 'mar' }
  expect(ler('musica', { volume: 250, fadeIn: null, duckingAttackMs: 1 }, atual)).toEqual({
    modo: 'desligada',
    modoMixagem: 'constante',
    arquivoManual: null,
    volume: 100,
    duckingIntensidade: 70,
    fadeIn: false,
    fadeOut: true,
    ignorarSilencioInicial: false,
    ultimaFaixaAutomatica: '/a.mp3',
    ultimaFaixaAutomaticaOrigem: null,
    ultimaFaixaAutomaticaMotivo: 'mar',
  })
})
