import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { editarRoteiro, mudarProjeto, temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'
import { useTela } from '@/pagina/estado/tela'
import { alterarEpisodio, guardarEdicao } from './projeto'

const salvos: object[] = []
let responder = (corpo: { nome: string }) => Response.json({ projeto: { slug: 'luz', nome: corpo.nome } })
let guardado: (url: string) => unknown = () => ({ projetos: [] })

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async (url: string, { method, body }: RequestInit) => {
    if (method !== 'POST') return Response.json(await guardado(url))
    const corpo = JSON.parse(String(body))
    salvos.push(corpo)
    return responder(corpo)
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('a saved script keeps itself a moment after the last key, and its scenes stay as they are', async () => {
  mudarProjeto({ slugSalvo: 'luz', nomeProjeto: 'Luz ', roteiro: 'A', roteiroSalvo: 'A' })
  for (const texto of ['A l', 'A lu', 'A luz']) editarRoteiro(texto)
  await vi.advanceTimersByTimeAsync(1500)
  expect(salvos).toEqual([{ nome: 'Luz', roteiro: 'A luz', projetoAberto: 'luz' }])
  expect(temEdicaoPorSalvar(useProjeto.getState())).toBe(false)
  expect(useProjeto.getState().nomeProjeto).toBe('Luz ')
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
  await vi.waitFor(() => expect(temEdicaoPorSalvar(useProjeto.getState())).toBe(false))
})

test('of two changes to the episode at once both are stored; one that fails is taken back alone', async () => {
  const com = (numero: number) => (episodio: Episodio) => ({ ...episodio, titulo: `${episodio.titulo}${numero}` })
  mudarProjeto({ episodio: { titulo: 'E', cenas: [] } as unknown as Episodio })
  expect(await Promise.all([alterarEpisodio(com(1)), alterarEpisodio(com(2))])).toEqual([true, true])
  expect(salvos.at(-1)).toMatchObject({ episodio: { titulo: 'E12' }, projetoAberto: 'luz' })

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
