import { expect, test, vi } from 'vitest'
import { anotarFalha, darNovaChance, valeEsperar, valePerguntar } from './aprendido'

test('a silent model is left alone, but every new work asks it once, and later it is trusted again', () => {
  vi.useFakeTimers()
  const calar = () => anotarFalha('timeout', true)
  for (let i = 0; i < 4; i++) calar()
  expect(valePerguntar()).toBe(false)
  darNovaChance()
  expect([valePerguntar(), valeEsperar()]).toEqual([true, false])
  calar()
  expect(valePerguntar()).toBe(false)
  vi.advanceTimersByTime(11 * 60_000)
  darNovaChance()
  expect([valePerguntar(), valeEsperar()]).toEqual([true, true])
})
