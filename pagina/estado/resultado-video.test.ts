import { expect, test } from 'vitest'
import { SEM_LOGO, SEM_MARCA_DAGUA } from '@/comum/edicao'
import type { RelatorioVideoFinal } from '@/comum/video-final'
import { medidasDoVideo, problemasDoVideo, vereditoDoVideo } from './resultado-video'

const FILME = {
  compilacaoPulada: null,
  isValid: true,
  differenceMs: 34,
  clipsSkipped: 0,
  visualMasterFinal: '/filme.mp4',
  log: [],
  sfxEventos: [],
} as Partial<RelatorioVideoFinal> as RelatorioVideoFinal

const SEM_IMAGENS = { assinaturaAviso: SEM_LOGO, marcaDaguaAviso: SEM_MARCA_DAGUA }
const semFilme = { isValid: null, differenceMs: null, visualMasterFinal: null }

test.each([
  ['a good film', {}, 'ok', []],
  ['a skipped film', { compilacaoPulada: 'Nenhum clipe.' }, 'erro', ['Nenhum clipe.']],
  ['a longer sound', { isValid: false, differenceMs: 35 }, 'erro', [/35ms de diferença/]],
  [
    'a broken compilation',
    { ...semFilme, log: ['Iniciando', 'Aviso: falha na compilação: sem espaço'] },
    'info',
    [/sem espaço/],
  ],
  [
    'a film without its layers, and a file beside it that is missing',
    {
      log: [
        'Aviso: o motor contextual da Biblioteca de Edição não aplicou tudo: falta "luz.mp4"',
        'Aviso: falha ao exportar SRT separado: sem acesso',
        'Aviso: música não aplicada: told by its own field',
      ],
    },
    'ok',
    [/luz\.mp4/, /sem acesso/],
  ],
  ['a film nobody checked', { isValid: null, differenceMs: null }, 'aviso', []],
  ['a logo that nobody has ever chosen', { semCanal: true, ...SEM_IMAGENS }, 'ok', []],
  ['a channel without its logo', { semCanal: false, ...SEM_IMAGENS }, 'ok', [/Assinatura de logo/, /Marca-d'água/]],
  ['a watermark that is gone', { semCanal: true, marcaDaguaAviso: 'sumiu' }, 'ok', [/Marca-d'água: sumiu/]],
  ['stages that failed', { clipsSkipped: 1, musicaAviso: 'sem faixa' }, 'ok', [/1 cena sem/, /Música.*sem faixa/]],
] as [string, Partial<RelatorioVideoFinal>, string, (string | RegExp)[]][])(
  '%s is told as what it is',
  (_, mudanca, tom, problemas) => {
    const relatorio = { ...FILME, ...mudanca }
    expect(vereditoDoVideo(relatorio).tom).toBe(tom)
    expect(problemasDoVideo(relatorio)).toEqual(
      problemas.map((texto) => (texto instanceof RegExp ? expect.stringMatching(texto) : texto)),
    )
  },
)

test('one frame between sound and picture is right, more is not', () => {
  const tom = (differenceMs: number) => medidasDoVideo({ ...FILME, differenceMs }).at(-1)?.tom
  expect([tom(34), tom(35)]).toEqual(['ok', 'erro'])
})
