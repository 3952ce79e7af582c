import { readdir, readFile } from 'node:fs/promises'
import path from 'node:path'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { pastaDoEpisodio } from '@/lib/storage/pasta-episodio'
import { iniciarSimulador } from '@/simulador/iniciar'
import { escreverRoteiroAvaliado } from './escrever-roteiro'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
vi.stubEnv('LUMORA_URL_GEMINI', env.LUMORA_URL_GEMINI)
vi.stubEnv('GEMINI_API_KEY', env.GEMINI_API_KEY)
for (const nivel of ['log', 'warn'] as const) vi.spyOn(console, nivel).mockImplementation(() => {})
beforeEach(limpar)
afterAll(parar)

/** The calls of a script, by what only their prompts say. */
const CHAMADAS = {
  pesquisa: 'pesquisador contratado',
  roteiro: 'roteirista-chefe',
  avaliacao: 'nota_hook',
  gancho: 'saiu fraco',
  simples: 'Você é o roteirista do canal',
}
const feitas = () =>
  pedidos().map(({ conteudo }) => Object.entries(CHAMADAS).find(([, marca]) => conteudo.includes(marca))?.[0])

const notas = (nota_hook: unknown, nota_humor: unknown, nota_carisma: unknown) =>
  falhar({ contendo: CHAMADAS.avaliacao, tipo: 'resposta', resposta: { nota_hook, nota_humor, nota_carisma } })

const escrever = (titulo: string, tom = 'equilibrado', genero = 'random') =>
  escreverRoteiroAvaliado(titulo, { titulo, minutos: 1, tom, genero })

const ler = async (slug: string, nome: string) =>
  JSON.parse(await readFile(path.join(pastaDoEpisodio(slug), nome), 'utf8'))

test.each([
  ['on-the-line', [[7, '6', 6]], ['pesquisa', 'roteiro', 'avaliacao']],
  [
    'weak-opening',
    [
      [6.5, 9, 9],
      [1, 9, 9],
    ],
    ['pesquisa', 'roteiro', 'avaliacao', 'gancho', 'avaliacao'],
  ],
  [
    'no-humour',
    [
      [9, 'nenhum', 9],
      [3, 1, 1],
    ],
    ['pesquisa', 'roteiro', 'avaliacao', 'roteiro', 'avaliacao'],
  ],
  [
    'all-weak',
    [
      [2, 9, 9],
      [9, 9, 5],
      [3, 3, 3],
    ],
    ['pesquisa', 'roteiro', 'avaliacao', 'gancho', 'avaliacao', 'roteiro', 'avaliacao'],
  ],
])('a script is mended where it is weak, each way once: %s', async (slug, avaliacoes, chamadas) => {
  for (const [hook, humor, carisma] of avaliacoes) notas(hook, humor, carisma)
  const { avaliacao } = await escrever(slug)
  expect(feitas()).toEqual(chamadas)
  expect(avaliacao?.notaHook).toBe(avaliacoes.at(-1)?.[0])
  expect(await ler(slug, 'qc_roteiro.json')).toMatchObject({ tom: 'equilibrado', ...avaliacao })
  expect((await ler(slug, 'custo.json')).eventos).toHaveLength(chamadas.length)
})

test('a review that fails mends nothing', async () => {
  falhar({ contendo: CHAMADAS.avaliacao, tipo: 'status', status: 400 })
  const { avaliacao } = await escrever('no-review')
  expect(avaliacao).toMatchObject({ notaHook: 7, notaHumor: 6, temCallback: true, fatosUsados: 4 })
  expect((await ler('no-review', 'custo.json')).eventos).toHaveLength(2)
})

test('after a failure the same script goes on where it was, and another one begins anew', async () => {
  const falha = { contendo: CHAMADAS.gancho, tipo: 'status', status: 400 } as const
  notas(1, 9, 9)
  falhar(falha)
  await expect(escrever('cut', 'equilibrado', 'female')).rejects.toThrow('400')
  limpar()
  const { roteiro } = await escrever('cut')
  expect(feitas()).toEqual(['gancho', 'avaliacao'])
  expect(roteiro.genero).toBe('female') // whoever began it
  expect(await readdir(pastaDoEpisodio('cut'))).not.toContain('roteiro-em-andamento.json')

  limpar()
  notas(1, 9, 9)
  falhar(falha)
  await expect(escrever('cut', 'equilibrado', 'female')).rejects.toThrow('400')
  limpar()
  await escrever('cut', 'equilibrado', 'male')
  expect(feitas()).toEqual(['pesquisa', 'roteiro', 'avaliacao'])
})

test('a plain script is written in one call; an unknown tone in none', async () => {
  const { roteiro, pesquisa, avaliacao } = await escrever('plain', 'neutro')
  expect([feitas(), pesquisa, avaliacao]).toEqual([['simples'], undefined, undefined])
  expect(await ler('plain', 'script.json')).toEqual(roteiro)
  limpar()
  await expect(escrever('plain', 'engraçado')).rejects.toThrow('engraçado')
  expect(feitas()).toEqual([])
})
