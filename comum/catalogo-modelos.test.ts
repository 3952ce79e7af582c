import { expect, test } from 'vitest'
import { type CatalogModel, escolherSlots, type PrecoDeModelo, rotuloDoPreco } from './catalogo-modelos'

const preco = (amountUsd: number, unit: PrecoDeModelo['unit'] = 'image', outputAmountUsd?: number): PrecoDeModelo => ({
  unit,
  amountUsd,
  outputAmountUsd,
  source: 'OpenRouter API',
})
const modelo = (id: string, pricing?: PrecoDeModelo, available = true): CatalogModel => ({
  provider: 'openrouter',
  id,
  name: id.toUpperCase(),
  modality: 'image',
  available,
  supportedParameters: [],
  pricing,
})
const cartoes = (models: CatalogModel[], preferido = 'x') =>
  escolherSlots(models, preferido).map(({ model, free, available }) => {
    return `${model.id}${free ? ' grátis' : ''}${available ? '' : ' indisponível'}`
  })

test.for<[caso: string, modelos: CatalogModel[], esperados: string[]]>([
  [
    'the free ones by their ids',
    ['e', 'c', 'a', 'd', 'b'].map((id) => modelo(id, preco(0))),
    ['a grátis', 'b grátis', 'c grátis'],
  ],
  [
    'models without a price fill up',
    [modelo('s1'), modelo('s2'), modelo('caro', preco(9)), modelo('barato', preco(1))],
    ['barato', 'caro', 's1'],
  ],
  [
    'a price a token is none of an image',
    [
      modelo('token', preco(0.0000003, 'input-token')),
      modelo('b', preco(0.04)),
      modelo('c', preco(0.03)),
      modelo('d', preco(0.05)),
    ],
    ['c', 'b', 'd'],
  ],
  [
    'what can be had is little',
    [modelo('um', preco(1)), modelo('fora', preco(0), false)],
    ['um', 'indisponivel-2 indisponível', 'indisponivel-3 indisponível'],
  ],
])('%s', ([, modelos, esperados]) => {
  expect(cartoes(modelos)).toEqual([...esperados, 'x indisponível'])
})

test('the preferred model stands last, also among the cheapest', () => {
  expect(cartoes([modelo('a', preco(1)), modelo('b', preco(2)), modelo('c')], 'a')).toEqual(['a', 'b', 'c', 'a'])
})

test.for<[PrecoDeModelo | undefined, string]>([
  [undefined, 'Preço indisponível'],
  [preco(0, 'input-token', 0), 'GRÁTIS'],
  [preco(0.039), 'US$ 0.039000/imagem'],
  [preco(0.0017, 'megapixel'), 'US$ 0.001700/MP'],
  [preco(0.000001, 'input-token', 0.5), 'US$ 0.000001/token'],
  [preco(0.0000003, 'input-token'), 'US$ 0.00000030/token'],
  [preco(0, 'input-token', 0.0000025), 'US$ 0.000003/token'],
])('%j reads %s', ([pricing, rotulo]) => {
  expect(rotuloDoPreco(pricing)).toBe(rotulo)
})
