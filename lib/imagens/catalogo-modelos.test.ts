import path from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { escreverJsonAtomico } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { catalogoDeModelos } from './catalogo-modelos'

const DIA = 86_400_000
const servico = vi.fn<(url: string) => Promise<Response>>()
beforeEach(() => void vi.stubGlobal('fetch', servico.mockReset()))
afterEach(() => vi.unstubAllGlobals())

const guardar = (idadeMs: number, mudanca: object = {}) => {
  const catalogo = { provider: 'openrouter', modality: 'text', models: [{ id: 'antigo' }], stale: false }
  const fetchedAt = new Date(Date.now() - idadeMs).toISOString()
  const arquivo = path.join(diretorioDadosApp(), 'model-catalog/openrouter-text.json')
  return escreverJsonAtomico(arquivo, { ...catalogo, fetchedAt, ...mudanca })
}
const listar = (...data: object[]) => servico.mockImplementation(async () => Response.json({ data }))
const falhar = (status: number) => servico.mockImplementation(async () => new Response('', { status }))

test('a list serves for a day without a call; then the service is asked', async () => {
  listar({ id: 'novo', pricing: { prompt: '0.1', completion: '0.2' } })
  const ids = async (forcar?: boolean) =>
    (await catalogoDeModelos('openrouter', 'text', forcar)).models.map(({ id }) => id)
  await guardar(DIA - 5_000)
  expect(await ids()).toEqual(['antigo'])
  expect(servico).not.toHaveBeenCalled()
  expect(await ids(true)).toEqual(['novo'])
  expect(await ids()).toEqual(['novo'])
  expect(servico).toHaveBeenCalledTimes(1)
  for (const [idade, mudanca] of [
    [DIA + 5_000, {}],
    [-DIA, {}],
    [0, { fetchedAt: 'ontem' }],
    [0, { provider: 'together' }],
    [0, { models: null }],
  ] as const) {
    await guardar(idade, mudanca)
    expect(await ids()).toEqual(['novo'])
  }
})

test('a service that fails, or lists nothing, leaves the old list, which says so', async () => {
  await guardar(3 * DIA)
  falhar(502)
  const antigo = { models: [{ id: 'antigo' }], stale: true }
  expect(await catalogoDeModelos('openrouter', 'text')).toMatchObject({
    ...antigo,
    warning: 'Catálogo offline: OpenRouter catálogo: HTTP 502',
  })
  listar()
  expect(await catalogoDeModelos('openrouter', 'text')).toMatchObject(antigo)
  falhar(502)
  await expect(catalogoDeModelos('openrouter', 'image')).rejects.toThrow('OpenRouter catálogo: HTTP 502')
  await expect(catalogoDeModelos('together', 'text')).rejects.toThrow('Together só está habilitado para imagem')
})

const desenha = { architecture: { output_modalities: ['image'] } }

test.for<[caso: string, modalidade: 'text' | 'image', modelo: object, preco: object | undefined]>([
  ['an image', 'image', { id: 'a', pricing: { image: '0.04', prompt: '0' } }, { unit: 'image', amountUsd: 0.04 }],
  [
    'tokens for an image',
    'image',
    { id: 'a', pricing: { prompt: 0.1, completion: '0.2' } },
    { unit: 'input-token', amountUsd: 0.1, outputAmountUsd: 0.2 },
  ],
  ['free by its name', 'image', { id: 'a:free', pricing: { image: '0', prompt: '0' } }, { amountUsd: 0 }],
  ['a zero for images sent in', 'image', { id: 'a', pricing: { image: '0', prompt: '0' } }, undefined],
  ['a price of another kind', 'image', { id: 'a:free', pricing: { image: '0', image_output: '0.03' } }, undefined],
  ['free text', 'text', { id: 'a', pricing: { prompt: '0', completion: '0' } }, { amountUsd: 0 }],
  ['a price for each request', 'text', { id: 'a', pricing: { prompt: '0', request: '0.01' } }, undefined],
  ['a price that varies', 'text', { id: 'a', pricing: { prompt: '-1', completion: '-1' } }, undefined],
])('no paid model of OpenRouter looks free: %s', async ([, modalidade, modelo, preco]) => {
  listar({ ...modelo, ...(modalidade === 'image' && desenha) })
  const { models } = await catalogoDeModelos('openrouter', modalidade, true)
  if (preco) expect(models[0]?.pricing).toMatchObject(preco)
  else expect(models).toEqual([expect.not.objectContaining({ pricing: expect.anything() })])
})

test('Together names prices of its own, or those that we know count', async () => {
  const hoje = { hourly: 0, input: 0, output: 0, base: 0, finetune: 0 }
  const lista = [
    { id: 'Qwen/Qwen-Image', type: 'image', pricing: hoje },
    { id: 'outro', type: 'image', display_name: 'Outro', pricing: hoje },
    { id: 'velho', type: 'image', pricing: { amountUsd: 0.01, unit: 'megapixel-step', defaultSteps: 4 } },
    { id: 'texto', type: 'chat' },
  ]
  servico.mockImplementation(async () => Response.json(lista))
  const { models } = await catalogoDeModelos('together', 'image')
  expect(models.map(({ name, pricing }) => [name, pricing?.amountUsd, pricing?.unit, pricing?.defaultSteps])).toEqual([
    ['Qwen/Qwen-Image', 0.0058, 'megapixel', undefined],
    ['Outro', undefined, undefined, undefined],
    ['velho', 0.01, 'megapixel-step', 4],
  ])
})
