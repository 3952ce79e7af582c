import { mkdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { criarRascunhoIntro, guardarIntro } from '@/lib/roteiro/intro-registro'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { gerarImagensDaIntro, listarImagensDaIntro } = await import('./intro')
afterAll(parar)

const PEDIDO = '/v1/images/generations'
const compras = () => pedidos().filter(({ caminho }) => caminho === PEDIDO).length

async function aprovarIntro(slug: string, imagePrompts: string[]) {
  await mkdir(pastaProjeto(slug), { recursive: true })
  await guardarIntro(slug, { ...criarRascunhoIntro('Porta', 'Porta'), status: 'APPROVED', imagePrompts })
  return () => gerarImagensDaIntro(slug, { motor: 'together', custoConfirmado: true })
}

test('what an intro lacks of its paid pictures is ordered, and nothing twice', async () => {
  const desenhar = await aprovarIntro('porta', ['a door', 'a key', 'a hall'])

  falhar({ tipo: 'status', status: 400, servico: 'TOGETHER', contendo: 'a key' })
  const { imagens, promptsUsados } = await desenhar()
  expect(imagens.map(({ index }) => index)).toEqual([0, 2])
  expect(promptsUsados[0]).toMatch(/^a door, .*golden hour/)
  const antes = compras()
  expect((await desenhar()).imagens.map(({ index }) => index)).toEqual([0, 1, 2])
  expect(compras()).toBe(antes + 1)
  expect((await listarImagensDaIntro('porta')).imagens).toHaveLength(3)
})

test('a paid picture that could not be noted is fetched again, not ordered', async () => {
  const desenhar = await aprovarIntro('chave', ['a key'])
  const notas = path.join(pastaProjeto('chave'), 'intro-imagens', 'andamento.json')
  const buscar = globalThis.fetch
  vi.stubGlobal('fetch', async (...pedido: Parameters<typeof fetch>) => {
    if (String(pedido[0]).endsWith(PEDIDO)) {
      await rm(notas)
      await mkdir(path.join(notas, 'no caminho'), { recursive: true })
    }
    return buscar(...pedido)
  })
  await expect(desenhar()).rejects.toThrow('Nenhuma imagem foi gerada')
  vi.unstubAllGlobals()
  await rm(notas, { recursive: true })
  const antes = compras()
  expect((await desenhar()).imagens).toHaveLength(1)
  expect(compras()).toBe(antes)
})
