import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, test, vi } from 'vitest'
import type { EsperaDoLote } from '@/comum/contratos/hibrido'
import { obterResumoCota } from '@/lib/agnes/cota'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { iniciarSimulador } from '@/simulador/iniciar'

// Time passes a hundred times as fast, for pauses and for the clock. It goes by this process's own turns: on a busy
// machine, where all work takes longer, it slows down with them.
const PASSO_MS = 5
vi.mock('@/lib/base/com-limite', async (original) => {
  const { esperar, ...resto } = await original<typeof import('@/lib/base/com-limite')>()
  const esperarPeloRelogio = async (ms: number) => {
    const fim = Date.now() + ms
    do await esperar(PASSO_MS)
    while (Date.now() < fim)
  }
  return { ...resto, esperar: esperarPeloRelogio }
})
let agora = new Date().setHours(1) // it all belongs to one day
vi.useFakeTimers({ toFake: ['Date'], now: agora })
const relogio = setInterval(() => {
  agora += 100 * PASSO_MS
  vi.setSystemTime(agora)
}, PASSO_MS)

// All films are one: only the orders matter here.
vi.mock('@/simulador/video', async (original) => {
  const { filmar } = await original<typeof import('@/simulador/video')>()
  let filme: ReturnType<typeof filmar> | undefined
  return {
    filmar: (pedido: Parameters<typeof filmar>[0]) => {
      filme ??= filmar(pedido)
      return filme
    },
  }
})

const { env, falhar, pedidos, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { agirNaProducaoHibrida, verProducaoHibrida } = await import('./acoes')
const { garantirWorkerHibrido } = await import('./worker')
afterAll(async () => {
  clearInterval(relogio)
  await parar()
})

const CENAS = 20

async function novoProjeto(slug: string): Promise<void> {
  const pasta = pastaProjeto(slug)
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  const imagem = await sharp({ create: { width: 320, height: 180, channels: 3, background: 'teal' } })
    .jpeg()
    .toBuffer()
  const cenas = Array.from({ length: CENAS }, (_, i) => {
    const tomadas = [{ prompt: `wave ${i}`, descricao: '', durationSec: 4 }]
    return { numero: i + 1, narracao: '', tomadas, inicioSeg: 4 * i, fimSeg: 4 * i + 4, duracaoSegundos: 4 }
  })
  for (const { numero } of cenas) await writeFile(path.join(pasta, `imagens/img-${numero}-0.jpg`), imagem)
  await writeFile(path.join(pasta, 'projeto.json'), JSON.stringify({ nome: slug, episodio: { cenas } }))
}

test('a free key films twenty scenes, through full queues and films that are long in coming, and orders each once', async () => {
  const FILA = { error: { code: 'video_queue_full', message: 'text image queue is full' } }
  falhar({ tipo: 'status', status: 503, resposta: FILA, contendo: 'wave 0', vezes: 2 })
  falhar({ tipo: 'status', status: 429, contendo: 'wave 1' })
  falhar({ tipo: 'status', status: 503, resposta: FILA, contendo: 'wave 7' })
  falhar({ tipo: 'status', status: 404, contendo: '/agnesapi', vezes: 160 }) // ten minutes for each of the first four
  await novoProjeto('livre')
  await agirNaProducaoHibrida('livre', { action: 'apply-preset', preset: 'todo_agnes', confirmar: true })
  await agirNaProducaoHibrida('livre', { action: 'create', idempotencyKey: 'livre' })

  const vistas = new Set<EsperaDoLote['motivo']>()
  const olhar = setInterval(async () => {
    for (const { motivo } of (await verProducaoHibrida('livre')).esperas) vistas.add(motivo)
  }, 100)
  const lote = await garantirWorkerHibrido('livre')
  clearInterval(olhar)

  expect(lote?.itens.map(({ status, tentativas }) => `${status} ${tentativas}`)).toEqual(
    Array(CENAS).fill('completed 1'),
  )
  const pagos = pedidos().filter(({ caminho, pago }) => caminho === '/v1/videos' && pago)
  expect(new Set(pagos.map(({ conteudo }) => /wave \d+/.exec(conteudo)?.[0])).size).toBe(CENAS)
  expect(pagos).toHaveLength(CENAS)
  expect((await obterResumoCota()).resumo).toMatchObject({ confirmados: 4 * CENAS, reservados: 0, incertos: 0 })
  expect([...vistas].sort()).toEqual(['fila', 'filmando', 'ritmo', 'sem-noticia'])
})
