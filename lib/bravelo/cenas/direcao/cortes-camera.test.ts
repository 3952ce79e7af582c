import { expect, test } from 'vitest'
import { cenaEhKeyMoment, encontrarLinhaHumorParaCena } from './anotacoes'
import {
  cameraMoveParaIndice,
  inferirCameraMove,
  inferirContrastPairs,
  inferirImpactCutsPorEpisodio,
} from './cortes-camera'

const verdadeiras = (lista: boolean[]) => lista.flatMap((sim, i) => (sim ? i + 1 : []))

test('the first scene and three revelations begin with a hard cut', () => {
  const textos = Array.from({ length: 10 }, (_, i) =>
    [2, 3, 5, 7].includes(i + 1) ? 'Foi AÍ que tudo parou.' : 'Nada.',
  )
  expect(verdadeiras(inferirImpactCutsPorEpisodio(textos))).toEqual([1, 2, 3, 5])
  expect(inferirImpactCutsPorEpisodio([])).toEqual([])
})

test('a setup and its punchline are a pair', () => {
  const { contrastPair, impactCutDoContraste } = inferirContrastPairs([
    'setup',
    'punchline',
    'setup',
    'setup',
    'punchline',
  ])
  expect(verdadeiras(contrastPair)).toEqual([1, 2, 4, 5])
  expect(verdadeiras(impactCutDoContraste)).toEqual([2, 5])
})

test.each([
  ['Um lugar.', 0, 1, 0],
  ['Um lugar.', 9, 10, 0],
  ['Finalmente, sem medo.', 4, 10, 4],
  ['O medo no caminho.', 4, 10, 0],
  ['Seja bem-vindo.', 4, 10, 2],
  ['Seja bem-vindo.', 5, 10, 3],
  ['Um lugar.', 4, 10, 1],
  ['Nada.', 4, 10, 5],
])('%s as scene %i of %i moves the camera by %i', (texto, indice, total, movimento) =>
  expect(cameraMoveParaIndice(inferirCameraMove(texto, indice, total))).toBe(movimento),
)

test('a marked line belongs to a scene when it holds more than 35 % of its words', () => {
  const palavras = Array.from({ length: 20 }, (_, i) => `palavra${String.fromCharCode(97 + i)}`)
  const estagio = (quantas: number) => ({
    id: 'e01',
    nome_estagio: '',
    texto_narracao: '',
    cenario_padrao: '',
    iluminacao_padrao: '',
    linhas_humor: [{ texto: palavras.slice(0, quantas).join(' '), papel: 'punchline' as const }],
    momentos_chave: [palavras.slice(0, quantas).join(' ')],
  })
  const cena = palavras.join(' ')
  expect(encontrarLinhaHumorParaCena(cena, estagio(7)).papel).toBe('none')
  expect(encontrarLinhaHumorParaCena(cena, estagio(8)).papel).toBe('punchline')
  expect([7, 8].map((quantas) => cenaEhKeyMoment(cena, estagio(quantas)))).toEqual([false, true])
  expect(cenaEhKeyMoment('E aí?', estagio(8))).toBe(false)
})
