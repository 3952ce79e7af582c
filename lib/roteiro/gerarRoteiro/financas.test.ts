import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { contarPalavras } from '@/comum/texto'
import { esperar } from '@/lib/base/com-limite'
import { mensagemDe } from '@/lib/base/erro-app'
import { ErroProvedorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { cancelarJob, criarJob } from '@/lib/storage/jobs'
import { escreverResposta } from '@/simulador/texto/escrever'
import { criarNarrador } from '@/simulador/texto/narrador'
import { dividirRoteiroEmBlocos } from './blocos-de-texto'
import { gerarCenasFinancas } from './financas'

const chamar = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/chamar-motor', async (original) => ({
  ...(await original<object>()),
  chamarMotorRoteiro: chamar,
}))

/** Sentences of so many words each. */
const frases = (palavras: number, total: number) =>
  Array.from({ length: total }, (_, i) => ((i + 1) % palavras ? 'ouro' : 'ouro.')).join(' ')

const ROTEIRO = criarNarrador('Por que o dinheiro some?')(1_450)
const responder = (prompt: string) => JSON.parse(escreverResposta(prompt))
const trechoDe = (prompt: string) => /"""\n([\s\S]*)\n"""$/.exec(prompt)?.[1] ?? ''

beforeEach(() => {
  vi.stubEnv('GROQ_API_KEY', 'gsk_teste')
  chamar.mockReset().mockImplementation(async (prompt) => responder(prompt))
})

test.each([
  ['sentences that end on the limit', frases(20, 1_000), [400, 400, 200]],
  ['no sentence end', 'ouro '.repeat(1_000), [400, 400, 200]],
  ['one word too many, which ends a sentence', frases(401, 401), [401]],
  ['an end 30 words before and after', `${frases(370, 370)} ${frases(61, 61)} ${'ouro '.repeat(100)}`, [431, 100]],
])('a script is cut between its sentences: %s', (_, texto, palavras) => {
  expect(dividirRoteiroEmBlocos(texto).map(contarPalavras)).toEqual(palavras)
})

const texto = ({ cenas }: { cenas: { narracao: string }[] }) => cenas.map(({ narracao }) => narracao).join(' ')

test('ten minutes get through a plan that has room for few scenes, word for word', async () => {
  chamar.mockImplementation(async (prompt, _temperatura, motor, numCenas) => {
    if (numCenas > 7) throw new ErroProvedorRoteiro(motor, 429, 'Groq: todos os modelos atingiram o limite de rate')
    return responder(prompt)
  })
  const episodio = await gerarCenasFinancas(ROTEIRO, { motorRoteiro: 'groq' })
  expect(texto(episodio)).toBe(ROTEIRO)
  expect(episodio.cenas.every(({ legenda, tomadas }) => legenda && tomadas.length === 3)).toBe(true)
  expect(episodio.cenas.length).toBeGreaterThan(35)
})

test('what a lazy model leaves out is asked for again', async () => {
  chamar.mockImplementationOnce(async (prompt) => {
    const resposta = responder(prompt)
    return { ...resposta, cenas: resposta.cenas.slice(0, 4) }
  })
  const { cenas } = await gerarCenasFinancas(ROTEIRO)
  expect(texto({ cenas })).toBe(ROTEIRO)
  expect(cenas.every(({ tomadas }) => tomadas.every(({ prompt }) => prompt))).toBe(true)
})

test('after a cancel no further block is paid for', async () => {
  criarJob('financas', 40)
  chamar.mockImplementationOnce(async (prompt) => {
    cancelarJob('financas')
    return responder(prompt)
  })
  await expect(gerarCenasFinancas(ROTEIRO, { jobId: 'financas' })).rejects.toThrow()
  expect(chamar).toHaveBeenCalledTimes(1)
})

test.each([
  [70, 'cenas'],
  [80, 'Timeout após 300s'],
])('four calls of %i s each, and a minute between them: %s', async (segundos, fim) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  let chamadas = 0
  chamar.mockImplementation(async (prompt, _temperatura, motor) => {
    if (++chamadas % 2) throw new ErroProvedorRoteiro(motor, 429, 'Groq: todos os modelos atingiram o limite', 60)
    await esperar(segundos * 1_000)
    return responder(prompt)
  })
  let resultado: string | string[] = ''
  const guardar = (valor: string | string[]) => {
    resultado = valor
  }
  gerarCenasFinancas(ROTEIRO, { motorRoteiro: 'groq' }).then(Object.keys, mensagemDe).then(guardar)
  while (!resultado) await vi.advanceTimersByTimeAsync(10_000)
  expect(resultado).toContain(fim)
})

test('charts hold the numbers that the script names', async () => {
  const { cenas } = await gerarCenasFinancas(
    'O juro era de 12 % em março e de 15 % em abril. A dívida cresceu sozinha.',
  )
  const grafico = cenas[0]?.tomadas[1]?.chartData
  expect(grafico?.pontos.map(({ valor }) => valor)).toEqual([12, 15])
})

test('a block that fails says which one it was', async () => {
  chamar.mockRejectedValue(new Error('Groq não está configurado.'))
  await expect(gerarCenasFinancas('Ouro.')).rejects.toThrow('Falha no bloco 1/1: Groq não está configurado.')
  chamar.mockResolvedValue({ cenas: {} })
  await expect(gerarCenasFinancas('Ouro.')).rejects.toThrow('Bloco 1/1 não gerou cenas. Tente novamente.')
  expect(trechoDe(chamar.mock.lastCall?.[0])).toBe('Ouro.')
})

// Free plans count the prompt and the room for the answer together: 8,000 tokens, of which seven scenes take half.
test('the instruction leaves room for seven scenes', async () => {
  await gerarCenasFinancas('Ouro.')
  expect(chamar.mock.lastCall?.[0].length).toBeLessThan(10_000)
})
