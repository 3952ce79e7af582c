import { mkdir } from 'node:fs/promises'
import { afterAll, expect, test, vi } from 'vitest'
import { criarRascunhoIntro, guardarIntro } from '@/lib/roteiro/intro-registro'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { gerarImagensDaIntro, listarImagensDaIntro } = await import('./intro')
afterAll(parar)

test('what an intro lacks of its paid pictures is ordered, and nothing twice', async () => {
  await mkdir(pastaProjeto('porta'), { recursive: true })
  const imagePrompts = ['a door', 'a key', 'a hall']
  await guardarIntro('porta', { ...criarRascunhoIntro('Porta', 'Porta'), status: 'APPROVED', imagePrompts })
  const desenhar = () => gerarImagensDaIntro('porta', { motor: 'together', custoConfirmado: true })
  const compras = () => pedidos().filter(({ caminho }) => caminho === '/v1/images/generations').length

  falhar({ tipo: 'status', status: 400, servico: 'TOGETHER', contendo: 'a key' })
  const { imagens, promptsUsados } = await desenhar()
  expect(imagens.map(({ index }) => index)).toEqual([0, 2])
  expect(promptsUsados[0]).toMatch(/^a door, .*golden hour/)
  const antes = compras()
  expect((await desenhar()).imagens.map(({ index }) => index)).toEqual([0, 1, 2])
  expect(compras()).toBe(antes + 1)
  expect((await listarImagensDaIntro('porta')).imagens).toHaveLength(3)
})
