import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import type { Cena } from '@/comum/episodio'
import { impressaoDosPlanos } from '@/comum/hibrido'
import { obterResumoCota, salvarConfiguracaoCota } from '@/lib/agnes/cota'
import { inspecionarAnimacoesLocais } from '@/lib/animacao/clipes-locais'
import { duplicarProjeto } from '@/lib/storage/duplicar-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { alterarProjeto, exigirEpisodio } from '@/lib/storage/projetos'
import { tarefasDe } from '@/lib/storage/tarefas'
import { iniciarSimulador } from '@/simulador/iniciar'

// Two seconds pass in twenty milliseconds; only between two looks at a clip in doubt the clock itself counts.
vi.mock('@/lib/base/com-limite', async (original) => {
  const { esperar, ...resto } = await original<typeof import('@/lib/base/com-limite')>()
  return { ...resto, esperar: (ms: number) => esperar(ms / 100) }
})

const { env, falhar, soltar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { agirNaProducaoHibrida, verProducaoHibrida } = await import('./acoes')
const { garantirWorkerHibrido } = await import('./worker')
const { atualizarItemLote, excluirProjetoComLote } = await import('./lote')
const { animarCenaLocal } = await import('@/lib/exportar/animar-cena-local')
beforeEach(limpar)
afterAll(parar)

const SEGUNDOS = 3.3
const filmagens = () => pedidos().filter(({ caminho }) => caminho === '/v1/videos').length
const agir = (slug: string, action: string, campos = {}) =>
  agirNaProducaoHibrida(slug, { action, confirmar: true, ...campos })

/** A project with three pictures, of which Agnes is to film the first and the last. */
async function novoProjeto(slug: string): Promise<void> {
  const pasta = pastaProjeto(slug)
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  const cenas = [1, 2, 3].map((numero) => {
    const [inicioSeg, fimSeg] = [(numero - 1) * SEGUNDOS, numero * SEGUNDOS]
    const tomadas = [{ prompt: `${slug} ${numero}`, descricao: '', durationSec: SEGUNDOS }]
    return { numero, narracao: '', tomadas, inicioSeg, fimSeg, duracaoSegundos: SEGUNDOS }
  })
  for (const { numero } of cenas) {
    const imagem = sharp({ create: { width: 320, height: 180, channels: 3, background: 'teal' } })
    await imagem.toFile(path.join(pasta, `imagens/img-${numero}-0.jpg`))
  }
  await writeFile(path.join(pasta, 'projeto.json'), JSON.stringify({ nome: slug, episodio: { cenas } }))
}

const criar = async (slug: string) => {
  await novoProjeto(slug)
  return agir(slug, 'create', { idempotencyKey: slug })
}

const statusDe = async (slug: string) => (await verProducaoHibrida(slug)).lote?.itens.map(({ status }) => status)

test('a batch films what was agreed, moves the rest here, and counts both', async () => {
  const { reutilizado } = await criar('agreed')
  expect(reutilizado).toBe(false)
  expect((await agir('agreed', 'create', { idempotencyKey: 'again' })).reutilizado).toBe(true)
  const lote = await garantirWorkerHibrido('agreed')
  expect(lote).toMatchObject({ status: 'completed', lock: { ativo: false } })
  expect(filmagens()).toBe(2)
  expect((await inspecionarAnimacoesLocais('agreed', await exigirEpisodio('agreed'))).completo).toBe(true)
  const doLote = (await obterResumoCota()).registros.filter(({ projectId }) => projectId === 'agreed')
  expect(doLote.map(({ estado, segundosConfirmados }) => [estado, segundosConfirmados])).toEqual(
    Array(2).fill(['concluido', 4]),
  )
  await agir('agreed', 'create', { idempotencyKey: 'once more' })
  const outro = await garantirWorkerHibrido('agreed')
  expect(outro?.itens.map(({ status, consumo }) => [status, consumo.confirmado])).toEqual(
    Array(3).fill(['completed', 0]),
  )
  expect(filmagens()).toBe(2)
})

test.each([
  ['has no seconds left', { tipo: 'status', status: 402 }, 'pending', 1],
  ['is cut off before her answer', { tipo: 'cortar' }, 'uncertain', 2],
  ['refuses the picture', { tipo: 'status', status: 400 }, 'fallback_pending', 2],
  ['delivers no video', { tipo: 'html', contendo: '/arquivos/AGNES', vezes: 'sempre' }, 'uncertain', 2],
] as const)(
  'when Agnes %s, the page’s buttons finish the film, and no order is sent twice',
  async (nome, falha, primeira, pedidas) => {
    const slug = nome.replaceAll(' ', '-')
    falhar({ contendo: `${slug} 1`, ...falha })
    await criar(slug)
    const emCurso = async () => (await statusDe(slug))?.some((status) => /submitted|processing/.test(status))
    await expect.poll(async () => (await statusDe(slug))?.[0]).toBe(primeira)
    await expect.poll(emCurso).toBe(false)
    await agir(slug, 'convert-pending')
    for (const [de, acao] of [
      ['uncertain', 'reconcile'],
      ['fallback_pending', 'fallback'],
    ] as const) {
      const { lote } = await verProducaoHibrida(slug)
      for (const { itemId, status } of lote?.itens ?? []) if (status === de) await agir(slug, acao, { itemId })
    }
    await agir(slug, 'resume')
    await expect.poll(async () => (await verProducaoHibrida(slug)).lote?.status).toBe('completed')
    expect(filmagens()).toBe(pedidas)
  },
)

test('a batch can be driven scene by scene, and waits while it is paused', async () => {
  vi.stubEnv('LUMORA_TEST_MODE', '1')
  await criar('steps')
  vi.stubEnv('LUMORA_TEST_MODE', '')
  await agir('steps', 'pause')
  expect((await garantirWorkerHibrido('steps'))?.status).toBe('paused')
  expect(filmagens()).toBe(0)
  for (const pronto of [false, false, true]) {
    expect((await agir('steps', 'process-next')).prontoParaEdicao).toBe(pronto)
  }
  expect(await statusDe('steps')).toEqual(Array(3).fill('completed'))
  expect(filmagens()).toBe(2)
})

test('a server that was killed while a clip was under way fetches it and orders nothing more', async () => {
  await criar('killed')
  await garantirWorkerHibrido('killed')
  // As it is found when the answer had come and the batch was not written any more.
  for (const itemId of ['cena-1', 'cena-2']) {
    const status = itemId === 'cena-1' ? 'submitted' : 'processing'
    await atualizarItemLote('killed', itemId, { status })
  }
  await agir('killed', 'resume')
  expect((await garantirWorkerHibrido('killed'))?.status).toBe('completed')
  expect(filmagens()).toBe(2)
})

test('a batch ends with the scenes that it was made for, and gives back their seconds', async () => {
  vi.stubEnv('LUMORA_TEST_MODE', '1')
  await criar('cut')
  vi.stubEnv('LUMORA_TEST_MODE', '')
  const reservados = async () =>
    (await obterResumoCota()).registros.filter((um) => um.projectId === 'cut' && um.estado === 'reservado').length
  expect(await reservados()).toBe(2)
  await alterarProjeto('cut', (projeto) => {
    const cenas = projeto.episodio?.cenas.slice(1) as Cena[]
    return { ...projeto, episodio: { ...projeto.episodio, cenas } as typeof projeto.episodio }
  })
  expect((await verProducaoHibrida('cut')).lote).toBeNull()
  expect(await reservados()).toBe(0)
})

test('scenes that change while a batch runs are not filmed in the place of those that were agreed', async () => {
  falhar({ tipo: 'segurar', contendo: 'changed 1' })
  await criar('changed')
  await expect.poll(filmagens, { interval: 5 }).toBe(1)
  await alterarProjeto('changed', (projeto) => {
    const cenas = projeto.episodio?.cenas.map((cena) => ({ ...cena, duracaoSegundos: 5 })) as Cena[]
    return { ...projeto, episodio: { ...projeto.episodio, cenas } as typeof projeto.episodio }
  })
  soltar()
  await garantirWorkerHibrido('changed')
  expect(filmagens()).toBe(1)
})

test('what the day can’t pay waits for the user: they keep exactly the scenes that fit, or cancel the whole', async () => {
  vi.stubEnv('LUMORA_TEST_MODE', '1')
  const livres = async () => (await obterResumoCota()).resumo.disponiveis
  const { limite, disponiveis } = (await obterResumoCota()).resumo
  await salvarConfiguracaoCota(Math.ceil(limite - disponiveis) + 5)
  await expect(criar('poor')).rejects.toMatchObject({ status: 409, dados: { quotaInsuficiente: true } })
  expect((await agir('poor', 'convert-pending', { modoConversao: 'ate_saldo' })).convertidos).toBe(1)
  expect(await statusDe('poor')).toEqual(['reserved', 'pending', 'pending'])
  expect((await agir('poor', 'cancel-unstarted')).lote).toMatchObject({ status: 'failed', lock: { ativo: false } })
  expect(await livres()).toBeGreaterThanOrEqual(5)
  expect(filmagens()).toBe(0)
  await salvarConfiguracaoCota(limite)
  vi.stubEnv('LUMORA_TEST_MODE', '')
})

test('an applied preset is filmed exactly, also beside the scenes that are chosen by default', async () => {
  await novoProjeto('preset')
  const { planoEconomico } = await agir('preset', 'apply-preset', { preset: 'economizar' })
  expect(planoEconomico?.itens.map(({ motor }) => motor)).toEqual(['ffmpeg', 'ffmpeg', 'agnes'])
})

test('only the plan that was seen is ordered; another window may have changed it', async () => {
  vi.stubEnv('LUMORA_TEST_MODE', '1')
  await novoProjeto('seen')
  await agir('seen', 'apply-preset', { preset: 'economizar' })
  const visto = impressaoDosPlanos(await verProducaoHibrida('seen'))
  await agir('seen', 'apply-preset', { preset: 'todo_agnes' })
  const confirmar = (impressao: string) => agir('seen', 'create', { idempotencyKey: 'seen', visto: impressao })
  await expect(confirmar(visto)).rejects.toMatchObject({ status: 409, dados: { planoDesatualizado: true } })
  expect((await verProducaoHibrida('seen')).lote).toBeNull()
  const { lote } = await confirmar(impressaoDosPlanos(await verProducaoHibrida('seen')))
  expect(lote?.plano.agnes).toBe(3)
  vi.stubEnv('LUMORA_TEST_MODE', '')
})

test('a copy has no part in its original’s batch, and a deleted project gives back what it had reserved', async () => {
  vi.stubEnv('LUMORA_TEST_MODE', '1')
  await criar('original')
  const reservados = async () => (await obterResumoCota()).registros.filter((um) => um.estado === 'reservado').length
  const antes = await reservados()
  const { slug } = await duplicarProjeto('original')
  expect((await verProducaoHibrida(slug)).lote).toBeNull()
  await excluirProjetoComLote(slug)
  expect(await reservados()).toBe(antes)
  await excluirProjetoComLote('original')
  expect(await reservados()).toBe(antes - 2)
  vi.stubEnv('LUMORA_TEST_MODE', '')
})

test('while a batch runs, nothing else animates its project', async () => {
  falhar({ tipo: 'segurar', contendo: 'alone 1' })
  await criar('alone')
  expect(tarefasDe('alone')).toMatchObject([{ tipo: 'animacao' }])
  await expect(animarCenaLocal('alone', 1)).rejects.toMatchObject({ status: 409 })
  soltar()
  await garantirWorkerHibrido('alone')
  expect(tarefasDe('alone')).toEqual([])
})
