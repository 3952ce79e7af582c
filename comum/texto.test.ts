import { expect, test } from 'vitest'
import { contarPalavras, contemPalavra, dividirFrases, encurtar, fecharTitulos } from './texto'

test('words are runs without blanks', () => {
  expect([' \n ', 'um  dois\ntrês'].map(contarPalavras)).toEqual([0, 3])
})

test.each([
  ['O preço do pão', 14, 'O preço do pão'],
  ['O preço do pão, sempre', 18, 'O preço do pão…'],
  ['inconstitucional', 9, 'inconsti…'],
])('"%s" in %i letters: %s', (texto, limite, curto) => {
  expect(encurtar(texto, limite)).toBe(curto)
})

test('sentences keep their marks, and a number is not cut', () => {
  expect(dividirFrases('Olá! Tudo bem? Custa 3.5 mil… Sim')).toEqual(['Olá!', 'Tudo bem?', 'Custa 3.5 mil…', 'Sim'])
})

test.each([
  ['above a blank line', 'O gelo\r\n\r\nEra noite.\n\nFim', 'O gelo.\r\n\r\nEra noite.\n\nFim'],
  ['above its paragraph', 'Parte 1\nEm 1897 um balão subiu.', 'Parte 1.\nEm 1897 um balão subiu.'],
  ['with a mark of its own', 'E agora?\n\n"Nada."\n\nFim', 'E agora?\n\n"Nada."\n\nFim'],
  [
    'no heading, but a line that is cut',
    'O navio do capitão\nScott parou no gelo.',
    'O navio do capitão\nScott parou no gelo.',
  ],
])('a heading ends as a sentence does: %s', (_, roteiro, fechado) => {
  expect(fecharTitulos(roteiro)).toBe(fechado)
})

test('an abbreviation ends no sentence', () => {
  const frases = [
    'No séc. XIX, o Dr. Lima viu D. Pedro I.',
    'A Sra. J. K. Alves também.',
    'J. K. Lima leu John F. Kennedy.',
    'Quem lia C. S. Lewis?',
    'Faltava vitamina C.',
    'Ela cura.',
    'Fazia 40 °C.',
    'O ar era puro.',
  ]
  expect(dividirFrases(frases.join(' '))).toEqual(frases)
})

test.each([
  ['a ação começou', ['ação'], true],
  ['reação em cadeia', ['ação'], false],
  ['ações do rei', ['aç*'], true],
  ['O RIO corre', ['mar|rio'], true],
  ['rios correm', ['mar|rio'], false],
])('%s with %o: %s', (texto, entradas, esperado) => {
  expect(contemPalavra(texto, entradas)).toBe(esperado)
})
