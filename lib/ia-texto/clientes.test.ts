import { beforeEach, expect, test, vi } from 'vitest'
import { comLimite } from '@/lib/base/com-limite'
import { trocaDeModelo } from './aprendido'
import { cloudflareJSON } from './cloudflare'
import { geminiJSON } from './gemini'
import { verificarImagemComVisao } from './gemini-visao'
import { githubModelsJSON } from './github-models'
import { groqJSON } from './groq'
import { openrouterJSON } from './openrouter'

const CHAVE = 'chave/secreta'
const esperas: number[] = []
let semGroq = false

vi.mock('@/lib/secrets/config-usuario', () => {
  const obter = async () => CHAVE
  return { obterGroqApiKey: async () => (semGroq ? '' : CHAVE), obterGeminiApiKey: obter, obterOpenRouterApiKey: obter }
})
vi.mock('@/lib/base/com-limite', async (original) => ({
  ...(await original<object>()),
  esperar: async (ms: number) => void esperas.push(ms),
}))

type Resposta = [status: number, corpo?: unknown, cabecalhos?: Record<string, string>] | 'queda' | 'silencio'

/** What each request asked for. */
const pedidos: { modelo: string; tokens?: number; pensamento?: number }[] = []
let respostas: Resposta[] = []

/** Lets the services answer in this order; the last answer repeats. */
const servicosRespondem = (...novas: Resposta[]) => {
  respostas = novas
}

async function buscar(url: string, { body = '{}', signal }: { body?: string; signal: AbortSignal }): Promise<Response> {
  const corpo = JSON.parse(body)
  const { maxOutputTokens, thinkingConfig } = corpo.generationConfig ?? {}
  const modelo = corpo.model ?? /(?:models|run)\/([^:?]+)/.exec(url)?.[1]
  pedidos.push({ modelo, tokens: corpo.max_tokens ?? maxOutputTokens, pensamento: thinkingConfig?.thinkingBudget })
  const resposta = (respostas.length > 1 ? respostas.shift() : respostas[0]) ?? 'queda'
  if (resposta === 'queda') throw new TypeError('fetch failed', { cause: { code: 'ECONNRESET' } })
  if (resposta === 'silencio') {
    return new Promise((_, recusar) => signal.addEventListener('abort', () => recusar(signal.reason)))
  }
  const [status, conteudo, headers] = resposta
  return new Response(typeof conteudo === 'string' ? conteudo : JSON.stringify(conteudo), { status, headers })
}

const chat = (content: string): Resposta => [200, { choices: [{ message: { content } }] }]
const gemini = (text: string): Resposta => [200, { candidates: [{ content: { parts: [{ text }] } }] }]
const modelos = () => pedidos.map(({ modelo }) => modelo)

function esquecerTudo() {
  for (const nome of ['__lumoraServicosDeTexto', '__lumoraAcabados']) Reflect.deleteProperty(globalThis, nome)
}

beforeEach(() => {
  esquecerTudo()
  semGroq = false
  vi.unstubAllEnvs()
  vi.stubEnv('GITHUB_TOKEN', CHAVE)
  vi.stubGlobal('fetch', buscar)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'log').mockImplementation(() => {})
  pedidos.length = 0
  esperas.length = 0
})

const LLAMA = 'llama-3.3-70b-versatile'
const LLAMA_PEQUENO = 'llama-3.1-8b-instant'

test('Groq: the next model answers for one that is at its limit, too small or switched off', async () => {
  for (const recusa of [[429], [413], [400, 'model has been decommissioned']] satisfies Resposta[]) {
    esquecerTudo()
    pedidos.length = 0
    servicosRespondem(recusa, chat('<think>{hm}</think> {"a": 1}'))
    expect(await groqJSON('oi', 1, 65_536)).toEqual({ a: 1 })
    expect(pedidos).toEqual([
      { modelo: LLAMA, tokens: 16_000 },
      { modelo: LLAMA_PEQUENO, tokens: 8_192 },
    ])
  }
})

test.each<[string, (prompt: string) => Promise<unknown>, number, string, Resposta]>([
  ['Groq', groqJSON, 2, 'openai/gpt-oss-120b', chat('[1]')],
  ['Gemini', geminiJSON, 4, 'gemini-flash-latest', gemini('[1]')],
  ['OpenRouter', openrouterJSON, 1, 'openrouter/free', chat('[1]')],
])(
  '%s: when its models have been switched off, their successor answers, and they are not asked again',
  async (_, pedir, desligados, sucessor, resposta) => {
    servicosRespondem(...Array.from({ length: desligados }, (): Resposta => [404, 'model_not_found']), resposta)
    expect(await pedir('oi')).toEqual([1])
    await pedir('oi')
    expect(modelos().slice(desligados)).toEqual([sucessor, sucessor])
    expect(esperas).toEqual([])
  },
)

test('Groq: a request that is too large for a free plan is made again with the room that it has, if that suffices', async () => {
  servicosRespondem([413, 'tokens per minute (TPM): Limit 8000, Requested 12000, please reduce'], chat('[1]'))
  expect(await groqJSON('oi', 1, 8_192, 3_850)).toEqual([1])
  await groqJSON('oi', 1, 8_192, 3_850)
  expect(pedidos.map(({ tokens }) => tokens)).toEqual([8_192, 4_191, 4_191])

  // What is known to have no room is not asked again, so that the caller asks for less at once.
  pedidos.length = 0
  servicosRespondem([413, 'Limit 8000, Requested 12000'])
  for (let i = 0; i < 2; i++) {
    await expect(groqJSON('oi', 1, 8_192, 7_700)).rejects.toMatchObject({ name: 'GroqRateLimitError' })
  }
  expect(modelos()).toEqual([LLAMA_PEQUENO])
})

test.each<[Resposta[], number | null]>([
  [[[429], [429, '', { 'retry-after': '7' }]], 7],
  [[[429, '', { 'x-ratelimit-reset-tokens': '7.66s' }], [429]], 7.66],
  [[[429, '', { 'x-ratelimit-reset-requests': '2m59.56s', 'x-ratelimit-reset-tokens': '3s' }], [429]], 3],
  [[[413], [429]], null],
])('Groq at its limit says how long: %j', async (recusas, retryAfterSeconds) => {
  servicosRespondem(...recusas)
  await expect(groqJSON('oi')).rejects.toMatchObject({ name: 'GroqRateLimitError', retryAfterSeconds })
})

test.each<[string, () => Promise<unknown>, Resposta, string, number]>([
  ['Groq', () => groqJSON('oi'), [500, 'caiu'], 'Groq respondeu 500: caiu', 1],
  ['Groq', () => groqJSON('oi'), chat('{"cenas": ['), 'Groq: não foi possível extrair JSON válido da resposta', 1],
  ['Groq', () => groqJSON('oi'), 'queda', `Groq [${LLAMA}]: fetch failed (ECONNRESET)`, 1],
  ['GitHub Models', () => githubModelsJSON('oi'), [401, 'não'], 'GitHub Models respondeu 401: não', 1],
  ['GitHub Models', () => githubModelsJSON('oi'), [429], 'GitHub Models Meta-Llama-3.1-8B-Instruct status 429', 3],
  ['OpenRouter', () => openrouterJSON('oi'), [503], 'OpenRouter google/gemini-2.5-flash status 503', 1],
  ['OpenRouter', () => openrouterJSON('oi'), [402, 'pague'], 'OpenRouter LLM respondeu 402: pague', 1],
  [
    'OpenRouter',
    () => openrouterJSON('oi'),
    [200, '<html>'],
    'OpenRouter [google/gemini-2.5-flash] retornou resposta vazia',
    1,
  ],
  ['Gemini', () => geminiJSON('oi'), [400, 'ruim'], 'Gemini [gemini-2.5-pro] respondeu 400: ruim', 1],
  ['Gemini', () => geminiJSON('oi'), [429], 'Gemini rate-limited em ambos os ciclos', 4 + 2],
])('%s fails plainly (%#)', async (_, pedir, resposta, mensagem, vezes) => {
  servicosRespondem(resposta)
  await expect(pedir()).rejects.toMatchObject({ message: mensagem })
  expect(pedidos).toHaveLength(vezes)
})

test('no key is repeated, whatever a service or the connection says about it', async () => {
  servicosRespondem([401, `Incorrect API key: ${CHAVE} (${encodeURIComponent(CHAVE)})`])
  for (const pedir of [groqJSON, githubModelsJSON, openrouterJSON, geminiJSON]) {
    await expect(pedir('oi')).rejects.toThrow('Incorrect API key: **** (****)')
  }
  vi.unstubAllGlobals()
  vi.stubEnv('GITHUB_TOKEN', `${CHAVE}\ncolada`)
  await expect(githubModelsJSON('oi')).rejects.not.toThrow(CHAVE)
})

test('a key that was copied together with something else is told like a refused one', async () => {
  vi.stubEnv('GITHUB_TOKEN', 'chave\u2013secreta')
  vi.stubGlobal('fetch', async (url: string, opcoes: RequestInit) => new Request(url, opcoes))
  await expect(githubModelsJSON('x')).rejects.toThrow(/^GitHub Models respondeu 401: A chave contém caracteres/)
})

test('a silent service ends in a message, and the next Gemini model is asked', async () => {
  vi.useFakeTimers()
  servicosRespondem('silencio')
  const falha = expect(groqJSON('oi')).rejects.toThrow(
    `Groq [${LLAMA}]: timeout de 120s sem resposta, conexão abortada`,
  )
  await vi.advanceTimersByTimeAsync(120_000)
  await falha
  servicosRespondem('silencio', gemini('[1]'))
  const resposta = geminiJSON('oi', 0.9, 65_536, 2_000)
  await vi.advanceTimersByTimeAsync(2_000)
  vi.useRealTimers()
  expect(await resposta).toEqual([1])
  expect(modelos()).toEqual([LLAMA, 'gemini-2.5-pro', 'gemini-2.5-flash'])
  expect(esperas).toEqual([])
})

test.each(['cancelled', 'late'])('no further model is asked for an answer that is %s', async (motivo) => {
  vi.useFakeTimers()
  servicosRespondem('silencio', gemini('[1]'))
  const pagina = new AbortController()
  const perguntar = (ouvinte: AbortSignal) => geminiJSON('oi', 0.9, 65_536, 2_000, ouvinte)
  const falha = expect(comLimite(perguntar, 2_000, 'late', pagina.signal)).rejects.toThrow(motivo)
  await vi.advanceTimersByTimeAsync(1_000)
  if (motivo === 'cancelled') pagina.abort(new Error(motivo))
  await vi.advanceTimersByTimeAsync(1_000)
  vi.useRealTimers()
  await falha
  expect(modelos()).toEqual(['gemini-2.5-pro'])
})

test('Gemini: a model that must think is asked again without the ban on it, and has room for its thoughts', async () => {
  for (const recusa of [
    'Budget 0 is invalid. This model only works in Thinking mode.',
    'Request contains an invalid argument.',
  ]) {
    esquecerTudo()
    pedidos.length = 0
    servicosRespondem([400, recusa], gemini('{"a": 1}'))
    for (let vez = 0; vez < 2; vez++) expect(await geminiJSON('oi', 0.9, 4_096)).toEqual({ a: 1 })
    expect(pedidos.map(({ pensamento }) => pensamento)).toEqual([0, undefined, undefined])
    expect(pedidos.map(({ tokens }) => tokens)).toEqual([4_096, 12_288, 12_288])
  }
})

const CASCATA = ['gemini-2.5-pro', 'gemini-2.5-flash', 'gemini-2.0-flash', 'gemini-2.0-flash-lite']

test('Gemini at its limit hands over to the other services at once, and is left alone for a while', async () => {
  vi.stubEnv('OPENROUTER_API_KEY', CHAVE)
  vi.stubEnv('CLOUDFLARE_API_KEY', CHAVE)
  vi.stubEnv('CLOUDFLARE_ACCOUNT_ID', 'conta')
  const outros = [LLAMA, 'google/gemini-2.5-flash', '@cf/meta/llama-3.3-70b-instruct-fp8-fast']
  const limites = CASCATA.map((): Resposta => [429])
  const cloudflare: Resposta = [200, { result: { response: { a: 1 } } }]
  servicosRespondem(...limites, [500], [500], cloudflare)
  expect(await geminiJSON('oi')).toEqual({ a: 1 })
  servicosRespondem([500], [500], cloudflare)
  expect(await geminiJSON('oi')).toEqual({ a: 1 })
  expect(modelos()).toEqual([...CASCATA, ...outros, ...outros])
  expect(esperas).toEqual([])
})

test('Gemini at its limit is waited for where nobody else can answer, but only once', async () => {
  semGroq = true
  servicosRespondem([429])
  const falha = { message: 'Gemini rate-limited em ambos os ciclos', statusHttp: 429 }
  await expect(geminiJSON('oi')).rejects.toMatchObject(falha)
  const recuos = [1_000, 2_000, 4_000, 8_000]
  // The clock stands still here, so that the second round meets limits that are known.
  const previstas = [...recuos, 65_000]
  expect(esperas.map((ms, i) => ms >= (previstas[i] ?? 0) && ms <= 1.3 * (previstas[i] ?? 0))).toEqual(
    previstas.map(() => true),
  )
  esperas.length = 0
  await expect(geminiJSON('oi')).rejects.toMatchObject(falha)
  expect(esperas).toEqual([])
  expect(modelos()).toEqual([...CASCATA, ...CASCATA, CASCATA[0]])
})

test.each<[string, () => Promise<unknown>, Resposta, object]>([
  ['Google refuses a key', () => geminiJSON('oi'), [400, 'API key not valid.'], { statusHttp: 401 }],
  [
    'GitHub Models says how long its limit lasts',
    () => githubModelsJSON('oi'),
    [429, '', { 'retry-after': '9' }],
    { statusHttp: 429, retryAfterSeconds: 9 },
  ],
  ['OpenRouter does not', () => openrouterJSON('oi'), [429], { statusHttp: 429, retryAfterSeconds: null }],
])('%s', async (_, pedir, resposta, falha) => {
  servicosRespondem(resposta)
  await expect(pedir()).rejects.toMatchObject(falha)
})

test('a chosen model that is gone is remembered beside the one that answered for it', async () => {
  servicosRespondem([404], chat('[1]'))
  await openrouterJSON('oi')
  const troca = { pedido: 'google/gemini-2.5-flash', usado: 'openrouter/free' }
  expect(trocaDeModelo('OpenRouter')).toEqual(troca)
  await openrouterJSON('oi')
  expect(trocaDeModelo('OpenRouter')).toEqual(troca)
  await openrouterJSON('oi', { modelId: 'outro' })
  expect(trocaDeModelo('OpenRouter')).toBeUndefined()
})

test('GitHub Models says once that it is closed, and is never asked again', async () => {
  servicosRespondem([410, 'retired'])
  for (let vez = 0; vez < 2; vez++) {
    await expect(githubModelsJSON('oi')).rejects.toThrow('O GitHub Models foi encerrado pelo GitHub.')
  }
  expect(pedidos).toHaveLength(1)
})

test.each<[string, object, string]>([
  ['at once', { error: { code: 402, message: 'no credits' } }, 'OpenRouter LLM respondeu 402: '],
  ['midway', { choices: [{ error: { message: 'provider gone' } }] }, 'OpenRouter google/gemini-2.5-flash status 502'],
])('OpenRouter fails %s with a status that says it did not', async (_, corpo, mensagem) => {
  servicosRespondem([200, corpo])
  await expect(openrouterJSON('oi')).rejects.toThrow(mensagem)
})

test('LLM_PROVIDER sends everything elsewhere', async () => {
  vi.stubEnv('LLM_PROVIDER', 'GROQ')
  servicosRespondem([429])
  await expect(geminiJSON('oi')).rejects.toThrow('Groq: todos os modelos atingiram o limite de rate')
  expect(modelos()).toEqual([LLAMA, LLAMA_PEQUENO])
})

test('Cloudflare wants an account beside its key', async () => {
  vi.stubEnv('CLOUDFLARE_API_KEY', CHAVE)
  vi.stubEnv('CLOUDFLARE_ACCOUNT_ID', '  ')
  await expect(cloudflareJSON('oi')).rejects.toThrow('CLOUDFLARE_ACCOUNT_ID não está configurado neste PC.')
})

test('an image that cannot be judged is no rejected one, and after five failures nobody waits for the service', async () => {
  const olhar = () => verificarImagemComVisao(new Uint8Array(1), 'image/jpeg', 'Está boa?')
  servicosRespondem([404], [429, '', { 'retry-after': '2' }], gemini('{"ok": true}'))
  expect(await olhar()).toEqual({ tipo: 'ok', dados: { ok: true } })
  expect(esperas).toEqual([2_000])

  pedidos.length = 0
  for (const [resposta, motivo, vezes] of [
    [[500], 'servico_indisponivel', 1],
    [[403], 'auth_error', 1],
    [[429], 'rate_limit', 3],
    ['queda', 'servico_indisponivel', 3],
    [gemini('talvez'), 'servico_indisponivel', 3],
    [gemini('{}'), 'circuito_aberto', 0],
  ] satisfies [Resposta, string, number][]) {
    pedidos.length = 0
    servicosRespondem(resposta)
    expect(await olhar()).toEqual({ tipo: 'indisponivel', motivo })
    expect(pedidos).toHaveLength(vezes)
  }
})
