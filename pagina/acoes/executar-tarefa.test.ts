import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mudarProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { estaGerando, tarefaDoTipo, useTarefas } from '@/pagina/estado/tarefas'
import { mostrarErro, useTela } from '@/pagina/estado/tela'
import { executarTarefa } from './executar-tarefa'

const pedidos: string[] = []
let progresso: () => Response = () => new Response(null, { status: 404 })

beforeEach(() => {
  vi.useFakeTimers()
  pedidos.length = 0
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    pedidos.push(`${method} ${url.replace(/job-.*/, 'job')}`)
    return progresso()
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const nunca = (sinal: AbortSignal) =>
  new Promise<never>((_, recusar) => sinal.addEventListener('abort', () => recusar(sinal.reason)))

test('a cancelled task is silent, and the server hears of it', async () => {
  const tarefa = executarTarefa({ tipo: 'roteiro', comJob: true }, ({ sinal }) => nunca(sinal))
  expect(estaGerando(useTarefas.getState())).toBe(true)
  tarefaDoTipo('roteiro')?.cancelar?.()
  expect(await tarefa).toBeUndefined()
  expect(pedidos).toEqual(['DELETE /api/progresso/job'])
  expect(useTela.getState().mensagemErro).toBeNull()
  expect(useTarefas.getState()).toEqual({ emAndamento: [], ocupadoDesde: null })
})

test('a second click does nothing, and a failure is told', async () => {
  const segundo = vi.fn()
  const primeiro = executarTarefa({ tipo: 'cenas' }, async () => {
    await executarTarefa({ tipo: 'cenas' }, segundo)
    throw new Error('Sem cenas.')
  })
  await primeiro
  expect(segundo).not.toHaveBeenCalled()
  expect(useTela.getState().mensagemErro).toBe('Sem cenas.')
})

test('what ends or fails after another project was opened no longer changes the page', async () => {
  const mudar = vi.fn()
  await executarTarefa({ tipo: 'cenas', aoFalhar: (_, aplicar) => aplicar(mudar) }, async ({ aplicar }) => {
    trocarDeProjeto()
    aplicar(mudar)
    throw new Error('Sem cenas.')
  })
  expect(mudar).not.toHaveBeenCalled()
})

test('another project shows nothing of it, and its own does again', async () => {
  const mudar = vi.fn()
  const abrir = (slugSalvo: string) => {
    trocarDeProjeto()
    mudarProjeto({ slugSalvo })
  }
  abrir('abismo')
  let acabar = () => {}
  const tarefa = executarTarefa({ tipo: 'narracao' }, async ({ aplicar }) => {
    await new Promise<void>((fim) => (acabar = fim))
    aplicar(mudar)
  })
  abrir('deserto')
  expect(estaGerando(useTarefas.getState())).toBe(false)
  abrir('abismo')
  expect(tarefaDoTipo('narracao')).toBeDefined()
  acabar()
  await tarefa
  expect(mudar).toHaveBeenCalledOnce()
  expect(useTarefas.getState().emAndamento).toEqual([])
})

test('work may belong to something else: no button of the open project waits for it, and it speaks elsewhere', async () => {
  mostrarErro('Do projeto')
  const mudar = vi.fn()
  const dono = { id: 'bravelo/padeiro', naPagina: () => true, limparMensagens: vi.fn(), mostrarErro: vi.fn() }
  const trabalho = executarTarefa({ tipo: 'narracao', dono }, async ({ sinal, aplicar }) => {
    trocarDeProjeto()
    aplicar(mudar)
    await nunca(sinal)
  })
  const segundo = vi.fn()
  await executarTarefa({ tipo: 'narracao', dono }, segundo)
  await executarTarefa({ tipo: 'narracao' }, segundo)
  expect(segundo).toHaveBeenCalledOnce()
  expect(estaGerando(useTarefas.getState())).toBe(false)
  expect(mudar).toHaveBeenCalledOnce()

  tarefaDoTipo('narracao', dono.id)?.cancelar?.()
  await trabalho
  await executarTarefa({ tipo: 'narracao', dono }, () => Promise.reject(new Error('Sem voz.')))
  expect(dono.mostrarErro.mock.calls[0]?.[0]).toEqual(new Error('Sem voz.'))
  expect(useTela.getState().mensagemErro).toBeNull()
})

test('work for a project that is not open leaves the open one as it is', async () => {
  const mudar = vi.fn()
  mudarProjeto({ slugSalvo: 'abismo' })
  await executarTarefa({ tipo: 'video-final', slug: 'deserto' }, async ({ aplicar }) => aplicar(mudar))
  expect(mudar).not.toHaveBeenCalled()
})

test('the progress only moves on, and fifteen lost answers in a row end the polling', async () => {
  const percentuais = [50, 40]
  progresso = () => Response.json({ status: 'processando', percentual: percentuais.shift(), mensagem: 'Quase' })
  let acabar = () => {}
  const tarefa = executarTarefa({ tipo: 'roteiro', comJob: true }, () => new Promise<void>((fim) => (acabar = fim)))
  await vi.advanceTimersByTimeAsync(4000)
  expect(tarefaDoTipo('roteiro')).toMatchObject({ percentual: 50, mensagem: 'Quase' })
  progresso = () => new Response(null, { status: 404 })
  await vi.advanceTimersByTimeAsync(120_000)
  expect(pedidos).toHaveLength(2 + 15)
  acabar()
  await tarefa
})
