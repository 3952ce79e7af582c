import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mudarProjeto } from '@/pagina/estado/projeto'
import { comecarTarefa, principal, terminarTarefa, useTarefas } from '@/pagina/estado/tarefas'
import { repararSincroniaSemantica } from './diagnostico'

const resumo = (pendentes: number) => ({
  ...{ total: 1, concluidas: 1 - pendentes, pendentes, completo: !pendentes },
  cenas: [{ numeroCena: 1, total: 1, concluidas: 1 - pendentes, pendentes, erro: null }],
})

const pedidos: string[] = []
let pendentes = 1
let falha = false

beforeEach(() => {
  pedidos.length = 0
  pendentes = 1
  vi.stubGlobal('fetch', async (url: string, { method = 'GET' }: RequestInit = {}) => {
    if (method === 'POST') pedidos.push(url.split('/').at(-1) ?? '')
    if (url.endsWith('/agnes-producao')) return Response.json({ estado: { modoAnimacao: 'ffmpeg' } })
    if (url.endsWith('/projetos/farol')) return Response.json({ projeto: { nome: 'Farol', roteiro: '' }, tarefas: [] })
    if (!url.endsWith('/animacoes-locais')) return Response.json({})
    if (method === 'POST' && falha) return Response.json({ erro: 'O disco está cheio.' }, { status: 500 })
    if (method === 'POST') pendentes = 0
    return Response.json({ ok: true, resumo: resumo(pendentes), ...resumo(pendentes) })
  })
  mudarProjeto({ slugSalvo: 'farol' })
})
afterEach(() => vi.unstubAllGlobals())

test.each([
  // Before any clip is made it is made sure that the times are those of the sound.
  [false, ['repair-semantic-sync', 'repair-semantic-sync', 'animacoes-locais', 'rebuild-timeline']],
  [true, ['repair-semantic-sync', 'repair-semantic-sync', 'animacoes-locais']],
])('a repaired film waits for clips of the new lengths (they fail: %s)', async (clipesFalham, esperados) => {
  falha = clipesFalham
  await repararSincroniaSemantica()
  expect(pedidos).toEqual(esperados)
})

test('of several works the page speaks of the film', () => {
  const tarefas = (['video-final', 'teste'] as const).map((tipo) => ({
    dono: 'farol',
    tipo,
    mensagem: '',
    percentual: null,
  }))
  tarefas.forEach(comecarTarefa)
  expect(principal(useTarefas.getState())?.tipo).toBe('video-final')
  tarefas.forEach(terminarTarefa)
})
