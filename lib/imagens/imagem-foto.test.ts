import { expect, test } from 'vitest'
import { cartaoDeErro } from './cartao-erro'
import { lerFigura } from './imagem-foto'

test.each([
  ['Ele está sentado, feliz [ESPAÇO: Esquerda]', ['sentado', 'feliz', 'esquerda']],
  ['Sério, apontando [espaco:centro]', ['apontando', 'serio', 'centro']],
  ['', ['standing', 'neutral', 'direita']],
])('%s', (descricao, figura) => expect(lerFigura(descricao)).toEqual(figura))

test('a failure is shown as text, never as markup', async () => {
  const svg = await cartaoDeErro(new Error(`${'x'.repeat(157)}<b>&`)).text()
  expect(svg).toContain('x&lt;b&gt;</div>')
  expect(await cartaoDeErro(new Error('NANO_SEM_COTA')).text()).toContain('Nano sem cota hoje')
})
