import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { aoFecharPagina } from '@/pagina/api/cliente'
import { editarRoteiro, mudarProjeto, temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'
import { useTela } from '@/pagina/estado/tela'
import { alterarEpisodio, garantirProjetoSalvo, guardarEdicao } from './projeto'

const salvos: object[] = []
let responder: () => Response | Promise<Response> = () => Response.json({ projeto: { slug: 'luz', nome: 'Luz' } })
let guardado: (url: string) => unknown = () => ({ projetos: [] })

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    if (method !== 'POST') return Response.json(await guardado(url))
    salvos.push(JSON.parse(String(body)))
    return responder()
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a saved script keeps itself a moment after the last key, and sends nothing else', async () => {
  mudarProjeto({ slugSalvo: 'luz', nomeProjeto: 'Luz ', nomeSalvo: 'Luz', roteiro: 'A', roteiroSalvo: 'A' })
  for (const texto of ['A l', 'A lu', 'A luz']) editarRoteiro(texto)
  await vi.advanceTimersByTimeAsync(1500)
  expect(salvos).toEqual([{ projetoAberto: 'luz', mudancas: [{ onde: ['roteiro'], de: 'A', para: 'A luz' }] }])
  expect(temEdicaoPorSalvar(useProjeto.getState())).toBe(false)
  expect(useProjeto.getState().nomeProjeto).toBe('Luz ')

  // Whoever is about to pay for this text has the server compare it.
  expect(await garantirProjetoSalvo()).toBe('luz')
  expect(salvos.at(-1)).toMatchObject({ mudancas: [{ onde: ['roteiro'], de: 'A luz', para: 'A luz' }] })
})

test('a closing page sends what was typed since, over the text whose answer it will not hear', async () => {
  mudarProjeto({ slugSalvo: 'luz', nomeProjeto: 'Luz', nomeSalvo: 'Luz', roteiro: 'A luz cai', roteiroSalvo: 'A luz' })
  const comServidor = responder
  let chegar = () => {}
  const lento = new Promise<void>((pronto) => {
    chegar = pronto
  })
  responder = () => lento.then(comServidor)
  const antes = guardarEdicao()
  await vi.advanceTimersByTimeAsync(0)
  editarRoteiro('A luz cai no mar.')
  aoFecharPagina(true)
  const depois = guardarEdicao()
  await vi.advanceTimersByTimeAsync(0)
  aoFecharPagina(false)
  expect(salvos.at(-1)).toMatchObject({ mudancas: [{ de: 'A luz cai', para: 'A luz cai no mar.' }] })
  chegar()
  await Promise.all([antes, depois])
  responder = comServidor
})

test('whoever leaves a script that can not be stored is told why, and one click tries again', async () => {
  const comDisco = responder
  responder = () => Response.json({ erro: 'Disco cheio.' }, { status: 500 })
  editarRoteiro('A luz volta.')
  expect(await guardarEdicao()).toBe(false)
  const { mensagemErro, acoes } = useTela.getState()
  expect(mensagemErro).toBe('Disco cheio.')
  expect(temEdicaoPorSalvar(useProjeto.getState())).toBe(true)

  responder = comDisco
  acoes.find(({ rotulo }) => rotulo === 'Tentar novamente')?.fazer()
  await expect.poll(() => temEdicaoPorSalvar(useProjeto.getState())).toBe(false)
})

test('of two changes to the episode at once both are stored; one that fails is taken back alone', async () => {
  const com = (numero: number) => (episodio: Episodio) => ({ ...episodio, titulo: `${episodio.titulo}${numero}` })
  mudarProjeto({ episodio: { titulo: 'E', cenas: [] } as unknown as Episodio })
  expect(await Promise.all([alterarEpisodio(com(1)), alterarEpisodio(com(2))])).toEqual([true, true])
  expect(salvos.slice(-2)).toMatchObject([
    { mudancas: [{ onde: ['episodio', 'feitoDe'] }, { onde: ['episodio', 'titulo'], de: 'E', para: 'E1' }] },
    { mudancas: [{ onde: ['episodio', 'feitoDe'] }, { onde: ['episodio', 'titulo'], de: 'E1', para: 'E12' }] },
  ])

  responder = () => Response.json({}, { status: 500 })
  expect(await alterarEpisodio(com(3))).toBe(false)
  expect(useProjeto.getState().episodio?.titulo).toBe('E12')
})

test('new scenes of another window show before the user reads of them; a click until then changes none of them', async () => {
  const cenasDe = (feitoDe: string) => ({ titulo: feitoDe, feitoDe, cenas: [] }) as unknown as Episodio
  mudarProjeto({ episodio: cenasDe('old') })
  responder = () => Response.json({ erro: 'As cenas mudaram.' }, { status: 409 })
  let chegar = () => {}
  const novas = new Promise<void>((pronto) => {
    chegar = pronto
  })
  guardado = async (url) => {
    await novas
    return url.endsWith('qv-state') ? {} : { projeto: { nome: 'Luz', episodio: cenasDe('new') }, tarefas: [] }
  }
  useTela.setState({ mensagemErro: null })
  const aprovar = () => alterarEpisodio((episodio) => ({ ...episodio, aprovadoParaImagens: true }))
  const cliques = [aprovar(), aprovar()]
  await vi.advanceTimersByTimeAsync(1000)
  expect(useTela.getState().mensagemErro).toBeNull()
  chegar()
  expect(await Promise.all(cliques)).toEqual([false, false])
  expect(useTela.getState()).toMatchObject({ mensagemErro: 'As cenas mudaram.', acoes: [] })
  expect(useProjeto.getState().episodio).toEqual(cenasDe('new'))
})

test('a text that another window has changed too waits for its user to choose', async () => {
  mudarProjeto({ slugSalvo: 'luz', nomeSalvo: 'Luz', roteiro: 'A luz daqui.', roteiroSalvo: 'A luz.' })
  responder = () => Response.json({ erro: 'O roteiro mudou.' }, { status: 409 })
  guardado = async (url) =>
    url.endsWith('qv-state') ? {} : { projeto: { nome: 'Luz', roteiro: 'A luz de lá.', episodio: null }, tarefas: [] }
  expect(await guardarEdicao()).toBe(false)
  expect(useProjeto.getState().roteiro).toBe('A luz daqui.')

  const { acoes } = useTela.getState()
  responder = () => Response.json({ projeto: { slug: 'luz', nome: 'Luz' } })
  acoes[0]?.fazer()
  await expect.poll(() => temEdicaoPorSalvar(useProjeto.getState())).toBe(false)
  expect(salvos.at(-1)).toMatchObject({ mudancas: [{ de: 'A luz de lá.', para: 'A luz daqui.' }] })
  acoes[1]?.fazer()
  expect(useProjeto.getState()).toMatchObject({ roteiro: 'A luz de lá.', roteiroSalvo: 'A luz de lá.' })
})
