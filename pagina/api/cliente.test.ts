import { afterEach, expect, test, vi } from 'vitest'
import { api, chamarApiConfig, enderecoDe, textoDoErro } from './cliente'

afterEach(() => vi.unstubAllGlobals())

const responder = (corpo: string, status = 200) =>
  vi.stubGlobal('fetch', async () => new Response(corpo, { status, headers: { 'content-type': 'application/json' } }))

test('names in a path are encoded', () => {
  expect(enderecoDe('GET /api/projetos/<slug>/baixar', { slug: 'a b/ç' })).toBe('/api/projetos/a%20b%2F%C3%A7/baixar')
})

test('a refusal carries the sentence and the fields of the server', async () => {
  responder('{"erro": "Não encontrado.", "status": "x"}', 404)
  await expect(api('GET /api/projetos')).rejects.toMatchObject({
    message: 'Não encontrado.',
    status: 404,
    dados: { status: 'x' },
  })
  responder('', 500)
  await expect(api('GET /api/projetos')).rejects.toThrow('O servidor não respondeu como esperado.')
})

test('a code is told as a sentence', async () => {
  responder('{"erro": "LEONARDO_SEM_TOKENS"}', 402)
  expect(await api('GET /api/projetos').catch(textoDoErro)).toMatch(/^A conta do Leonardo não tem mais tokens\./)
})

test('an answer after the cancel changes nothing', async () => {
  const controle = new AbortController()
  vi.stubGlobal('fetch', async () => {
    controle.abort()
    return Response.json({ projetos: [] })
  })
  await expect(api('GET /api/projetos', { sinal: controle.signal })).rejects.toThrow('aborted')
})

test.each([
  ['{"ok": false, "erro": "x"}', 200, 'x'],
  ['', 500, 'O servidor respondeu em um formato inesperado.'],
  ['{"erro": "  "}', 400, 'Não foi possível salvar a configuração.'],
  [JSON.stringify({ erro: `Bearer ${'t'.repeat(20)}` }), 401, 'Bearer [REDACTED]'],
])('a failed save %s is told as a value', async (corpo, status, erro) => {
  responder(corpo, status)
  expect(await chamarApiConfig('GET /api/projetos')).toEqual({ ok: false, erro, status })
})
