import { beforeEach, expect, test, vi } from 'vitest'

const CHAVE = 'chave-secreta'
const esperas: number[] = []
const buscar = vi.fn<typeof fetch>()

vi.mock('@/lib/secrets/config-usuario', () => ({ obterAgnesApiKey: async () => CHAVE }))
vi.mock('@/lib/base/com-limite', async (original) => ({
  ...(await original<object>()),
  esperar: async (ms: number) => void esperas.push(ms),
}))

/** The base address is read when the module loads. */
async function carregar(base = '') {
  vi.stubEnv('AGNES_API_BASE_URL', base)
  vi.resetModules()
  return import('./cliente')
}

const respondem = (...status: number[]) => {
  for (const codigo of status) buscar.mockResolvedValueOnce(new Response('{}', { status: codigo }))
}
const falha = (code: string) => new TypeError(`fetch failed for ${CHAVE}`, { cause: { code } })

beforeEach(() => {
  buscar.mockReset()
  vi.stubGlobal('fetch', buscar)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'log').mockImplementation(() => {})
  esperas.length = 0
})

test.each([
  [' https://a.example/v1/chat/completions/ ', '/v1/videos', 'https://a.example/v1/videos'],
  ['https://a.example/v1/images/generations', 'videos', 'https://a.example/v1/videos'],
  ['https://a.example/v1/videos', '/videos', 'https://a.example/v1/videos/videos'],
  ['https://a.example/v1', 'HTTPS://b.example/x', 'HTTPS://b.example/x'],
])('with the base "%s", %s reaches %s', async (base, caminho, endereco) => {
  const { agnesFetch } = await carregar(base)
  respondem(200)
  await agnesFetch(caminho, { headers: { authorization: 'outra' } })
  const [url, opcoes] = buscar.mock.calls[0] ?? []
  expect([url, new Headers(opcoes?.headers).get('authorization')]).toEqual([endereco, 'outra'])
})

test.each<[number[], object, number, number[]]>([
  [[503, 429, 502], {}, 502, [2_000, 4_000]],
  [[503], { retries: 0 }, 503, []],
  [[404], {}, 404, []],
])('answers %j give %j the status %d', async (respostas, opcoes, status, pausas) => {
  const { agnesFetch } = await carregar()
  respondem(...respostas)
  expect((await agnesFetch('/videos', opcoes)).status).toBe(status)
  expect(esperas).toEqual(pausas)
})

test.each([
  ['ENOTFOUND', 'Não foi possível localizar o servidor da Agnes (DNS não resolveu).'],
  ['ECONNRESET', 'A conexão com a Agnes foi recusada pelo servidor.'],
  ['CERT_HAS_EXPIRED', 'A conexão HTTPS com a Agnes falhou (certificado inválido).'],
  ['UND_ERR_CONNECT_TIMEOUT', 'A conexão com a Agnes expirou (timeout de rede).'],
  ['EPIPE', 'A conexão HTTPS com a Agnes falhou.'],
])('%s is told to the user, and to whoever must know whether the request left', async (codigo, message) => {
  const { agnesFetch } = await carregar()
  buscar.mockRejectedValue(falha(codigo))
  await expect(agnesFetch('/videos')).rejects.toMatchObject({
    message,
    statusHttp: null,
    detalhesSanitizados: { codigo },
  })
  expect(buscar).toHaveBeenCalledOnce()
})
