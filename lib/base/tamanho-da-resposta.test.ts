import { createServer, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gzipSync } from 'node:zlib'
import { afterAll, expect, test } from 'vitest'
import { devolverTamanhos, TAMANHO } from './tamanho-da-resposta'

let responder: (resposta: ServerResponse) => void
const servidor = createServer((_, resposta) => responder(resposta)).listen(0, '127.0.0.1')
afterAll(() => void servidor.close())
devolverTamanhos()

test.each([
  ['as it is', '10', { [TAMANHO]: '10' }, '0123456789'],
  ['compressed', null, { [TAMANHO]: '10', 'Content-Encoding': 'gzip' }, gzipSync('0123456789')],
  ['of unknown length', null, {}, '0123456789'],
])('an answer %s says %s as its length, and arrives whole', async (_, tamanho, cabecalhos, corpo) => {
  responder = (resposta) => {
    resposta.setHeaders(new Headers(cabecalhos))
    resposta.write(corpo)
    resposta.end()
  }
  const resposta = await fetch(`http://127.0.0.1:${(servidor.address() as AddressInfo).port}`)
  expect([resposta.headers.get('content-length'), await resposta.text()]).toEqual([tamanho, '0123456789'])
  expect(resposta.headers.has(TAMANHO)).toBe(false)
})
