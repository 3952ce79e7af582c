import { expect, test } from 'vitest'
import { alinhamentoProporcional } from '@/lib/narracao/alinhamento'
import { findToldAgain, piecesOf } from './told-again'

/** The pieces of a narration, those that earlier scenes have told in brackets. */
function piecesAfter(narration: string, ...passages: string[]): string {
  const alignment = alinhamentoProporcional(narration, 60)
  const told = findToldAgain(
    alignment,
    passages.map((text) => ({ text })),
  )
  return piecesOf(alignment, told)
    .map(({ text, asBefore }) => (asBefore ? `[${text}]` : text))
    .join(' ')
}

test.each([
  [
    'wherever it stands',
    'Novo. O mar subiu. Era noite.',
    ['Era noite.', 'O mar subiu.'],
    'Novo. [O mar subiu.] [Era noite.]',
  ],
  ['as often as it was told', 'Até já. Até já. Até já.', ['Até já.', 'Até já.'], '[Até já.] [Até já.] Até já.'],
  ['with other marks', 'O mar – frio – subiu!', ['O mar frio subiu.'], '[O mar – frio – subiu!]'],
  [
    'over several sentences, and in the middle of one',
    'Sim. Não. Mas o mar, que',
    ['Sim. Não. Mas o mar,'],
    '[Sim. Não. Mas o mar,] que',
  ],
  ['not where a longer one holds it', 'O mar subiu. O mar.', ['O mar.', 'O mar subiu.'], '[O mar subiu.] [O mar.]'],
  ['not as part of a word', 'O marinheiro subiu.', ['O mar'], 'O marinheiro subiu.'],
  ['not with another word', 'O mar não subiu.', ['O mar subiu.', '—'], 'O mar não subiu.'],
])('a passage is found again %s', (_, narration, passages, pieces) => {
  expect(piecesAfter(narration, ...passages)).toBe(pieces)
})

test('where a recogniser has heard other words than the text has, nothing counts as told', () => {
  const alignment = alinhamentoProporcional('O mar subiu. Era noite.', 60)
  expect(findToldAgain({ ...alignment, words: alignment.words.slice(1) }, [{ text: 'Era noite.' }])).toEqual([])
})
