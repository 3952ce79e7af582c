import { expect, test } from 'vitest'
import { montarEpisodio } from './montar-episodio'

const cenasDe = (resposta: unknown, ...resto: [number?, 'sticks'?, string?]) =>
  montarEpisodio(resposta, 'estilo', 'ia', ...resto).cenas

test('what a model may send instead of scenes still gives an episode', () => {
  for (const resposta of [null, 'texto', 7, [], {}, { cenas: 'duas' }, { cenas: [], ideias: {} }]) {
    expect(montarEpisodio(resposta, 'estilo', 'ia')).toMatchObject({
      titulo: 'Episódio sem título',
      personagem: { nome: 'Protagonista', descricaoVisual: '' },
      cenas: [],
      srt: '',
      duracaoSeg: 0,
    })
  }
  const tortas = { cenas: [null, 3, { narracao: 5, duracao_segundos: 'muito', imagens: [{}, 1] }, { tomadas: [null] }] }
  const cenas = cenasDe(tortas)
  expect(cenas.map(({ numero, narracao, fimSeg }) => [numero, narracao, fimSeg])).toEqual([
    [1, '', 10],
    [2, '', 20],
    [3, '5', 30],
    [4, '', 40],
  ])
})

test.each([
  ['a list of images', { imagens: [' ', 'a', '', 'b '], duracoes_shots: [4, 6, 0, 2] }, ['a', 'b']],
  ['blank images only', { imagens: ['', ' '], imagem_a: 'x' }, []],
  ['one panel', { imagem_a: 'a' }, ['a', 'a', 'a']],
  ['two panels', { imagem_a: 'a', imagem_b: 'b' }, ['a', 'b', 'b']],
  [
    'a description',
    { descricao_imagem: ' x ' },
    [
      'x',
      'x, next sequential moment, action has advanced forward in time, medium close-up',
      'x, final beat of scene, emotional peak or consequence, extreme close-up or wide reaction shot',
    ],
  ],
  ['shots', { narracao: 'n', tomadas: [{ prompt: 'n' }, { descricao: 'd' }, { prompt: 'c' }] }, ['', 'd']],
  ['one shot', { descricao_imagem: 'x', tomadas: [{ prompt: 'a' }] }, ['a', '']],
])('%s give the shots', (_, cena, prompts) => {
  expect(cenasDe({ cenas: [cena] })[0]?.tomadas.map(({ prompt }) => prompt)).toEqual(prompts)
})

test('scenes follow each other without gaps, each as long as it says, as its shots say, or as it takes to speak', () => {
  const tres = { duracao_segundos: 2.333 }
  expect(cenasDe({ cenas: [tres, tres, tres] }).map((c) => [c.inicioSeg, c.fimSeg])).toEqual([
    [0, 2.33],
    [2.33, 4.66],
    [4.66, 6.99],
  ])
  const fim = (cena: object, canal?: string) => cenasDe({ cenas: [cena] }, 5, undefined, canal)[0]?.fimSeg
  expect(fim({ imagens: ['a', 'b', 'c'], duracoes_shots: [4, null, 6] })).toBe(15)
  expect(fim({ imagens: ['a'], duracao_segundos: '12' })).toBe(12)
  expect(fim({ narracao: 'palavra '.repeat(100), imagens: ['a'] }, 'lunedra')).toBe(53)
  expect(fim({ estimatedDurationSec: 3 }, 'lunedra')).toBe(5)
})

test('ideas stand between the opening and the closing; scenes with the numbers of ideas are dropped', () => {
  const ideias = Array.from({ length: 10 }, (_, n) => ({ titulo_curto: `Ideia ${n + 1}`, narracao: 'é boa' }))
  const cenas = [
    { numero: 1, tipo: 'abertura', narracao: 'abre' },
    { numero: 2, narracao: 'repetida' },
    { numero: 12, narracao: 'fecha' },
    { narracao: 'solta' },
  ]
  const narracoes = cenasDe({ cenas, ideias }).map(({ narracao }) => narracao)
  expect([narracoes.length, narracoes[0], narracoes[1], narracoes[11]]).toEqual([12, 'abre', 'Ideia 1: é boa', 'fecha'])
  const processadas = [{ texto_original: ' t ', prompt_imagem: 'p', duracao: 4 }]
  expect(cenasDe({ cenas, ideias, cenas_processadas: processadas })).toMatchObject([{ narracao: 't', fimSeg: 4 }])
})

test('the stick figure is described in every prompt once', () => {
  const personagem = { descricaoVisual: 'stick man with a red cap' }
  const imagens = ['running', 'stick man with a red cap, sitting']
  expect(cenasDe({ personagem, cenas: [{ imagens }] }, 5, 'sticks')[0]?.tomadas.map((t) => t.prompt)).toEqual([
    'stick man with a red cap, running',
    'stick man with a red cap, sitting',
  ])
})

test('a chart keeps the points that have a name', () => {
  const pontos = [{ label: 'A', valor: '3' }, { valor: 4 }]
  const cena = { imagem_a: 'a', imagem_a_tipo: 'GRAFICO', imagem_a_dados: { tipo: 'pizza', pontos, unidade: 7 } }
  expect(cenasDe({ cenas: [cena] })[0]?.tomadas[0]?.chartData).toEqual({
    tipo: 'linha',
    rotulo_y: '',
    unidade: '',
    pontos: [{ label: 'A', valor: 3 }],
  })
})

test('a chart shows the figures of the script, however they are written', () => {
  const escritos = ['1.037%', 'R$ 1.782,50', '12,5', '12.5', '0.125', '-3', 'cerca de 10 mil']
  const pontos = escritos.map((valor) => ({ label: 'A', valor }))
  const cena = { imagem_a: 'a', imagem_a_tipo: 'GRAFICO', imagem_a_dados: { pontos } }
  const valores = cenasDe({ cenas: [cena] })[0]?.tomadas[0]?.chartData?.pontos.map(({ valor }) => valor)
  expect(valores).toEqual([1037, 1782.5, 12.5, 12.5, 0.125, -3])
})
