import { expect, test } from 'vitest'
import { pedirAoQueResta } from './sucessores'

test('what a service no longer has is asked for once, then only its successor; the last one always', async () => {
  const pedidos: string[] = []
  const acabaram = new Set(['a', 'b'])
  const pedir = () =>
    pedirAoQueResta(
      'GEMINI',
      ['a', 'b', 'c'],
      async (nome) => {
        pedidos.push(nome)
        return acabaram.has(nome) ? '410' : nome
      },
      (resposta) => resposta === '410',
    )
  expect([await pedir(), await pedir()]).toEqual(['c', 'c'])
  acabaram.add('c')
  expect([await pedir(), await pedir()]).toEqual(['410', '410'])
  expect(pedidos.join('')).toBe('abccccc'.slice(0, 6))
})
