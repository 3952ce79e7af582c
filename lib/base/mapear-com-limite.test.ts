import { expect, test } from 'vitest'
import { esperar } from './com-limite'
import { mapearComLimite } from './mapear-com-limite'

test('two at once, results in order, and after a failure nothing more begins', async () => {
  let juntos = 0
  let maximo = 0
  const iniciados: number[] = []
  const dobrar = async (n: number) => {
    iniciados.push(n)
    maximo = Math.max(maximo, ++juntos)
    await esperar(10 - n)
    juntos--
    if (n === 4) throw new Error('quatro')
    return 2 * n
  }
  expect(await mapearComLimite([1, 2, 3], 2, dobrar)).toEqual([2, 4, 6])
  expect(maximo).toBe(2)
  iniciados.length = 0
  await expect(mapearComLimite([3, 4, 1, 5, 6], 2, dobrar)).rejects.toThrow('quatro')
  expect([juntos, iniciados.includes(6)]).toEqual([0, false])
})
