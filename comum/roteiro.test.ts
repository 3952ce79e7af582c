import { expect, test } from 'vitest'
import { metasPorDuracao, revisarTextoRoteiro, segundosPorPalavras } from './roteiro'

test.each([
  [60, 145, 138, 160, 4],
  [420, 1015, 964, 1117, 28],
  [0, 290, 276, 319, 8],
  [Number.NaN, 290, 276, 319, 8],
  [5, 12, 11, 13, 1],
])('%d s want %d words', (segundos, palavrasAlvo, palavrasAlvoMin, palavrasAlvoMax, cenasAlvo) => {
  expect(metasPorDuracao(segundos)).toMatchObject({ palavrasAlvo, palavrasAlvoMin, palavrasAlvoMax, cenasAlvo })
})

test('words take their time to speak', () => {
  expect([1015, 100, 0, -1, Number.NaN].map(segundosPorPalavras)).toEqual([420, 41, 0, 0, 0])
})

const letras = 'bcdfghjklmnpqrstvwxyz'
/** Words that never repeat. */
const palavras = (n: number, inicio = 0) =>
  Array.from({ length: n }, (_, i) => {
    const k = i + inicio
    return `${letras[k % 21]}a${letras[Math.floor(k / 21) % 21]}o`
  }).join(' ')
const FIM = 'Inscreva-se agora.'
const avisos = (texto: string, duracaoAlvoSeg?: number) =>
  revisarTextoRoteiro(texto, { duracaoAlvoSeg }).avisos.map(({ tipo }) => tipo)

test.each<[string, string, string[]]>([
  ['good', `O mar esconde gigantes. ${FIM}`, []],
  ['greeting', `Olá, pessoal! ${FIM}`, ['gancho']],
  ['long first sentence', `${palavras(36)}. ${FIM}`, ['gancho']],
  ['two stock phrases', `Imagine por um momento. Não é apenas um peixe, é um rei. ${FIM}`, ['bordao', 'bordao']],
  [
    'three formal constructions',
    `Em suma, é importante ressaltar que vale a pena mencionar que sim. ${FIM}`,
    ['robotico'],
  ],
  ['a word five times', `Oceano oceano oceano oceano oceano. ${FIM}`, ['repeticao']],
  ['a word four times', `Oceano oceano oceano oceano. ${FIM}`, []],
  [
    'a long paragraph',
    `${`${palavras(20)}. `.repeat(2)}${palavras(30, 60)}. ${palavras(9, 99)}. ${palavras(30, 120)}. ${palavras(25, 160)}. ${FIM}`,
    ['paragrafo'],
  ],
  ['even sentences', `${[0, 1, 2, 3, 4].map((n) => `${palavras(3, n * 20)}. `).join('')}${FIM}`, ['ritmo']],
  ['questions', `Um? Dois? Três. ${FIM}`, ['perguntas']],
  ['shouting', `NUNCA, JAMAIS, ATENÇÃO. ${FIM}`, ['cta']],
  ['two loud words', `NUNCA, JAMAIS. ${FIM}`, []],
  ['exclamations', `Veja!! ${FIM}`, ['cta']],
  ['no farewell at the end', `${FIM} ${palavras(20)}. ${palavras(9, 30)}. ${palavras(32, 60)}.`, ['conclusao']],
  ['nothing', ' \n', ['vazio']],
])('%s', (_, texto, esperados) => {
  expect(avisos(texto)).toEqual(esperados)
})

test('the length is judged against what was asked for', () => {
  const duracao = (n: number) =>
    revisarTextoRoteiro(palavras(n), { duracaoAlvoSeg: 270 }).avisos.find(({ tipo }) => tipo === 'duracao')?.mensagem
  expect(duracao(619)).toBe(
    'O roteiro tem 619 palavras, abaixo da meta (620–718) — pode ficar mais curto que o pedido.',
  )
  expect(duracao(718)).toBeUndefined()
  expect(duracao(719)).toContain('acima da meta (620–718)')
})

test('a notice names the pattern, and grave ones decide the verdict', () => {
  const { estado, avisos } = revisarTextoRoteiro(`E é isso que torna o abismo tão fascinante. ${FIM}`)
  expect(estado).toBe('aprovado')
  expect(avisos[0]?.mensagem).toContain('(padrão: "e [ée] isso que torna .+ t[ãa]o fascinan...")')
  expect(revisarTextoRoteiro('O mar esconde gigantes.').estado).toBe('precisa_revisao')
  expect(revisarTextoRoteiro(`Imagine por um momento. Em suma, veja!! ${FIM}`).estado).toBe('aprovado_com_avisos')
})
