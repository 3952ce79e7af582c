import path from 'node:path'
import { expect, test } from 'vitest'
import type { ItemFila } from '@/comum/fila'
import { lerEncomendas } from '@/lib/base/encomenda'
import { escreverJsonAtomico } from '@/lib/base/json'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { arquivoDasImagens } from '@/lib/bravelo/imagens/desenhar-cena'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { duvidasContadas, lembrarDuvidasVistas } from './duvidas'
import { adicionarNaFila, atualizarItemFila } from './store'

const PEDIDO = {
  duracaoMinutos: 1,
  genero: 'random',
  tom: 'neutro',
  modo: 'economico',
  canal: 'fila',
  autoApprove: true,
}

test.for<[string, Partial<ItemFila>, string[] | undefined]>([
  ['has told of them', { status: 'concluido', erro: 'Sem 1 de 3 imagens' }, ['ontem']],
  ['waits for its first turn', { status: 'pendente' }, ['ontem']],
  ['is at work', { status: 'rodando' }, undefined],
  ['goes on after a restart', { status: 'pendente', erro: 'Recuperado' }, undefined],
])('what may have been charged counts as known when the entry before %s', async ([nome, mudanca, vistas]) => {
  const pasta = pastaDoEpisodio(`brv-video-${nome.replaceAll(' ', '-')}`)
  const arquivo = arquivoDasImagens(pasta)
  await criarPasta(path.dirname(arquivo))
  const item = await adicionarNaFila({ ...PEDIDO, tema: nome })
  await atualizarItemFila(item.id, mudanca)
  await escreverJsonAtomico(arquivo, {
    contada: { feitaEm: 'ontem', falha: 'pode ter sido cobrada' },
    morta: { feitaEm: 'hoje' },
    paga: { feitaEm: 'antes', lugar: 'https://imagem', falha: 'já está paga' },
  })

  const duvidasVistas = await duvidasContadas(nome)
  expect(duvidasVistas).toEqual(vistas)
  await lembrarDuvidasVistas(pasta, { ...item, duvidasVistas })
  const { contada, morta, paga } = await lerEncomendas(arquivo)
  expect([contada, morta, paga].map((encomenda) => Boolean(encomenda?.falha))).toEqual([Boolean(vistas), false, true])
})
