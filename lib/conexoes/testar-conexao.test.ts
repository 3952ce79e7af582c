import { afterAll, expect, test, vi } from 'vitest'
import { salvarNarracaoStatus } from '@/lib/narracao/narracao-status'
import { iniciarSimulador } from '@/simulador/iniciar'
import { testarConexao } from './testar-conexao'

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
vi.spyOn(console, 'log').mockImplementation(() => {})
afterAll(parar)

test.each([
  ['together', 429, 'Together respondeu 429.'],
  ['together', 400, 'Together respondeu 400.'],
  ['gemini', 400, 'Chave Gemini rejeitada (não autorizada).'],
  ['hf', 403, 'Token Hugging Face rejeitado (não autorizado).'],
  [
    'groq',
    429,
    'A chave Groq é válida, mas o limite gratuito de uso foi atingido no momento — aguarde a renovação da cota.',
  ],
  ['openrouter', 401, 'Chave OpenRouter rejeitada (não autorizada).'],
])('%s answers %i', async (provedor, status, mensagem) => {
  falhar({ tipo: 'status', status })
  expect(await testarConexao(provedor)).toEqual({ status: 'falha', mensagem })
  falhar({ tipo: 'status', status: 204 })
  expect(await testarConexao(provedor)).toMatchObject({ status: 'ok' })
})

test('the premium service is never asked, since every request of it costs', async () => {
  const antes = pedidos().length
  expect(await testarConexao('doreravizov')).toMatchObject({ status: 'sem_verificacao' })
  await salvarNarracaoStatus({ doreravizovAssinaturaInativa: true })
  expect(await testarConexao('doreravizov')).toMatchObject({ status: 'falha' })
  expect(pedidos()).toHaveLength(antes)
})

test('a missing key is told without a request, an unknown provider refused', async () => {
  vi.stubEnv('AZURE_SPEECH_KEY', '')
  vi.stubEnv('AZURE_SPEECH_REGION', '')
  const semChave = { status: 'falha', mensagem: 'Nenhuma chave Azure Speech configurada.' }
  expect(await testarConexao('azureSpeech')).toEqual(semChave)
  vi.stubEnv('AZURE_SPEECH_KEY', 'k')
  expect(await testarConexao('azureSpeech')).toMatchObject({ mensagem: 'Nenhuma região Azure Speech configurada.' })
  for (const provedor of ['Groq', 'r2Secret', 42, undefined]) {
    await expect(testarConexao(provedor)).rejects.toMatchObject({ status: 400 })
  }
})
