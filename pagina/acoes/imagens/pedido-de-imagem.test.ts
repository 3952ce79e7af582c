import { expect, test } from 'vitest'
import type { Cena, Episodio, Tomada } from '@/comum/episodio'
import { type PedidoDeImagem, promptDaImagem, seedDaImagem } from './pedido-de-imagem'

const tomada = { prompt: 'a whale', descricao: '' } as Tomada
const cenas = [1, 2, 3].map((numero) => ({ numero, narracao: ` cena ${numero} `, tomadas: [tomada, tomada] }) as Cena)
const episodio = { cenas, estiloPrompt: 'quorvel' } as Episodio
const pedido: PedidoDeImagem = {
  slug: 's',
  chave: '3-1',
  nova: false,
  episodio,
  cena: cenas[2] as Cena,
  indiceTomada: 1,
  tomada,
  tentativas: 0,
}

test.each([
  ['the first try', { tema: 'O mar' }, 'a whale', 1031],
  [
    'another try with a theme',
    { tema: 'O mar', tentativas: 2 },
    /documentary photography, O mar, inspired by: cena 2, rich/,
    1045,
  ],
  ['another try of a pasted script', { tentativas: 1 }, 'a whale', 1038],
  ['a typed prompt, always', { tema: 'O mar', tentativas: 1, promptEditado: 'a shark' }, 'a shark', 1038],
])('%s has its prompt and seed', (_, mudanca, prompt, seed) => {
  expect(promptDaImagem({ ...pedido, ...mudanca })).toMatch(prompt)
  expect(seedDaImagem({ ...pedido, ...mudanca })).toBe(seed)
})
