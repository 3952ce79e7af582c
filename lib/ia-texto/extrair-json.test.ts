import { expect, test } from 'vitest'
import { extrairJSONDaResposta } from './extrair-json'

test.each([
  ['plain', '{"a": 1}'],
  ['an object already', { a: 1 }],
  ['fenced', 'Claro!\n```json\n{"a": 1}\n```\nBom vídeo!'],
  ['behind a remark', 'Aqui está: {"a": 1}'],
  ['with a comma too many', '{"a": 1,\n}'],
])('reads an answer that is %s', (_, resposta) => {
  expect(extrairJSONDaResposta(resposta, 'falhou')).toEqual({ a: 1 })
})

test('line breaks inside a text become blanks, escaped quotes stay', () => {
  expect(extrairJSONDaResposta('{"a": "um\ndois \\"três\\"\t",\n"b": []}', 'falhou')).toEqual({
    a: 'um dois "três" ',
    b: [],
  })
})

test.each([
  ['cut off', '{"cenas": [{"narracao": "Era uma'],
  ['followed by a remark', '{"a": 1} Espero que goste!'],
  ['fenced in capitals', '```JSON\n{"a": 1}\n```'],
  ['prose', 'Não posso ajudar com isso.'],
  ['empty', ''],
  ['missing', null],
])('an answer that is %s is refused', (_, resposta) => {
  expect(() => extrairJSONDaResposta(resposta, 'falhou')).toThrow('falhou')
})
