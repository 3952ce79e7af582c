import { expect, test } from 'vitest'
import { precoTogether } from '@/comum/imagens/oferta'
import { type PlanoMotorImagens, planejarProvedoresImagem } from '@/comum/imagens/plano-motor'
import { itemDoPlano, motorDaImagem, motorImagemEfetivo, orcarImagens, planoConfirmado } from './motor-imagens'

const chaves = Array.from({ length: 60 }, (_, i) => ({ chave: `${i + 1}-0`, numero: i + 1, indiceTomada: 0 }))

const planejar = (config: Pick<PlanoMotorImagens['config'], 'modo' | 'percentualAgnes'>, confirmadoEm?: string) =>
  ({
    config: { ...config, confirmadoEm, versaoPlano: 1 },
    itens: planejarProvedoresImagem(chaves, config),
  }) as PlanoMotorImagens

test.each([
  ['together', undefined, 60, 0.18],
  ['hibrido', 40, 36, 0.108],
  ['agnes', undefined, 0, 0],
  ['openrouter', undefined, 60, null],
] as const)('60 images by %s (Agnes: %s %%): %i are paid, for %s dollars', (modo, percentualAgnes, pagas, usd) => {
  const plano = planejar({ modo, percentualAgnes })
  const orcamento = orcarImagens(
    chaves.map(({ chave }) => motorDaImagem(plano, chave, 'agnes')),
    precoTogether(),
  )
  expect(orcamento).toMatchObject({ total: 60, pagas })
  if (usd === null) expect(orcamento.usd).toBeNull()
  else expect(orcamento.usd).toBeCloseTo(usd, 10)
})

test("the price is that of the confirmed model, and never below the user's dearer one", () => {
  expect(precoTogether({ modelId: 'flux-2-pro', resolutionId: '720p' })).toBe(0.03)
  expect(precoTogether(undefined, 'black-forest-labs/FLUX.2-dev')).toBe(0.0154)
  expect(precoTogether(undefined, 'somebody/new-model')).toBeNull()
})

test('a plan counts while the page shows its very engines', () => {
  const plano = planejar({ modo: 'hibrido' }, 'ontem')
  expect(planoConfirmado(plano, { modo: 'hibrido', percentualAgnes: 50 })).toBe(true)
  expect(planoConfirmado(plano, { modo: 'hibrido', percentualAgnes: 55 })).toBe(false)
  expect(planoConfirmado(planejar({ modo: 'agnes' }, 'ontem'), { modo: 'agnes', percentualAgnes: 55 })).toBe(true)
  expect(planoConfirmado(planejar({ modo: 'agnes' }), { modo: 'agnes', percentualAgnes: 50 })).toBe(false)
  expect(motorImagemEfetivo(plano, { modo: 'hibrido', percentualAgnes: 55 }, 'nano')?.rotulo).toBe('Gemini Img')
  expect(motorImagemEfetivo(plano, { modo: 'hibrido', percentualAgnes: 50 }, 'nano')).toMatchObject({
    rotulo: 'Híbrido (50% Agnes / 50% Together)',
    preco: 0.0015,
  })
  expect(itemDoPlano(plano, '61-0')).toBeUndefined()
})
