import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ResumoEdicao } from '@/comum/edicao'
import type { Episodio } from '@/comum/episodio'
import { mudarProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { useTela } from '@/pagina/estado/tela'
import { consultas } from './consultas'
import { ajustesProntos, consultaResumoEdicao, mudarConfigEdicao, salvarAdiadas } from './edicao'
import { antesDoVideo, tentarNovamente, useSalvamento } from './salvar-config'

/** What the server has stored of each section, and what it was sent. */
let secoes: Record<string, object>
let recebidos: Record<string, unknown>[]
/** So many of the next changes fail. */
let recusas = 0

const json = (dados: object, status = 200) => Response.json(dados, { status })

beforeEach(async () => {
  secoes = {
    abertura: { ativada: true, titulo: 'A fossa', duracaoSeg: 4, holdTituloMs: 300 },
    assinatura: { ativada: true, arquivo: '/canal/logo.png' },
    sfx: { ativado: true, volume: 100, escolhaManual: { teclado: 'a.ogg' } },
  }
  recebidos = []
  recusas = 0
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    const secao = url.split('/')[2] as string
    if (url.includes('/resumo')) return json({ secoes })
    if (!(secao in secoes)) return json({})
    if (recusas-- > 0) return json({ erro: 'Disco cheio.' }, 500)
    const { mudanca } = JSON.parse(body as string)
    recebidos.push(mudanca)
    secoes = { ...secoes, [secao]: { ...secoes[secao], ...mudanca } }
    return json({ ok: true, config: secoes[secao] })
  })
  trocarDeProjeto()
  mudarProjeto({ slugSalvo: 'fossa', nomeProjeto: 'A fossa' })
  consultas.clear()
  await consultas.fetchQuery(consultaResumoEdicao('fossa'))
})
afterEach(() => vi.unstubAllGlobals())

const guardado = () => (consultas.getQueryData(consultaResumoEdicao('fossa').queryKey) as ResumoEdicao).secoes

test('quick changes all arrive, each alone; what changes nothing is not sent', async () => {
  mudarConfigEdicao('fossa', 'sfx', { volume: 40 })
  mudarConfigEdicao('fossa', 'sfx', { ativado: false })
  mudarConfigEdicao('fossa', 'abertura', { duracaoSeg: 5 })
  mudarConfigEdicao('fossa', 'assinatura', { ativada: false }, { adiar: true })
  await mudarConfigEdicao('fossa', 'abertura', { duracaoSeg: 5 }) // nothing new
  expect(await ajustesProntos()).toBe(true)
  expect(recebidos).toEqual([{ volume: 40 }, { ativado: false }, { duracaoSeg: 5 }, { ativada: false }])
  expect(useSalvamento.getState().estado).toEqual({ tipo: 'ok', mensagem: 'Salvo' })
})

test('a title that the film takes anyway is not stored: a renamed project can have its new name', async () => {
  mudarProjeto({ nomeProjeto: 'O abismo', episodio: { titulo: 'A fossa' } as Episodio })
  await mudarConfigEdicao('fossa', 'abertura', { titulo: 'O abismo' })
  await mudarConfigEdicao('fossa', 'abertura', { titulo: ' A fossa ' })
  expect(recebidos).toEqual([{ titulo: 'O abismo' }, { titulo: '' }])
})

test('switches that end as they began send nothing', async () => {
  for (const ativado of [false, true]) mudarConfigEdicao('fossa', 'sfx', { ativado }, { adiar: true })
  expect(await ajustesProntos()).toBe(true)
  expect(recebidos).toEqual([])
})

test('a change that failed is taken back, keeps the film waiting once, and can be sent again', async () => {
  recusas = 1
  expect(await mudarConfigEdicao('fossa', 'sfx', { volume: 40 })).toBe(false)
  expect(guardado().sfx.volume).toBe(100)
  expect(useSalvamento.getState().estado).toEqual({ tipo: 'erro', mensagem: 'Disco cheio.' })
  expect(await ajustesProntos()).toBe(false)
  useTela.getState().acoes[0]?.fazer()
  expect(await ajustesProntos()).toBe(true)
  expect(guardado().sfx.volume).toBe(40)
})

test('a failure is not hidden by the change after it, and all that failed is sent again', async () => {
  recusas = 2
  mudarConfigEdicao('fossa', 'sfx', { volume: 40 })
  mudarConfigEdicao('fossa', 'abertura', { duracaoSeg: 5 })
  expect(await mudarConfigEdicao('fossa', 'sfx', { ativado: false })).toBe(true)
  expect(useSalvamento.getState().estado?.tipo).toBe('erro')
  tentarNovamente()
  expect(await ajustesProntos()).toBe(true)
  expect(guardado()).toMatchObject({ sfx: { volume: 40, ativado: false }, abertura: { duracaoSeg: 5 } })
})

test('what is changed while a video waits for the changes before it is in that video too', async () => {
  mudarConfigEdicao('fossa', 'sfx', { volume: 40 })
  const pronto = ajustesProntos()
  mudarConfigEdicao('fossa', 'sfx', { ativado: false }, { adiar: true })
  antesDoVideo(
    new Promise((passar) => setTimeout(passar, 20)).then(() => mudarConfigEdicao('fossa', 'sfx', { volume: 9 })),
  )
  expect(await pronto).toBe(true)
  expect(secoes.sfx).toMatchObject({ volume: 9, ativado: false })
})

test('a change never brings back what another window has set since', async () => {
  secoes = { ...secoes, sfx: { ativado: true, volume: 70 } }
  await mudarConfigEdicao('fossa', 'sfx', { ativado: false })
  expect(secoes.sfx).toEqual({ ativado: false, volume: 70 })
})

test.each([
  ['at once', false],
  ['when its step is left', true],
])('a change saved %s that fails after another project was opened is none of that project', async (_, adiar) => {
  recusas = 1
  mudarConfigEdicao('fossa', 'sfx', { volume: 40 }, { adiar })
  trocarDeProjeto()
  salvarAdiadas()
  await expect.poll(() => useTela.getState().mensagemErro).toContain('projeto anterior')
  expect(useSalvamento.getState().estado).toBeNull()
  expect(await ajustesProntos()).toBe(true)
  useTela.setState({ mensagemErro: null })
})
