import { afterAll, expect, test, vi } from 'vitest'
import type { CenaBRV } from '@/comum/bravelo'
import { criarColetorCusto, custoAcumulado } from '@/lib/storage/custo'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { gerarImagens } = await import('./gerar-imagens') // its clients read their addresses once
afterAll(parar)

test('the limit counts the picture that is still being made', async () => {
  const acoes = ['rowing a boat at dawn', 'painting a wooden door', 'reading beside an iron stove']
  const cenas = acoes.map((texto): CenaBRV => ({ texto, inicio: 0, fim: 5, duracao: 5 }))
  const coletor = criarColetorCusto()
  const imagens = await gerarImagens(cenas, ({ texto }) => ({ promptFinal: texto, negativo: '', proprio: texto }), {
    pasta: pastaDoEpisodio('brv-video-limite'),
    origemDe: ({ texto }) => texto,
    coletor,
    orcamentoMaximoUsd: 0.005, // a picture costs 0.003, a look at it 0.001
  })
  expect(pedidos().filter(({ servico, pago }) => servico === 'TOGETHER' && pago)).toHaveLength(1)
  expect(custoAcumulado(coletor)).toBeCloseTo(0.004)
  expect(imagens.map(({ pausadoPorOrcamento }) => pausadoPorOrcamento)).toEqual([false, true, true])
})
