/*
 * Checks the limits of the prompt classifier, and how a batch restoration behaves when the model
 * fails. Gemini is replaced by a mock, so the number and content of the requests can be counted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { classificarPromptTomada } from './prompt-classifier'
import { regenerarLotePrompts } from './restore-batch'

/**
 * Created with `vi.hoisted` because `vi.mock` is moved above the imports and its factory needs the
 * function by then.
 */
const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))
// Waiting ends at once, while the rest of the module stays real.
vi.mock(import('@/lib/base/com-limite'), async (original) => ({ ...(await original()), esperar: async () => {} }))
vi.spyOn(console, 'warn').mockImplementation(() => {})
// Clears both the recorded calls and the behaviour set by the previous test.
beforeEach(() => {
  geminiJSON.mockReset()
})

const words = (n: number, rest = '') =>
  `${'frozen ridge under pale light '.repeat(20).split(' ').slice(0, n).join(' ')}${rest}`
const FALADO = 'A água desce pela fenda e desaparece no escuro'

// Pairs of rows sit on either side of a limit: 4 Portuguese words in 50 are too many and 3 are
// not; 34 words are too few and 35 suffice.
test.each([
  ['  ', 'prompt_vazio'],
  ['a AGUA desce pela fenda, e desaparece no escuro!', 'igual_narracao'],
  [`${FALADO} profundo`, 'similar_narracao'],
  [`${words(46)} que uma para com`, 'em_portugues'],
  [`${words(47)} que uma para`, 'valido'],
  [words(34), 'muito_curto'],
  [words(35), 'valido'],
  [`A scene showing ${words(40)}`, 'generico_demais'],
  [`A scene showings ${words(40)}`, 'valido'],
])('%s: %s', (prompt, motivo) => {
  expect(classificarPromptTomada(prompt, FALADO).motivo).toBe(motivo)
})

const cenas = [1, 2, 3, 4, 5].map((numero) => ({ numero, narracao: `"Trecho" ${numero}` }))
const restaurar = () => regenerarLotePrompts(cenas, { indice: 0, total: 1, prefixo: '' })

test('a model that fails for five scenes is asked for two at a time', async () => {
  const pedidas: number[][] = []
  geminiJSON.mockImplementation(async (pedido: string) => {
    // Reads back which scenes a request carries; one digit is enough for numbers 1 to 5.
    const numeros = [...pedido.matchAll(/\{"numero":(\d)/g)].map(([, numero]) => Number(numero))
    pedidas.push(numeros)
    if (numeros.length > 2) throw new Error('Gemini respondeu 503')
    return { cenas: numeros.map((numero) => ({ numero, imagem_a: `a${numero}`, imagem_b: 'b', imagem_c: 'c' })) }
  })
  const prontas = await restaurar()
  // All five are tried three times before the batch is split into 2, 2 and 1.
  expect(pedidas).toEqual([[1, 2, 3, 4, 5], [1, 2, 3, 4, 5], [1, 2, 3, 4, 5], [1, 2], [3, 4], [5]])
  expect(cenas.map(({ numero }) => prontas.get(numero)?.prompts[0])).toEqual(['a1', 'a2', 'a3', 'a4', 'a5'])
})

test('one that never answers leaves general prompts, and a refusal ends the restoration', async () => {
  geminiJSON.mockRejectedValue(new Error('timeout'))
  const prompts = [...(await restaurar()).values()].map((cena) => cena.prompts)
  expect(geminiJSON).toHaveBeenCalledTimes(9)
  // Five scenes with three prompts each, and even these general prompts must pass the classifier.
  expect(prompts.flat().map((prompt) => classificarPromptTomada(prompt).motivo)).toEqual(Array(15).fill('valido'))
  geminiJSON.mockRejectedValue(new Error('respondeu 401'))
  await expect(restaurar()).rejects.toThrow('401')
  // The count goes on from nine, so the 401 ended the run after a single request.
  expect(geminiJSON).toHaveBeenCalledTimes(10)
})
