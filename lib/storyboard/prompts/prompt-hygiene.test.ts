import { expect, test, vi } from 'vitest'
import {
  hasPortugueseWords,
  normalizarPromptVisual,
  sanitizeEnglishPrompt,
  sanitizeNarrationText,
} from './prompt-hygiene'

test.each([
  ['Ação — câmera lenta…', 'Acao - camera lenta...'],
  ['“Ñandú” \u00A0日本 ‘ok’', '"Nandu" \'ok\''],
  [undefined, ''],
])('%s becomes plain ASCII', (text, expected) => {
  expect(sanitizeEnglishPrompt(text)).toBe(expected)
})

test('a prompt is cut between words, and inside one only when there is no other place', () => {
  expect(sanitizeEnglishPrompt('one two three', 7)).toBe('one')
  expect(sanitizeEnglishPrompt('one two three', 13)).toBe('one two three')
  expect(sanitizeEnglishPrompt('x'.repeat(400))).toHaveLength(320)
})

test.each([
  [
    'the longer of two alike takes the place of the first',
    'Old lighthouse on a cliff at dusk. Waves break below. Old lighthouse on a cliff at dusk with gulls.',
    'Old lighthouse on a cliff at dusk with gulls. Waves break below.',
  ],
  ['two words suffice for a twin', 'Stone bridge. A long stone bridge over water.', 'A long stone bridge over water.'],
  [
    'a name is no sentence',
    'Robert F. Scott in the snow. Tent of Robert F. Scott at night.',
    'Robert F. Scott in the snow. Tent of Robert F. Scott at night.',
  ],
  ['a dash before a capital ends a sentence', 'Stone bridge - Stone bridge near', 'Stone bridge'],
  [
    'different sentences stay',
    'A red kite - seen from below. A blue boat',
    'A red kite - seen from below. A blue boat',
  ],
])('%s', (_, prompt, expected) => {
  expect(normalizarPromptVisual(prompt)).toBe(expected)
})

test.each([
  ['the mapa da regiao com radar', true],
  ['de de de', false],
  ['trilha de, estrada', false],
  ['a radar station in the snow', false],
])('%s is Portuguese: %s', (text, expected) => {
  expect(hasPortugueseWords(text)).toBe(expected)
})

test('a pasted script comes out as it was written', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(sanitizeNarrationText('Ã‰ aÃ§Ã£o Ã s duas, Ã\u00A0s trÃªs â€” â€œnÃ£oâ€\u009Dâ€¦')).toBe(
    'É ação às duas, às três - "não"...',
  )
  expect(sanitizeNarrationText('\uFEFF  a   b  \r\n\r\nfa\u00ADla')).toBe('a b\n\nfala')
  expect(sanitizeNarrationText('AMANHÃ DE MANHÃ, às 8')).toBe('AMANHÃ DE MANHÃ, às 8')
  expect(warn).not.toHaveBeenCalled()
  expect(sanitizeNarrationText('a\uFFFDb\uFFFD')).toBe('ab')
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('2 caracter(es)'))
  warn.mockRestore()
})
