import { expect, test } from 'vitest'
import { ifEnglish, isPortuguese } from './language'

test('English stays, Portuguese does not pass for it', () => {
  expect(ifEnglish('Radar waves over the ice', 12)).toBe('Radar waves')
  expect([ifEnglish('O radar atravessa o gelo', 99), ifEnglish('Gelo antigo', 99)]).toEqual(['', ''])
})

test.each([
  ['Uma torre de pedra em ruinas com o mar ao fundo, luz de fim de tarde', true],
  ['The Igreja de Nossa Senhora do Carmo with its open arches, soft light in the nave, no text, no logo', false],
])('%s: Portuguese %s', (prompt, portuguese) => {
  expect(isPortuguese(prompt)).toBe(portuguese)
})
