import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { atualizarJob, cancelarJob, concluirJob, criarJob, obterJob, progressoDoJob } from './jobs'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('a cancelled job hears no late progress, and leaves after a minute', () => {
  criarJob('a', 10)
  atualizarJob('a', { percentual: 40 })
  cancelarJob('a')
  atualizarJob('a', { percentual: 90, mensagem: 'Quase lá' })
  expect(progressoDoJob('a')).toMatchObject({ status: 'cancelado', percentual: 40, mensagem: 'Cancelado.' })
  vi.advanceTimersByTime(60_000)
  expect(progressoDoJob('a')).toBeNull()
})

test('the end of an old job does not remove a new one of the same id', () => {
  criarJob('b', 1)
  concluirJob('b', 1)
  criarJob('b', 2)
  vi.advanceTimersByTime(600_000)
  expect(obterJob('b')).toMatchObject({ status: 'processando', cenasAlvo: 2 })
})

test.each([
  [3, 40, null],
  [20, 40, 90],
  [68, 34, -1],
  [50, 0, 0],
])('at %d %% after %d s, %d s are left', (percentual, segundos, esperado) => {
  criarJob('c', 1)
  atualizarJob('c', { percentual })
  vi.advanceTimersByTime(segundos * 1000)
  const restante = progressoDoJob('c')?.tempo_estimado_restante_segundos ?? null
  expect(restante === null ? null : restante + 0).toBe(esperado)
})
