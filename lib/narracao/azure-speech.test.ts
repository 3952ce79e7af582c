import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { iniciarSimulador } from '@/simulador/iniciar'
import { listarVozesAzure, sintetizarBlocoAzure, testarConexaoAzureSpeech } from './azure-speech'
import { construirSsmlDoPerfil } from './azure-ssml'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
vi.stubEnv('LUMORA_URL_AZURE_SPEECH', env.LUMORA_URL_AZURE_SPEECH)
vi.spyOn(console, 'log').mockImplementation(() => {})
beforeEach(limpar)
afterAll(parar)

const falar = (chave = 'chave', regiao = ' brazilsouth ') =>
  sintetizarBlocoAzure(
    construirSsmlDoPerfil('Olá, "você" & eu.', 'pt-BR-AntonioNeural', 'pt-BR', 'documental-grave'),
    17,
    chave,
    regiao,
  )

test('a text is spoken, and an answer that is no whole sound counts as none', async () => {
  const fala = await falar()
  expect(fala).toMatchObject({ ok: true, statusHttp: 200, caracteresEnviados: 17 })
  for (const tipo of ['bytes-cortados', 'html'] as const) {
    falhar({ tipo })
    const falha = await falar()
    expect(falha).toMatchObject({ ok: false, mensagemErro: expect.stringContaining('incompleto ou ilegível') })
    expect(falha.statusHttp).toBeUndefined()
  }
})

test.each([
  [429, 3, 'Limite de requisições do Azure Speech atingido (HTTP 429)', 3000],
  [503, undefined, 'temporariamente indisponível (HTTP 503)', undefined],
  [
    418,
    undefined,
    'Falha ao gerar a amostra de áudio (HTTP 418). Detalhes técnicos: Azure Speech respondeu HTTP 418.',
    undefined,
  ],
])('status %i is told plainly', async (status, esperarSeg, mensagem, retryAfterMs) => {
  falhar({ tipo: 'status', status, esperarSeg })
  const falha = await falar()
  expect(falha).toMatchObject({ ok: false, statusHttp: status, mensagemErro: expect.stringContaining(mensagem) })
  expect('retryAfterMs' in falha ? falha.retryAfterMs : undefined).toBe(retryAfterMs)
})

test('the key goes to no other host than that of a region', async () => {
  const regiao = 'alheio.example/?'
  const mensagem = 'Região do Azure Speech inválida. Use o nome curto, por exemplo brazilsouth.'
  expect(await falar('chave', regiao)).toMatchObject({ ok: false, mensagemErro: mensagem })
  expect(await listarVozesAzure('chave', regiao)).toMatchObject({ ok: false, mensagemErro: mensagem })
  expect(await testarConexaoAzureSpeech('chave', regiao)).toEqual({ status: 'falha', mensagem })
  expect(pedidos()).toEqual([])
})

test('voices are listed by language and name, the costly ones marked', async () => {
  const { vozes } = await listarVozesAzure('chave', 'brazilsouth')
  expect(vozes.map(({ locale }) => locale)).toEqual(vozes.map(({ locale }) => locale).toSorted())
  const avancadas = vozes.filter(({ avancada }) => avancada).map(({ motivoClassificacao }) => motivoClassificacao)
  expect(avancadas).toEqual(['Nome sugere voz HD (modalidade avançada, fora do F0 padrão).'])
})
