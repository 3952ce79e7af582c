import { beforeEach, expect, test, vi } from 'vitest'
import { adiarPedidos, tomarVez } from './vez'

beforeEach(() => void vi.useFakeTimers({ now: 0 }))

const aos = (segundos: number) => {
  vi.setSystemTime(1000 * segundos)
  return tomarVez()?.motivo ?? null
}

test('orders go out at once until the key proves slow, and then one a minute; a full queue holds all for three', () => {
  expect([aos(0), aos(1)]).toEqual([null, null])
  adiarPedidos('fila')
  expect([aos(180), aos(181), aos(182)]).toEqual(['fila', null, null])
  adiarPedidos('ritmo')
  expect([aos(241), aos(242), aos(243), aos(302)]).toEqual(['ritmo', null, 'ritmo', null])
  adiarPedidos('ritmo', 600)
  expect([aos(901), aos(902)]).toEqual(['ritmo', null])
})
