import { expect, test } from 'vitest'
import { lerSemTextos } from './sem-textos'

const longo = 'Um "mar" sem fim. '.repeat(9)

test('long texts come out empty, whatever stands in them, and all else as it was', () => {
  const registro = {
    tipo: 'história',
    texto: longo,
    cenas: [{ a: `${longo}\\` }, { b: `${longo}\\"` }, { c: '\\"' }, {}],
    [longo]: 1,
    fim: '',
  }
  const lido = { tipo: 'história', texto: '', cenas: [{ a: '' }, { b: '' }, { c: '\\"' }, {}], '': 1, fim: '' }
  for (const espaco of [0, 2]) {
    expect(lerSemTextos(Buffer.from(JSON.stringify(registro, null, espaco)))).toEqual(lido)
  }
})

test.each([`{"a": "${'x'.repeat(99)}`, `{"a": "${'x'.repeat(99)}", "b"}`, ''])('%s is no JSON', (texto) => {
  expect(() => lerSemTextos(Buffer.from(texto))).toThrow(SyntaxError)
})
