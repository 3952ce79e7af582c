import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { enderecoSemSegredos, fetchComTimeout } from './fetch-com-timeout'

const servidor = createServer((pedido, resposta) => {
  if (pedido.url?.startsWith('/mudo')) return
  if (pedido.url === '/pinga') {
    const relogio = setInterval(() => resposta.write(' '), 10)
    return void resposta.on('close', () => clearInterval(relogio))
  }
  resposta.writeHead(404).end('nada')
})
let base = ''
beforeAll(async () => {
  await new Promise<void>((pronto) => servidor.listen(0, '127.0.0.1', pronto))
  base = `http://127.0.0.1:${(servidor.address() as AddressInfo).port}`
})
afterAll(() => servidor.closeAllConnections())

test('a refusal is an answer', async () => {
  expect((await fetchComTimeout(`${base}/x`)).status).toBe(404)
})

test('a silent service ends in a message without the key', async () => {
  await expect(fetchComTimeout(`${base}/mudo?key=abc123&alt=sse&X-Amz-Signature=f00`, {}, 30)).rejects.toThrow(
    `Timeout após 30ms aguardando resposta de ${base}/mudo?key=****&alt=sse&X-Amz-Signature=****`,
  )
})

test('an answer that drips for ever has an end', async () => {
  const resposta = await fetchComTimeout(`${base}/pinga`, {}, 10_000, 60)
  await expect(resposta.text()).rejects.toThrow('a resposta começou, mas parou no meio')
})

test('no address keeps the search for its secrets busy', () => {
  expect(enderecoSemSegredos(`https://a.example/${'?key'.repeat(50_000)}=1`)).toMatch(/\?key=\*{4}$/)
})

test('a key that no header can hold is not quoted', async () => {
  const pedido = fetchComTimeout(`${base}/x`, { headers: { Authorization: 'Bearer abc\n123' } })
  await expect(pedido).rejects.toThrow(/^A chave contém caracteres que nenhuma chave tem/)
})

test('another failure keeps its own words', async () => {
  await expect(fetchComTimeout('http://127.0.0.1:1/')).rejects.toThrow('fetch failed')
})
