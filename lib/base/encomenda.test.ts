import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { comCobranca, encomendar, lerEncomendas, terminarEncomendas } from './encomenda'

const pasta = await mkdtemp(path.join(tmpdir(), 'encomendas-'))
const arquivo = path.join(pasta, 'encomendas.json')
afterAll(() => rm(pasta, { recursive: true }))

let numero = 0
/** A work of its own with a service that hosts its results, and its stored order. */
function novoTrabalho() {
  const nome = `t${++numero}`
  const pedir = vi.fn(async (aoSaber: (lugar: string) => Promise<void>) => {
    await aoSaber('lugar')
    return 'pedida'
  })
  const buscar = vi.fn(async (_: string) => 'buscada')
  const guardar = vi.fn(async (_: string) => {})
  const tentar = (avisado?: boolean) =>
    encomendar(arquivo, nome, { oQue: 'imagem', chave: '1-0', avisado, pedir, buscar, guardar })
  const guardada = async () => (await lerEncomendas(arquivo))[nome]
  return { nome, pedir, buscar, guardar, tentar, guardada }
}

const cortada = async () => {
  throw comCobranca(new Error('Cortada'), 'incerta')
}

test('a stored result leaves nothing behind, and neither does a refusal', async () => {
  const { tentar, guardada, pedir } = novoTrabalho()
  pedir.mockRejectedValueOnce(new Error('Recusada'))
  await expect(tentar()).rejects.toThrow(/^Recusada$/)
  expect(await guardada()).toBeUndefined()
  await tentar()
  expect(await guardada()).toBeUndefined()
})

test('an order that was cut off stays in doubt with its reason, and the next try is a new order', async () => {
  const { tentar, guardada, pedir } = novoTrabalho()
  pedir.mockImplementationOnce(cortada)
  await expect(tentar()).rejects.toThrow('pode ter sido cobrada')
  expect(await guardada()).toMatchObject({ chave: '1-0', falha: expect.stringMatching(/^Cortada\. A imagem pode/) })
  await tentar()
  expect(pedir).toHaveBeenCalledTimes(2)
})

test('after a killed server the next try only tells, unless the user has agreed already', async () => {
  for (const avisado of [false, true]) {
    const { nome, tentar, pedir } = novoTrabalho()
    await writeFile(arquivo, JSON.stringify({ [nome]: { feitaEm: '2026-01-01' } }))
    if (!avisado) await expect(tentar()).rejects.toThrow('foi interrompido')
    expect(pedir).not.toHaveBeenCalled()
    await tentar(avisado)
    expect(pedir).toHaveBeenCalledOnce()
  }
})

test('what the service keeps is fetched, through full disks and bad copies, until three of them were no good', async () => {
  const { tentar, guardada, pedir, buscar, guardar } = novoTrabalho()
  const ruim = async () => {
    throw comCobranca(new Error('Não é imagem'), 'perdida')
  }
  guardar.mockRejectedValueOnce(new Error('Disco cheio'))
  await expect(tentar()).rejects.toThrow('já está paga')
  expect(await guardada()).toMatchObject({ lugar: 'lugar', falha: expect.any(String) })
  buscar.mockRejectedValueOnce(new Error('401'))
  await expect(tentar()).rejects.toThrow('já está paga')
  for (const _ of Array(3)) guardar.mockImplementationOnce(ruim)
  await expect(tentar()).rejects.toThrow('foi cobrada, mas se perdeu')
  expect(await guardada()).not.toHaveProperty('lugar')
  expect(pedir).toHaveBeenCalledOnce()
  await tentar()
  expect(pedir).toHaveBeenCalledTimes(2)
})

test('a result that no service keeps waits in memory; after a restart its loss is told before a new order', async () => {
  const { tentar, guardada, pedir, guardar } = novoTrabalho()
  pedir.mockImplementation(async () => 'só aqui')
  guardar.mockRejectedValueOnce(new Error('Disco cheio'))
  await expect(tentar()).rejects.toThrow('já está paga')
  expect(await guardada()).not.toHaveProperty('falha')
  await tentar()
  expect([pedir.mock.calls.length, guardar.mock.lastCall]).toEqual([1, ['só aqui']])
})

test('before the program ends, what is ordered still arrives, and nothing more is ordered', async () => {
  const [paga, tardia] = [novoTrabalho(), novoTrabalho()]
  let responder = (_: string) => {}
  paga.pedir.mockReturnValueOnce(new Promise((resolver) => (responder = resolver)))
  paga.tentar()
  await expect.poll(() => paga.pedir).toHaveBeenCalled()
  const fim = terminarEncomendas()
  tardia.tentar()
  responder('pedida')
  await fim
  expect(paga.guardar).toHaveBeenCalledWith('pedida')
  expect(await lerEncomendas(arquivo)).not.toHaveProperty(paga.nome)
  expect(tardia.pedir).not.toHaveBeenCalled()
  expect(await tardia.guardada()).toBeUndefined()
})
