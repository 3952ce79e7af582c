import { expect, test } from 'vitest'
import { comTextoDoRoteiro, separarTrechosRoteiro } from './texto-do-roteiro'

test.each([
  [
    'headers',
    'Era uma vez.\n\nCena 1\nO rei.\r\nCAPÍTULO 12: Fim.',
    ['Era uma vez.', 'Cena 1\nO rei.', 'CAPÍTULO 12: Fim.'],
  ],
  ['blank lines', 'Um. Dois.\r\n \r\nTrês.', ['Um. Dois.', 'Três.']],
  ['sentences', 'Um! Custa 3.5 mil.  Três?\n', ['Um!', 'Custa 3.5 mil.', 'Três?']],
  ['nothing', ' \n ', []],
])('a script is cut at its %s', (_, texto, trechos) => {
  expect(separarTrechosRoteiro(texto)).toEqual(trechos)
})

const FRASES = [
  'No alto da colina vivia um moleiro que nunca tinha visto o mar.',
  'Toda noite ele contava os sacos de farinha, um por um, à luz de uma vela.',
  'Numa manhã de inverno chegou à porta um marinheiro — cansado, molhado e sem sapatos.',
  'O moleiro lhe deu pão quente, e o homem pagou com a história de uma ilha distante.',
  'Desde aquele dia, o moinho passou a girar também quando não havia vento.',
]
const ROTEIRO = FRASES.join(' ')
const [colina, sacos, marinheiro, pao, moinho] = FRASES as [string, string, string, string, string]

test.each<[string, string[], string[]]>([
  [
    'copied',
    [`${colina} ${sacos}`, marinheiro, `${pao} ${moinho}`],
    [`${colina} ${sacos}`, marinheiro, `${pao} ${moinho}`],
  ],
  [
    'cut within a sentence',
    [colina, 'Toda noite ele contava os sacos de farinha,', `um por um, à luz de uma vela. ${marinheiro}`, pao, moinho],
    [colina, 'Toda noite ele contava os sacos de farinha,', `um por um, à luz de uma vela. ${marinheiro}`, pao, moinho],
  ],
  [
    'with a sentence left out between them',
    [colina, marinheiro, pao, moinho],
    [`${colina} ${sacos}`, marinheiro, pao, moinho],
  ],
  [
    'with the beginning and the end left out',
    [sacos, marinheiro, pao],
    [`${colina} ${sacos}`, marinheiro, `${pao} ${moinho}`],
  ],
  [
    'with a sentence told twice',
    [`${colina} ${sacos}`, `${sacos} ${marinheiro}`, pao, moinho],
    [colina, `${sacos} ${marinheiro}`, pao, moinho],
  ],
  [
    'with a scene told twice',
    [colina, sacos, sacos, marinheiro, pao, moinho],
    [colina, sacos, marinheiro, pao, moinho],
  ],
  [
    'shortened',
    [
      colina,
      'Toda noite contava os sacos à luz de vela.',
      marinheiro,
      'O moleiro deu pão, e o homem pagou com uma história.',
      moinho,
    ],
    FRASES,
  ],
  [
    'reworded from its first word on',
    [
      colina,
      sacos,
      'Certa manhã de inverno apareceu na porta um marinheiro exausto, molhado e sem sapatos.',
      pao,
      moinho,
    ],
    FRASES,
  ],
  [
    'with one told in other words altogether',
    [colina, sacos, 'Então surge alguém vindo de longe!', pao, moinho],
    FRASES,
  ],
  ['with a farewell of the model', [...FRASES, 'Curta e se inscreva no canal!'], FRASES],
  ['in another order', [colina, marinheiro, sacos, pao], [colina, marinheiro, sacos, pao]],
  [
    'of another script',
    ['Os polvos têm três corações.', 'E nove cérebros!'],
    ['Os polvos têm três corações.', 'E nove cérebros!'],
  ],
])('a script whose excerpts came back %s', (_, trechos, narracoes) => {
  const cenas = trechos.map((narracao) => ({ narracao }))
  expect(comTextoDoRoteiro(cenas, ROTEIRO).map(({ narracao }) => narracao)).toEqual(narracoes)
})

test('headers are not read aloud, unless the model took them for text', () => {
  const roteiro = `Cena 1\n${colina}\n\nCena 2:\n${sacos}\nCena 3: ${marinheiro}\n`
  const cortar = (...trechos: string[]) =>
    comTextoDoRoteiro(
      trechos.map((narracao) => ({ narracao })),
      roteiro,
    ).map(({ narracao }) => narracao)
  expect(cortar(colina, sacos, marinheiro)).toEqual([colina, sacos, marinheiro])
  expect(cortar(colina, sacos, `Cena 3: ${marinheiro}`)).toEqual([colina, sacos, `Cena 3: ${marinheiro}`])
})

test('seconds change with the words, and a long rest is cut as without a model', () => {
  const resto = Array.from({ length: 12 }, (_, i) => `A pedra ${i} girou e o trigo virou farinha.`)
  const cenas = [
    { narracao: colina, duracao_segundos: 6, imagem_a: 'a mill' },
    { narracao: 'Toda noite ele contava os sacos', duracao_segundos: 4 },
    { imagem_a: 'the sea' },
  ]
  expect(comTextoDoRoteiro(cenas, [colina, sacos, ...resto].join(' '))).toEqual([
    cenas[0],
    { narracao: sacos, duracao_segundos: 10.67 },
    cenas[2],
    ...resto.map((narracao) => ({ narracao })),
  ])
})
