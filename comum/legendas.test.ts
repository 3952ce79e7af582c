import { expect, test } from 'vitest'
import { partesDaLegenda, quebrarLinhasLegenda } from './legendas'

test('the first line does not end with a word that leads on', () => {
  const frase = 'A gente passa a vida inteira esperando um sinal claro de que chegou a hora de mudar'
  expect(quebrarLinhasLegenda(frase, 58)).toEqual([
    'A gente passa a vida inteira esperando um sinal claro',
    'de que chegou a hora de mudar',
  ])
})

test('a subtitle of any length is shown whole, in parts of two lines that fit', () => {
  const frase =
    'No fundo do oceano, onde a luz do sol nunca chegou e a pressão esmagaria um submarino, vivem criaturas '
  for (const limite of [20, 58, 70]) {
    for (const texto of [frase, frase.repeat(4), 'de '.repeat(90), `${'x'.repeat(75)} e ${'y'.repeat(75)}`]) {
      const partes = partesDaLegenda(texto, limite)
      expect(partes.flat().join(' ')).toBe(texto.trim())
      expect(partes.every((linhas) => linhas.length <= 2)).toBe(true)
      expect(partes.flat().filter((linha) => linha.length > limite && linha.includes(' '))).toEqual([])
    }
  }
  expect(partesDaLegenda(frase.repeat(2), 58)).toMatchInlineSnapshot(`
    [
      [
        "No fundo do oceano, onde a luz do sol nunca chegou",
        "e a pressão esmagaria um submarino, vivem criaturas",
      ],
      [
        "No fundo do oceano, onde a luz do sol nunca chegou",
        "e a pressão esmagaria um submarino, vivem criaturas",
      ],
    ]
  `)
})
