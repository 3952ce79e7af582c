import { expect, test } from 'vitest'
import { normalizarTextoParaFala } from './normalizacao'

test.each([
  ['Olá!!! Sério?! Já!?', 'Olá! Sério! Já?'],
  ['Vale R$ 80. Hoje', 'Vale 80 reais. Hoje'],
  ['Custa R$ 1.500,00, ou US$ 300.', 'Custa 1.500,00 reais, ou 300 dólares.'],
  ['R$ 3 milhões e R$7 mil', '3 milhões de reais e 7 mil reais'],
  ['US$ 2,5 bilhões, € 1 milhão', '2,5 bilhões de dólares, 1 milhão de euros'],
  ['R$ 3 milhares', '3 reais milhares'],
  ['Por R$ 1, a 1°C; R$ 11, 0,1°C', 'Por 1 real, a 1 grau Celsius; 11 reais, 0,1 graus Celsius'],
  ['50 % ou 50%', '50 por cento ou 50 por cento'],
  ['30°C e 30 °C, 5° ao norte', '30 graus Celsius e 30  graus Celsius, 5 graus ao norte'],
  ['Dr. Silva e dr. Lima', 'Doutor Silva e dr. Lima'],
  ['p. ex. gatos vs. cães, etc.', 'por exemplo gatos versus cães, etcétera'],
  [
    '9 km², 3 m² a 80 km/h, café & pão',
    '9 quilômetros quadrados, 3 metros quadrados a 80 quilômetros por hora, café e pão',
  ],
  ['O início\n\nEra noite,\ne fria.\n\nFim', 'O início.\n\nEra noite,\ne fria.\n\nFim'],
  ['Fim .... agora  ,  sim\n\n. ', 'Fim... agora, sim.'],
])('"%s" is read as "%s"', (texto, esperado) => {
  expect(normalizarTextoParaFala(texto).textoNormalizado).toBe(esperado)
})

test('the dictionary replaces whole words, literally, and tells which', () => {
  const dicionario = [
    { termoOriginal: 'maré', pronunciaAplicada: 'ma-ré $&' },
    { termoOriginal: 'C++', pronunciaAplicada: 'cê mais mais' },
    { termoOriginal: 'lua', pronunciaAplicada: 'x' },
  ]
  const { textoNormalizado, substituicoesPronuncia, avisos } = normalizarTextoParaFala(
    'A Maré sobe; marés, não. C++ luar',
    dicionario,
  )
  expect(textoNormalizado).toBe('A ma-ré $& sobe; marés, não. cê mais mais luar')
  expect(substituicoesPronuncia).toEqual(dicionario.slice(0, 2))
  expect(avisos).toHaveLength(1)
  expect(normalizarTextoParaFala('A maré').avisos).toHaveLength(2)
})
