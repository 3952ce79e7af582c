import { afterAll, expect, test, vi } from 'vitest'
import { iniciarSimulador } from '@/simulador/iniciar'
import { progressoDaNarracao, sinalizarCancelamento } from './azure-narracao-job'
import { iniciarNarracaoLonga } from './iniciar-narracao-longa'

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
vi.spyOn(console, 'log').mockImplementation(() => {})
afterAll(parar)

test('a narration that is asked for again while its cancel waits for a block goes on', async () => {
  const roteiro = `${'Era uma vez um rio. '.repeat(90)}\n\n${'Era uma vez um mar. '.repeat(90)}`
  const iniciar = async () => {
    const inicio = await iniciarNarracaoLonga({
      slug: 'rio',
      roteiro,
      vozShortName: 'pt-BR-AntonioNeural',
      perfil: 'documental-natural',
    })
    return 'jobId' in inicio ? inicio.jobId : ''
  }
  falhar({ tipo: 'demorar', ms: 1000 })
  const id = await iniciar()
  await vi.waitUntil(() => pedidos().length > 0, { timeout: 100_000 })
  sinalizarCancelamento(id)
  expect(progressoDaNarracao(id)?.mensagem).toBe('Cancelando...')
  expect(await iniciar()).toBe(id)
  await vi.waitUntil(() => progressoDaNarracao(id)?.status !== 'processando', { timeout: 100_000 })
  expect(progressoDaNarracao(id)).toMatchObject({ status: 'concluido', blocosConcluidos: 2 })
})
