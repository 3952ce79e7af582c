/*
 * Checks that recognised entries get the script's own sentences, and that their times still join
 * up after merging.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { alinharTextoAoRoteiro } from './transcricao'

// Poor matches log a warning, which is muted here. `void` matters: Vitest would take a returned
// spy, being a function, for a cleanup to call.
beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}))

/**
 * Entry i lasts from second i to i + 1, so an expected span of 2000 to 4000 means that two entries
 * were merged.
 */
const ouvir = (...textos: string[]) => textos.map((texto, i) => ({ texto, inicioMs: i * 1000, fimMs: (i + 1) * 1000 }))

const ROTEIRO = 'Eu acordo às quatro. Ninguém me espera.\n\nO café esfria na mesa. Não importa. Saio com a chuva fina.'

test.for([
  [
    'misheard and joined',
    ouvir('eu acordo as quatro ninguem mi espera', 'o cafe esfria na meza', 'nao importa saio com a chuva fina'),
    [
      ['Eu acordo às quatro. Ninguém me espera.', 0, 1000],
      ['O café esfria na mesa.', 1000, 2000],
      ['Não importa. Saio com a chuva fina.', 2000, 3000],
    ],
  ],
  [
    'split in the middle of a sentence',
    ouvir(
      'eu acordo as quatro',
      'ninguem me espera',
      'o cafe',
      'esfria na mesa',
      'nao importa',
      'saio com a chuva',
      'fina',
    ),
    [
      ['Eu acordo às quatro.', 0, 1000],
      ['Ninguém me espera.', 1000, 2000],
      ['O café esfria na mesa.', 2000, 4000],
      ['Não importa.', 4000, 5000],
      ['Saio com a chuva fina.', 5000, 7000],
    ],
  ],
  ['not understood at all', ouvir('hm', 'hm'), [[ROTEIRO.replace('\n\n', ' '), 0, 2000]]],
] as const)('whatever was %s, each sentence of the script stands once, in its order', ([, ouvidas, esperadas]) => {
  const alinhadas = alinharTextoAoRoteiro([...ouvidas], ROTEIRO)
  expect(alinhadas.map(({ texto, inicioMs, fimMs }) => [texto, inicioMs, fimMs])).toEqual(esperadas)
})

// Line breaks and gaps between entries both count as one space, so the heard text equals the
// script and comes back unchanged.
test('a sentence without end that was heard in pieces stays in pieces', () => {
  const ouvidas = ouvir('e então eu fui', 'e depois voltei')
  expect(alinharTextoAoRoteiro(ouvidas, 'e então eu fui\ne depois voltei')).toEqual(ouvidas)
})
