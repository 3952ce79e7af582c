import { expect, test } from 'vitest'
import { limparEvento } from './evento-renderer'

test('only the shape of what happened is kept, never its content', () => {
  const limpo = limparEvento({
    timestamp: '2026-01-01T00:00:00.000Z',
    acao: `Ação [x] Bearer ${'t'.repeat(20)}`,
    antes: { Modelo: 'a', modeloId: 'b', modo: { x: 1 }, roteiro: 'segredo', total: 3, temVoz: null },
    depois: { roteiro: 'segredo' },
    endpoint: '/api/azure-speech/vozes?regiao=x#y',
    statusHttp: 500.5,
    erro: new Error(`falhou: ${'k'.repeat(40)}`),
    outro: 1,
  })
  expect(limpo).toEqual({
    timestamp: '2026-01-01T00:00:00.000Z',
    acao: 'A__o__x__Bearer__REDACTED_',
    antes: { Modelo: 'a', total: 3, temVoz: null },
    endpoint: '/api/azure-speech/vozes',
    erro: 'falhou: [REDACTED]',
  })
})

test('an event without a name still has one', () => {
  expect(limparEvento({ acao: '', endpoint: 'https://x.example/api/', statusHttp: 200, erro: 0 })).toEqual({
    timestamp: expect.any(String),
    acao: 'acao_desconhecida',
    statusHttp: 200,
  })
})
