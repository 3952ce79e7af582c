import { tmpdir } from 'node:os'
import path from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import type { CenaBRV, TomBRV } from '@/comum/bravelo'
import { type Chamar, chamarUmaVez } from '../../respostas-guardadas'
import { gerarElementosConcretosPorCena } from './elementos'

const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))
for (const nivel of ['log', 'warn', 'error'] as const) vi.spyOn(console, nivel).mockImplementation(() => {})

type Papeis = NonNullable<CenaBRV['humorRole']>[]

const acaoDa = (numero: number) => `carrying crate number ${numero} up the stairs`
const entrada = (numero: number, campos: object = {}) => ({ numero, action: acaoDa(numero), props: [], ...campos })
const numerosEm = (prompt: string) => Array.from(prompt.matchAll(/^(\d+)\. "/gm), ([, numero]) => Number(numero))

const dirigir = (quantas: number, papeis?: Papeis, tom?: TomBRV, chamar?: Chamar) => {
  const cenas = Array.from({ length: quantas }, (_, i) => ({
    ...{ texto: `Frase ${i + 1}.`, papelHumor: papeis?.[i] ?? 'none', keyMoment: false },
    lugares: [i < 13 ? 'a brick oven' : 'a wide counter'],
  }))
  return gerarElementosConcretosPorCena(cenas, { papel: 'padeiro', tom, chamar })
}

beforeEach(() => {
  geminiJSON.mockReset()
  geminiJSON.mockImplementation(async (prompt: string) => ({ cenas: numerosEm(prompt).map((n) => entrada(n)) }))
})

test('scenes go in tens, each batch told what was seen before it; a failed one leaves the others alone', async () => {
  geminiJSON.mockResolvedValueOnce({
    cenas: [...Array.from({ length: 10 }, (_, i) => entrada(i + 1)), entrada(11, { action: 'x' })],
  })
  geminiJSON.mockRejectedValueOnce(new Error('Gemini respondeu 500'))
  const direcoes = await dirigir(25)
  const pedidos = geminiJSON.mock.calls.map(([prompt]) => prompt as string)
  expect(pedidos.map((prompt) => [numerosEm(prompt)[0], numerosEm(prompt).length])).toEqual([
    [1, 10],
    [11, 10],
    [21, 5],
  ])
  expect(pedidos[0]).toContain('primeiro lote')
  expect(pedidos[1]).toContain(acaoDa(4))
  expect(pedidos[1]).toContain('- Cenas 11 a 13: a brick oven\n- Cenas 14 a 20: a wide counter\n')
  expect(direcoes.map(({ elementosConcretos: [acao] }) => acao)).toEqual(
    Array.from({ length: 25 }, (_, i) => (i >= 10 && i < 20 ? undefined : acaoDa(i + 1))),
  )
  expect(new Set(direcoes.map(({ wardrobeContext }) => wardrobeContext))).toEqual(new Set(['work']))
})

test('a batch whose answer directs no scene is asked for again the next time, any other is not', async () => {
  const chamar = chamarUmaVez(path.join(tmpdir(), 'respostas.json'), { respostas: {} })
  geminiJSON.mockResolvedValueOnce({ cenas: [] })
  const acoes = async () =>
    (await dirigir(12, undefined, undefined, chamar)).filter(({ elementosConcretos }) => elementosConcretos.length)
      .length
  expect([await acoes(), await acoes(), await acoes()]).toEqual([2, 12, 12])
  expect(geminiJSON).toHaveBeenCalledTimes(3)
})

test('faces come from closed lists, and only marked scenes have one', async () => {
  const papeis: Papeis = ['emocional', 'emocional', 'punchline', 'punchline', 'setup', 'none']
  const categorias = ['tearful', 'deadpan', 'deadpan', 'tearful', 'toString', 'deadpan']
  geminiJSON.mockResolvedValue({
    cenas: categorias.map((expression_category, i) =>
      entrada(i + 1, {
        expression_category,
        visual_gag: 'a cat on a crate',
        wardrobe_context: i ? 'Casual' : 'casual',
      }),
    ),
  })
  const direcoes = await dirigir(6, papeis)
  expect(direcoes.map(({ expressao }) => expressao)).toEqual([
    'tearful eyes',
    'soft melancholic expression',
    'deadpan tired expression, half-closed eyes',
    undefined,
    undefined,
    undefined,
  ])
  expect(direcoes.map(({ visualGag }) => Boolean(visualGag))).toEqual([false, false, true, true, true, false])
  expect(direcoes.map(({ wardrobeContext }) => wardrobeContext)).toEqual([
    'casual',
    'work',
    'work',
    'work',
    'work',
    'work',
  ])
})

test.each<[TomBRV, number]>([
  ['mais_dramatico', 2],
  ['mais_humor', 4],
])('an episode in the tone %s has %i background gags; a callback plays on the first', async (tom, maximo) => {
  const papeis: Papeis = Array.from({ length: 12 }, (_, i) => (i === 0 || i > 9 ? 'callback' : 'setup'))
  geminiJSON.mockImplementation(async (prompt: string) => ({
    cenas: numerosEm(prompt).map((n) => entrada(n, { visual_gag: n === 2 ? 'a shop sign' : `a tower of ${n} boxes` })),
  }))
  const gags = (await dirigir(12, papeis, tom)).flatMap(({ visualGag }) => visualGag ?? [])
  expect(gags).toEqual(['1', '3', '4', '5'].slice(0, maximo).map((n) => `a tower of ${n} boxes`))
  expect(geminiJSON.mock.lastCall?.[0]).toContain('"a tower of 3 boxes"')
})
