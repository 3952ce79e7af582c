import { afterEach, expect, test, vi } from 'vitest'
import type { GenerationCostSnapshot } from '@/comum/contratos/imagens'
import { emitirConfirmacao, resgatarConfirmacao } from './confirmacao-custo'

const preco: GenerationCostSnapshot = {
  projectSlug: 'v',
  modelId: 'flux-2-pro',
  resolutionId: '720p',
  quantity: 1,
  estimatedCostUsd: 0.03,
  priceSnapshotDate: '2026-08-11',
  operation: 'regeneration',
}

afterEach(() => void vi.useRealTimers())

test('a confirmation pays once, whatever is appended to it', () => {
  const token = emitirConfirmacao(preco)
  expect(() => resgatarConfirmacao(`${token}.x`, preco)).toThrow('incompatível')
  resgatarConfirmacao(token, { ...preco })
  expect(() => resgatarConfirmacao(token, preco)).toThrow('já foi utilizada')
  expect(() => resgatarConfirmacao(`${token}.x`, preco)).toThrow('incompatível')
})

test('it holds for five minutes, for its own price, and only as it was issued', () => {
  vi.setSystemTime(0)
  const token = emitirConfirmacao(preco)
  const [conteudo, assinatura = ''] = token.split('.')
  const outra = (assinatura[0] === 'A' ? 'B' : 'A') + assinatura.slice(1)
  for (const [texto, snapshot, quando] of [
    [token, preco, 300_001],
    [token, { ...preco, resolutionId: '1080p' }, 0],
    [`${conteudo}.${outra}`, preco, 0],
    [`${conteudo}.`, preco, 0],
    ['', preco, 0],
  ] as const) {
    vi.setSystemTime(quando)
    expect(() => resgatarConfirmacao(texto, snapshot)).toThrow('ausente, expirada ou incompatível')
  }
  vi.setSystemTime(300_000)
  resgatarConfirmacao(token, preco)
})
