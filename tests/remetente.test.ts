import { readdirSync } from 'node:fs'
import { request } from 'node:http'
import path from 'node:path'
import { expect } from 'vitest'
import { test } from './estrada'

/** The status that a request with these headers gets; `fetch` would not send them all. */
const pedir = (url: string, method: string, headers: Record<string, string> = {}) =>
  new Promise((resolver, recusar) => {
    request(url, { method, headers }, (resposta) => resolver(resposta.resume().statusCode))
      .on('error', recusar)
      .end()
  })

const rotas = readdirSync('app/api', { recursive: true, encoding: 'utf8' })
  .filter((arquivo) => path.basename(arquivo) === 'route.ts')
  .map((arquivo) => `/api/${path.dirname(arquivo).replaceAll('\\', '/')}`.replace(/\[[^\]]+\]/g, 'qualquer'))

const ESTRANHOS: Record<string, string>[] = [
  { origin: 'https://outro.example' },
  { origin: 'http://127.0.0.1.outro.example' },
  { 'sec-fetch-site': 'cross-site' },
  { 'sec-fetch-site': 'same-site' },
  { host: 'outro.example' },
]

test('no other web page reaches any route', async ({ servidor }) => {
  expect(rotas.length).toBeGreaterThan(5)
  for (const rota of rotas) {
    for (const method of ['GET', 'HEAD', 'OPTIONS', 'POST', 'PUT', 'PATCH', 'DELETE']) {
      const respostas = await Promise.all(ESTRANHOS.map((sinal) => pedir(servidor + rota, method, sinal)))
      expect([rota, method, ...respostas]).toEqual([rota, method, ...ESTRANHOS.map(() => 403)])
    }
  }
})

test('the application itself does, and every answer carries the policy', async ({ servidor }) => {
  const rota = `${servidor}/api/projetos`
  expect(await pedir(rota, 'GET')).toBe(200)
  expect(await pedir(rota, 'GET', { origin: servidor, 'sec-fetch-site': 'same-origin' })).toBe(200)
  for (const caminho of ['/', '/api/projetos', '/nada']) {
    const { headers } = await fetch(servidor + caminho)
    expect(headers.get('content-security-policy')).toBe(
      "default-src 'self'; script-src 'self' 'unsafe-eval' 'unsafe-inline'; style-src 'self' 'unsafe-inline'; img-src 'self' data: blob:; media-src 'self' blob:; font-src 'self' data:; connect-src 'self' ws: wss:; frame-ancestors 'none'; base-uri 'self'; form-action 'self'",
    )
  }
})
