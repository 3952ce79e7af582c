import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
for (const nome of ['log', 'warn'] as const) vi.spyOn(console, nome).mockImplementation(() => {})
afterAll(parar)

/** As a server that has just started: the address is read when the module loads. */
beforeEach(() => {
  limpar()
  vi.resetModules()
  for (const nome of ['__lumoraAcabados', '__lumoraListaAgnes']) Reflect.deleteProperty(globalThis, nome)
})

const conversas = () => pedidos().filter(({ metodo }) => metodo === 'POST')
const modelos = () => conversas().map(({ conteudo }) => JSON.parse(conteudo).model)

test('her list is read once, and the first model that she still has writes', async () => {
  const { agnesTestarConexao } = await import('./testar')
  for (let vez = 0; vez < 2; vez++) expect(await agnesTestarConexao()).toMatchObject({ status: 'ok' })
  expect(modelos()).toEqual(['agnes-3.0-flash', 'agnes-3.0-flash'])
  expect(pedidos()).toHaveLength(3)
})

test('without a list, her refusal names what is gone, and it is asked for once', async () => {
  const { agnesTestarConexao } = await import('./testar')
  falhar({ tipo: 'status', status: 404, contendo: '/v1/models' })
  for (let vez = 0; vez < 2; vez++) expect(await agnesTestarConexao()).toMatchObject({ status: 'ok' })
  expect(modelos()).toEqual(['agnes-2.0-flash', 'agnes-3.0-flash', 'agnes-3.0-flash'])
})

test('a model that does not know how not to think is asked without it from then on', async () => {
  const { agnesTestarConexao } = await import('./testar')
  falhar({ tipo: 'status', status: 400, contendo: 'chat_template_kwargs' })
  for (let vez = 0; vez < 2; vez++) expect(await agnesTestarConexao()).toMatchObject({ status: 'ok' })
  expect(conversas().map(({ conteudo }) => /enable_thinking/.test(conteudo))).toEqual([true, false, false])
})

const recusa = (code: string) => ({ error: { code, message: 'no' } })
test.each<[string, object[], string]>([
  [
    'a formless answer',
    [{ status: 502 }, { status: 200 }],
    'A Agnes respondeu, mas em um formato inesperado (sem choices[0].message.content).',
  ],
  [
    'a broken server',
    [{ status: 500 }, { status: 500 }],
    'A Agnes respondeu com um erro no próprio servidor dela (HTTP 500).',
  ],
  ['a wrong key', [{ status: 401 }], 'A chave foi recusada pela Agnes.'],
  [
    'an empty account',
    [{ status: 403, resposta: recusa('insufficient_user_quota') }],
    'A chave é válida, mas a conta da Agnes está sem saldo.',
  ],
  ['an unknown status', [{ status: 418 }], 'Agnes AI respondeu 418.'],
])('the key test tells %s', async (_, respostas, mensagem) => {
  const { agnesTestarConexao } = await import('./testar')
  for (const resposta of respostas) falhar({ tipo: 'status', contendo: 'chat', ...resposta })
  expect(await agnesTestarConexao()).toEqual({ status: 'falha', mensagem })
  expect(conversas()).toHaveLength(respostas.length)
})
