import { expect, test } from 'vitest'
import { aindaCabe, comMudanca, mudancasEntre } from './mudancas'

const ANTES = { nome: 'Rio', cenas: [{ prompt: 'a' }, { prompt: 'b' }], pronto: false }

test.each([
  ['different places', { ...ANTES, cenas: [{ prompt: 'a' }, { prompt: 'mine' }] }, true],
  ['the same place alike', { ...ANTES, cenas: [{ prompt: 'theirs' }, { prompt: 'b' }] }, true],
  ['the same place apart', { ...ANTES, cenas: [{ prompt: 'mine' }, { prompt: 'b' }] }, false],
  ['other scenes', { ...ANTES, cenas: [] }, false],
])('of two windows that have changed %s', (_, minha, cabe) => {
  const guardado = { ...ANTES, nome: 'Mar', cenas: [{ prompt: 'theirs' }, { prompt: 'b', novo: 1 }] }
  const mudancas = mudancasEntre(ANTES, minha)
  expect(mudancas.every((mudanca) => aindaCabe(guardado, mudanca))).toBe(cabe)
  if (!cabe) return
  const { cenas } = minha
  const juntas = [{ prompt: 'theirs' }, { prompt: cenas[1]?.prompt, novo: 1 }]
  expect(mudancas.reduce(comMudanca, guardado)).toEqual({ ...guardado, cenas: juntas })
})

test('what is gone or was never there is no value', () => {
  const mudancas = mudancasEntre({ a: 1, b: { c: 2 } }, { b: { c: 2, d: 3 } })
  expect(mudancas.reduce(comMudanca, { a: 1, b: { c: 5 } })).toEqual({ b: { c: 5, d: 3 } })
  expect(mudancas.every((mudanca) => aindaCabe({ a: 1, b: null }, mudanca))).toBe(false)
})
