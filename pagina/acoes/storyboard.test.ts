import { afterEach, expect, test, vi } from 'vitest'
import type { Episodio } from '@/comum/episodio'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { digitarPrompt, useRevisaoStoryboard } from '@/pagina/estado/revisao-storyboard'
import { iniciarGeracaoImagens } from './imagens/iniciar-imagens'
import { regenerarPromptTomada, salvarPrompt } from './storyboard'

const abrir = (slugSalvo: string) => {
  trocarDeProjeto()
  const tomadas = [{ prompt: `A quiet ${slugSalvo}`, descricao: '' }]
  const cenas = [{ numero: 1, narracao: '', inicioSeg: 0, fimSeg: 3, tomadas }]
  mudarProjeto({
    slugSalvo,
    nomeProjeto: slugSalvo,
    episodio: { titulo: slugSalvo, cenas, audioFirstPipeline: true } as unknown as Episodio,
  })
}
const prompt = () => useProjeto.getState().episodio?.cenas[0]?.tomadas[0]?.prompt

/** The server stores everything at once; `antes` is told each address that it is asked for. */
const servir = (antes: (endereco: string) => void) =>
  vi.stubGlobal('fetch', async (endereco: string) => {
    antes(endereco)
    return Response.json({ projeto: { slug: 'harbour', nome: '' }, projetos: [], prompt: 'Boats at dawn' })
  })

afterEach(() => vi.unstubAllGlobals())

test('a prompt that comes late never lands in another project', async () => {
  servir((endereco) => {
    if (endereco.endsWith('regenerar-prompt')) abrir('desert')
  })
  abrir('harbour')
  await regenerarPromptTomada('1-0', 1)
  expect(prompt()).toBe('A quiet desert')
})

test('what is typed while a prompt is being saved stays', async () => {
  servir(() => digitarPrompt('1-0', 'Boats in fog'))
  abrir('harbour')
  digitarPrompt('1-0', 'Boats')
  await salvarPrompt('1-0')
  expect(prompt()).toBe('Boats')
  expect(useRevisaoStoryboard.getState().textos['1-0']).toBe('Boats in fog')
})

test('another project opened while pictures are priced keeps its scenes unapproved', async () => {
  const motor = { plano: { config: { modo: 'agnes', confirmadoEm: 'hoje' }, itens: [] }, falhas: [] }
  const credenciais = { agnesConfigurada: true }
  vi.stubGlobal('fetch', async (endereco: string) => {
    if (endereco.endsWith('agnes-imagens')) abrir('desert')
    return Response.json({
      projeto: { slug: 'harbour', nome: 'harbour' },
      projetos: [],
      itens: [],
      ...motor,
      credenciais,
    })
  })
  abrir('harbour')
  await iniciarGeracaoImagens()
  expect(useProjeto.getState().episodio).toMatchObject({ titulo: 'desert' })
  expect(useProjeto.getState().episodio).not.toHaveProperty('aprovadoParaImagens')
})
