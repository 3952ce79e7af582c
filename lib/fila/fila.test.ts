import { existsSync } from 'node:fs'
import { readFile, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import type { ItemFila } from '@/comum/fila'
import { esperar } from '@/lib/base/com-limite'
import { escreverJsonAtomico } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { produzirEpisodioFila } from './produzir-episodio'
import { adicionarNaFila, atualizarItemFila, listarFila, removerDaFila, retomarItem } from './store'
import { adquirirTravaWorker } from './trava'
import { garantirProcessadorRodando } from './worker'

vi.mock('./produzir-episodio')
const produzir = vi.mocked(produzirEpisodioFila)
vi.mock(import('@/lib/base/com-limite'), { spy: true })

const PEDIDO = {
  duracaoMinutos: 1,
  genero: 'random',
  tom: 'neutro',
  modo: 'economico',
  canal: 'fila',
  autoApprove: true,
}
const arquivo = (nome: string) => path.join(diretorioDadosApp(), nome)
const adicionar = (tema: string) => adicionarNaFila({ ...PEDIDO, tema })
const situacoes = async () => (await listarFila()).map(({ tema, status }) => `${tema}: ${status}`)
const trava = (haSegundos: number) =>
  escreverJsonAtomico(arquivo('fila.worker.lock'), {
    pid: 1,
    iniciadoEm: 'antes',
    heartbeat: new Date(Date.now() - haSegundos * 1000).toISOString(),
  })

/** Until then its worker may still write its lock, which the next test would take for another one's. */
const pararDeTrabalhar = () => expect.poll(() => existsSync(arquivo('fila.worker.lock'))).toBe(false)

beforeEach(async () => {
  produzir.mockReset().mockImplementation(async ({ tema }) => ({ slug: tema, pausadoPorOrcamento: false }))
  await rm(arquivo('fila.json'), { force: true })
  await rm(arquivo('fila.worker.lock'), { force: true })
})

test('the list changes as a whole, and only where something changes', async () => {
  const [a, b] = await Promise.all(['a', 'b'].map(adicionar))
  expect(await situacoes()).toEqual(['a: pendente', 'b: pendente'])
  const { id } = a as ItemFila
  await atualizarItemFila(id, { status: 'erro', erro: 'sem conexão' })
  await retomarItem(id)
  expect((await listarFila())[0]).not.toHaveProperty('erro')
  const antes = await readFile(arquivo('fila.json'), 'utf8')
  await retomarItem(id)
  await atualizarItemFila('fila_0_nada', { status: 'erro' })
  expect(await readFile(arquivo('fila.json'), 'utf8')).toBe(antes)
  await removerDaFila((b as ItemFila).id)
  expect(await situacoes()).toEqual(['a: pendente'])
})

test('entries run one after the other; what was cut off comes first, what fails says why and holds up none', async () => {
  const { id } = await adicionar('cortado')
  await atualizarItemFila(id, { status: 'rodando' })
  for (const tema of ['quebra', 'caro', 'bom']) await adicionar(tema)
  const recuperados: string[] = []
  produzir.mockImplementation(async ({ tema, erro }) => {
    if (erro) recuperados.push(tema)
    if (tema === 'quebra') throw new Error('chave recusada')
    if (tema === 'bom') await adicionar('durante')
    return { slug: tema, pausadoPorOrcamento: tema === 'caro' }
  })
  await trava(91)
  garantirProcessadorRodando()
  garantirProcessadorRodando()
  await expect
    .poll(situacoes)
    .toEqual([
      'cortado: concluido',
      'quebra: erro',
      'caro: pausado_por_limite_de_custo',
      'bom: concluido',
      'durante: concluido',
    ])
  expect(recuperados).toEqual(['cortado'])
  expect((await listarFila())[1]).toMatchObject({ erro: 'chave recusada' })
  expect(produzir).toHaveBeenCalledTimes(5)
  await pararDeTrabalhar()
})

test('an episode that is made again is what all its entries tell of', async () => {
  await adicionar('padeiro')
  produzir.mockResolvedValueOnce({ slug: 'padeiro', pausadoPorOrcamento: true, falta: 'Sem 2 de 9 imagens' })
  garantirProcessadorRodando()
  await expect.poll(situacoes).toEqual(['padeiro: pausado_por_limite_de_custo'])
  await adicionar('padeiro')
  garantirProcessadorRodando()
  await expect.poll(situacoes).toEqual(['padeiro: concluido', 'padeiro: concluido'])
  expect((await listarFila()).map(({ erro }) => erro)).toEqual([undefined, undefined])
  await pararDeTrabalhar()
})

test.for([
  ['missing', () => {}, true],
  ['alive', () => trava(60), false],
  ['silent for long', () => trava(91), true],
  ['written before the clock was set back', () => trava(-4000), true],
  ['broken', () => writeFile(arquivo('fila.worker.lock'), '{'), true],
  [
    'alive, but just being written',
    async () => {
      await writeFile(arquivo('fila.worker.lock'), '')
      vi.mocked(esperar).mockImplementationOnce(() => trava(0))
    },
    false,
  ],
] as const)('a lock that is %s', async ([, preparar, livre]) => {
  await preparar()
  const minha = await adquirirTravaWorker(() => {})
  expect(minha !== null).toBe(livre)
  await minha?.liberar()
})

test('a worker that slept while another one took over notices, and leaves the lock alone', async () => {
  const perdida = vi.fn()
  const minha = await adquirirTravaWorker(perdida)
  expect(await minha?.conferir()).toBe(true)
  await trava(0)
  expect(await minha?.conferir()).toBe(false)
  expect(perdida).toHaveBeenCalledOnce()
  await minha?.liberar()
  expect(existsSync(arquivo('fila.worker.lock'))).toBe(true)
})

test('what waits behind the lock of a killed server goes on by itself', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  await adicionar('de noite')
  await trava(10)
  garantirProcessadorRodando()
  await expect.poll(() => vi.getTimerCount()).toBe(1)
  expect(produzir).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(90_000)
  await expect.poll(situacoes).toEqual(['de noite: concluido'])
})
