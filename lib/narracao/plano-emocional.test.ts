import { expect, test } from 'vitest'
import { gerarPlanoEmocional } from './plano-emocional'

/** A sentence of so many words that say nothing. */
const fala = (palavras: number, fim = '.') => `${'um '.repeat(palavras - 1)}dois${fim}`

test('a quiet text is one block that opens the story', () => {
  expect(gerarPlanoEmocional(fala(30)).blocos).toEqual([
    {
      texto: fala(30),
      continuidade: false,
      instrucoesPronuncia: [],
      funcaoNarrativa: 'gancho',
      emocao: 'curiosidade',
      intensidade: 0.65,
      velocidadeRelativa: 0,
      pitchRelativo: 0,
      volumeRelativo: 0,
      pausaAnteriorMs: 0,
      pausaPosteriorMs: 180,
      palavrasEnfase: [],
      duracaoEsperadaSeg: 12,
      confiancaClassificacao: 0.43,
    },
  ])
  expect(gerarPlanoEmocional(' \n ').blocos).toEqual([])
})

test.each([
  ['a long question ends its block', `${fala(40, '?')} ${fala(5)}`, [40, 5]],
  ['a short one at the start does not', `${fala(5, '?')} ${fala(5)}`, [10]],
  ['after 15 s it does', `${fala(38)} ${fala(5, '?')}\n\n${fala(5)}`, [43, 5]],
  ['40 s are the most', `${fala(60)} ${fala(40)} ${fala(60, '?')} ${fala(3)}`, [100, 63]],
  ['a sentence is not cut', fala(300), [300]],
  ['unless no request could speak it whole', fala(1000), [833, 167]],
])('%s', (_, texto, esperado) => {
  expect(gerarPlanoEmocional(texto).blocos.map((bloco) => bloco.texto.split(' ').length)).toEqual(esperado)
})

const segundoBloco = (texto: string) => gerarPlanoEmocional(`${fala(100)} ${texto}`).blocos[1]

test.each([
  [
    'É urgente, há perigo',
    { funcaoNarrativa: 'perigo', velocidadeRelativa: 0.08, volumeRelativo: 0.08, intensidade: 0.8 },
  ],
  [
    'O segredo do silêncio pacífico',
    { emocao: 'tranquilidade', velocidadeRelativa: -0.08, pausaAnteriorMs: 650, intensidade: 0.4 },
  ],
  ['Porém, choveu', { continuidade: false, funcaoNarrativa: 'contraste', confiancaClassificacao: 0.52 }],
  ['Masmorras escuras', { continuidade: true, funcaoNarrativa: 'conclusao' }],
  ['E você?', { funcaoNarrativa: 'pergunta', confiancaClassificacao: 0.65 }],
])('"%s" is spoken in its own way', (texto, esperado) => {
  expect(segundoBloco(texto)).toMatchObject(esperado)
})

test('numbers are stressed before names, and never two neighbours', () => {
  const enfases = (texto: string) => gerarPlanoEmocional(texto).blocos[0]?.palavrasEnfase
  expect(enfases('Em 1998, o Pedro andou 1.500 metros até Lisboa.')).toEqual(['1998', '1500'])
  expect(enfases('Ontem o João Pedro saiu.')).toEqual(['João'])
  expect(enfases('Ontem D. Pedro saiu.')).toEqual(['Pedro'])
})
