import { expect, test } from 'vitest'
import { ifEnglish } from './english-line'

test('English stays, Portuguese does not pass for it', () => {
  expect(ifEnglish('Radar waves over the ice', 12)).toBe('Radar waves')
  expect([ifEnglish('O radar atravessa o gelo', 99), ifEnglish('Gelo antigo', 99)]).toEqual(['', ''])
})
