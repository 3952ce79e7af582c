import { expect, test } from 'vitest'
import { gerarSRT, gerarSRTDoAlinhamento, lerCuesSrt, lerSRT, tempoSrt } from './srt'

test.each([
  [3725.678, '01:02:05,678'],
  [59.9996, '00:01:00,000'],
  [1.0005, '00:00:01,001'],
  [0.0004, '00:00:00,000'],
  [360000.25, '100:00:00,250'],
])('%d s is written %s', (segundos, esperado) => {
  expect(tempoSrt(segundos)).toBe(esperado)
})

test('scenes become numbered cues with one blank line between them', () => {
  const cenas = [
    { inicioSeg: 0, fimSeg: 5, narracao: ' Um\n \nrio. ' },
    { inicioSeg: 5, fimSeg: 12.5, narracao: 'Dois.' },
  ]
  expect(gerarSRT(cenas)).toBe(
    '1\n00:00:00,000 --> 00:00:05,000\nUm\nrio.\n\n2\n00:00:05,000 --> 00:00:12,500\nDois.\n',
  )
  expect(gerarSRT([])).toBe('')
})

test('a scene of many words is read in subtitles of two lines, which share its time and hold all of it', () => {
  const frases = [
    'Em 1989, o preço do pão mudava entre a manhã e a noite.',
    'A inflação passou de 1.037% em 1988 para 1.782% em 1989, e o salário virava pó antes do fim do mês.',
    'Sumiu. Tudo. [PAUSA]',
  ]
  const cues = lerCuesSrt(gerarSRT([{ inicioSeg: 10, fimSeg: 24, narracao: frases.join(' ') }]))
  expect(cues.map(({ texto }) => texto)).toEqual([
    frases[0],
    'A inflação passou de 1.037% em 1988 para 1.782%',
    'em 1989, e o salário virava pó antes do fim do mês.',
    'Sumiu. Tudo.',
  ])
  expect([10_000, ...cues.map(({ endMs }) => endMs)]).toEqual([...cues.map(({ startMs }) => startMs), 24_000])
  const linhas = gerarSRT([{ inicioSeg: 0, fimSeg: 600, narracao: 'ouro e 300 pratas '.repeat(500) }]).split('\n')
  expect(Math.max(...linhas.map((linha) => linha.length))).toBeLessThanOrEqual(42)
})

test('blank sentences of an alignment take no number', () => {
  const frases = [
    { startSec: 0, endSec: 1, text: 'A.' },
    { startSec: 1, endSec: 2, text: '  ' },
    { startSec: 2, endSec: 3, text: 'B.' },
  ]
  expect(gerarSRTDoAlinhamento(frases)).toContain('\n2\n00:00:02,000 --> 00:00:03,000\nB.\n')
})

test('subtitles are read whatever their line ends, and one with broken times lies at 0', () => {
  const srt = '1\r\n00:00:01,500 --> 00:01:02,000\r\nOlá,\r\nmundo\r\n\r\n2\r\n00:1 --> x\r\nfim\r\n'
  expect(lerSRT(srt)).toEqual([
    { indice: 1, inicioSeg: 1.5, fimSeg: 62, texto: 'Olá, mundo' },
    { indice: 2, inicioSeg: 0, fimSeg: 0, texto: 'fim' },
  ])
})

test('subtitles of other programs are read for the film, and what cannot be shown is left out', () => {
  const srt = [
    '\uFEFF1\r\n00:00:01,000 --> 00:00:02,500\r\n{\\an8}<i>Um</i>\r\n<font color="red">dois  {três} < 4\r\n',
    '00:00:03.500 --> 00:00:04.000\r\nsem número\r\n',
    '3\r\nsem tempo\r\ntexto\r\n',
    '4\r\n00:00:05,000 --> 00:00:06,000\r\n',
  ].join('\r\n')
  expect(lerCuesSrt(srt)).toEqual([
    { index: 1, startMs: 1000, endMs: 2500, texto: 'Um dois {três} < 4' },
    { index: 2, startMs: 3500, endMs: 4000, texto: 'sem número' },
  ])
})
