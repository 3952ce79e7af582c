import { beforeEach, expect, test, vi } from 'vitest'
import type { PedidoDeFormato } from '@/comum/contratos/formatos'
import { contarPalavras } from '@/comum/texto'
import { ErroProvedorRoteiro } from '@/lib/ia-texto/chamar-motor'
import { escreverResposta } from '@/simulador/texto/escrever'
import { gerarRoteiro } from './ideias'
import { gerarEpisodioNoticias } from './noticias'
import { gerarEpisodioPerguntas } from './perguntas'
import { gerarEpisodioViral } from './viral'

const chamar = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/chamar-motor', async (original) => ({
  ...(await original<object>()),
  chamarMotorRoteiro: chamar,
}))

const noticia = (titulo: string, veiculo: string, dias: number) =>
  `<item><title>${titulo} - ${veiculo}</title><pubDate>${new Date(Date.now() - dias * 86_400_000).toUTCString()}</pubDate><source url="https://a.example">${veiculo}</source></item>`
const buscar = vi.fn()

beforeEach(() => {
  vi.stubEnv('GROQ_API_KEY', 'gsk_teste')
  vi.stubGlobal('fetch', buscar)
  const itens = [
    noticia('Antiga &amp; esquecida', 'Gazeta', 9),
    noticia('Rio volta a ter &quot;botos&quot;', 'O Diário', 1),
  ]
  buscar.mockReset().mockImplementation(async () => new Response(`<rss>${itens.join('')}</rss>`))
  chamar.mockReset().mockImplementation(async (prompt) => JSON.parse(escreverResposta(prompt)))
})

const TEMA = 'Por que os rios mudam de lugar?'
const FORMATOS = {
  ideias: (pedido: PedidoDeFormato) => gerarRoteiro({ ...pedido, ideia: TEMA }),
  pergunta: (pedido: PedidoDeFormato) => gerarEpisodioPerguntas({ ...pedido, pergunta: TEMA }),
  noticias: (pedido: PedidoDeFormato) => gerarEpisodioNoticias({ ...pedido, tema: TEMA }),
  viral: (pedido: PedidoDeFormato) => gerarEpisodioViral(TEMA, pedido),
  aula: (pedido: PedidoDeFormato) => gerarEpisodioViral(TEMA, { ...pedido, estiloRoteiro: 'educacao' }),
}
type Nome = keyof typeof FORMATOS

/** What free plans have room for. */
const comEspacoPara = (cenas: number) =>
  chamar.mockImplementation(async (prompt, _temperatura, motor, numCenas) => {
    if (numCenas > cenas) throw new ErroProvedorRoteiro(motor, 429, 'Groq: todos os modelos atingiram o limite de rate')
    return JSON.parse(escreverResposta(prompt))
  })

test.each<[Nome, number, number]>([
  ['pergunta', 30, 14],
  ['noticias', 30, 4],
  ['viral', 8, 4],
  ['aula', 30, 7],
])('%s: %i scenes hold, with one farewell at the end, where a call has room for %i', async (nome, numCenas, espaco) => {
  comEspacoPara(espaco)
  const { cenas } = await FORMATOS[nome]({ numCenas, motorRoteiro: 'groq' })
  const palavras = cenas.reduce((soma, { narracao }) => soma + contarPalavras(narracao), 0)
  expect(cenas.length).toBeGreaterThanOrEqual(0.9 * numCenas)
  expect(palavras).toBeGreaterThan(0.95 * 36 * numCenas)
  expect(cenas.flatMap(({ narracao, numero }) => (/até a próxima/i.test(narracao) ? [numero] : []))).toEqual([
    cenas.length,
  ])
  expect(cenas.every(({ tomadas }) => tomadas.every(({ prompt }) => prompt))).toBe(true)
  expect(new Set(cenas.map(({ tomadas }) => tomadas.length)).size).toBe(1)
})

test.each([
  [20, 2],
  [5, 1],
])(
  'where a call has room for %i scenes, ten ideas stand between opening and farewell, and last as long as was asked',
  async (espaco, pontas) => {
    comEspacoPara(espaco)
    const { cenas, duracaoSeg } = await FORMATOS.ideias({ numCenas: 20, motorRoteiro: 'groq' })
    expect(cenas.map(({ narracao }) => /^[^.]+: /.test(narracao))).toEqual([
      ...Array(pontas).fill(false),
      ...Array(10).fill(true),
      ...Array(pontas).fill(false),
    ])
    expect(cenas.at(-1)?.narracao).toMatch(/até a próxima/i)
    expect(Math.abs(duracaoSeg - 300)).toBeLessThan(30)
  },
)

test('news are those of the last week, and their outlets are named', async () => {
  chamar.mockImplementationOnce(async (prompt) => {
    const resposta = JSON.parse(escreverResposta(prompt))
    return { ...resposta, fontes: [...resposta.fontes, 'Jornal Inventado'] }
  })
  const { fontes, cenas } = await FORMATOS.noticias({ numCenas: 4 })
  expect(chamar.mock.lastCall?.[0]).toMatch(/- "Rio volta a ter 'botos'" \(O Diário, /)
  expect(chamar.mock.lastCall?.[0]).not.toContain('esquecida')
  expect(new URL(buscar.mock.lastCall?.[0]).searchParams.get('q')).toBe(`${TEMA} when:7d`)
  expect(fontes).toEqual(['O Diário'])
  expect(cenas.some(({ narracao }) => narracao.includes('O Diário'))).toBe(true)
})

test.each<[string, () => Promise<Response>]>([
  ['no connection', () => Promise.reject(new TypeError('fetch failed'))],
  ['a refusal', async () => new Response(noticia('Nova', 'Gazeta', 0), { status: 503 })],
  ['old news alone', async () => new Response(noticia('Velha', 'Gazeta', 8))],
])('without news nobody invents any: %s', async (_, resposta) => {
  buscar.mockImplementation(resposta)
  await expect(FORMATOS.noticias({})).rejects.toThrow('Não encontrei notícias dos últimos 7 dias')
  expect(chamar).not.toHaveBeenCalled()
})

// Free plans count the prompt and the room for the answer together: 8,000 tokens, some 24,000 letters.
test.each(Object.keys(FORMATOS) as Nome[])('%s: the first prompt leaves room for scenes', async (nome) => {
  await FORMATOS[nome]({ numCenas: 8 })
  expect(chamar.mock.calls[0]?.[0].length).toBeLessThan(19_000)
})
