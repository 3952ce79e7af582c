import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { cortarNarracao, gerarConteudoIntro } = await import('./intro')
beforeEach(limpar)
afterAll(parar)

const palavras = (quantas: number, sinal = '') =>
  `${Array.from({ length: quantas }, (_, i) => `p${i}`).join(' ')}${sinal}`

test.each([
  ['fits', palavras(42), palavras(42)],
  ['has a late full stop', `${palavras(35, '.')} ${palavras(15)}`, palavras(35, '.')],
  ['has a late comma', `${palavras(35, ',')} ${palavras(15)}`, palavras(35, '.')],
  ['pauses only early', `${palavras(10, '.')} ${palavras(40)}`, `${palavras(10, '.')} ${palavras(32)}`],
])('a narration that %s ends where it sounds finished', (_, narracao, cortada) => {
  expect(cortarNarracao(narracao)).toBe(cortada)
})

test('scenes that came too short are asked for again, by their number', async () => {
  const cenas = [29, 36].map((quantas) => ({ narracao: palavras(quantas), imagem_a: 'a door' }))
  falhar({ tipo: 'resposta', resposta: { hook: 'x', episodio: { cenas } } })
  const origem = {
    titulo: 'A porta',
    estilo: '',
    personagem: { nome: 'Ana', descricaoVisual: '' },
    cenas: Array.from({ length: 10 }, (_, i) => ({ narracao: `Trecho ${i} do filme.` })),
  } as unknown as Episodio
  const intro = await gerarConteudoIntro(origem)
  expect(intro.scenes).toHaveLength(2)
  const [primeiro, segundo] = pedidos().map(({ conteudo }) => conteudo)
  expect(primeiro).toContain('Clímax: Trecho 7 do filme.')
  expect(primeiro).not.toContain('CORREÇÃO')
  expect(segundo).toContain('Cena 1: 29 palavras; o mínimo é 30 e o alvo é 36')
  expect(segundo).not.toContain('Cena 2: 36 palavras')
})
