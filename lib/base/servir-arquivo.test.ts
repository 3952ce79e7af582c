import { writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { servirArquivo } from './servir-arquivo'

const som = path.join(tmpdir(), 'som.wav')
await writeFile(som, '0123456789')

test.each([
  ['GET', undefined, 200, '0123456789', null],
  ['GET', 'bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['GET', 'bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['GET', 'bytes=-3', 200, '0123456789', null],
  ['GET', 'bytes=10-', 416, '', 'bytes */10'],
  ['HEAD', undefined, 200, '', null],
])('%s of %s answers %i, and the file is closed afterwards', async (method, range, status, corpo, faixa) => {
  const aoFechar = vi.fn()
  const pedido = new Request('http://127.0.0.1/', { method, headers: range ? { range } : {} })
  const resposta = await servirArquivo(pedido, som, { tipo: 'audio/wav', aoFechar })
  expect([resposta.status, await resposta.text(), resposta.headers.get('content-range')]).toEqual([
    status,
    corpo,
    faixa,
  ])
  await expect.poll(() => aoFechar).toHaveBeenCalledOnce()
})
