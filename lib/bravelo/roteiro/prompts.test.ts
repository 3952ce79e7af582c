/*
 * Checks the wording of the prompts without calling a model. The tests build prompts from fixed
 * inputs and look for pieces of text through conferir; where the sample answer matters, exemploEm
 * parses it back out of the prompt. The expected pieces are literal, so rewording a prompt can
 * mean changing them here.
 */
import { expect, test } from 'vitest'
import type { PesquisaBRV, RoteiroBRV } from '@/comum/bravelo'
import { montarPromptAvaliacao, montarPromptGancho } from './avaliar-roteiro'
import { montarPromptPesquisa } from './pesquisa'
import { montarPromptRoteiro } from './roteiro-prompt'
import { montarPromptSimples } from './roteiro-simples'

const lista = (nome: string, itens: number) => Array.from({ length: itens }, (_, i) => `${nome} número ${i + 1}`)
/**
 * Ten entries a list are more than the prompts should show, so a limit that no longer cuts is
 * noticed.
 */
const PESQUISA: PesquisaBRV = {
  papel_identificado: 'faroleiro',
  fatos_reais: lista('fato', 10),
  verdades_internas: lista('verdade', 10),
  jargoes: lista('jargão', 10),
  situacoes_comicas_reais: lista('situação', 10),
  mitos_vs_realidade: lista('mito', 10),
  momento_emocional: lista('momento', 10),
}

/** What is missing in a prompt, and what does not belong there. */
const conferir = (prompt: string, pedidos: string[], proibidos: string[] = []) =>
  expect([pedidos.filter((texto) => !prompt.includes(texto)), proibidos.filter((t) => prompt.includes(t))]).toEqual([
    [],
    [],
  ])

/**
 * JSON.stringify with an indent opens the sample with a brace alone at the start of a line, while
 * nested braces are indented and do not match. The sample has to end the prompt, since text after
 * it would make JSON.parse fail.
 */
const exemploEm = (prompt: string) => JSON.parse(prompt.slice(prompt.lastIndexOf('\n{\n')))

/**
 * The inner quotes matter: the section on voice says "cansada" of "uma pessoa" for male narrators
 * too, and only the agreement rule puts the word in quotes.
 */
const ELA = ['MULHER', 'feminino', '"cansada"']
const ELE = ['HOMEM', 'masculino', '"cansado"']

test.each([
  ['female', ELA, ELE, 'woman'],
  ['male', ELE, ELA, 'man'],
])('every prompt speaks of a %s narrator alike', (genero, certas, erradas, adulto) => {
  const roteiro = montarPromptRoteiro('Farol', 10, genero, PESQUISA, 'equilibrado')
  conferir(roteiro, [...certas, `"22 year old ${adulto}"`], erradas)
  // The description of the field and the sample stage each work out the noun from the gender, so
  // both are checked.
  expect(exemploEm(roteiro).estagios[0].idade_estagio).toBe(`22 year old ${adulto}`)
  conferir(montarPromptSimples('Farol', 10, genero), certas, erradas)
  const escrito = { papel_identificado: 'faroleiro', estagios: [{ nome_estagio: 'Um', texto_narracao: 'Oi.' }] }
  conferir(montarPromptGancho(escrito as RoteiroBRV, PESQUISA, genero), certas, erradas)
  conferir(montarPromptPesquisa('Farol', genero), [genero === 'female' ? 'uma mulher' : 'um homem'])
})

// Seconds times 2.5, rounded: for "equilibrado", 25 and 40 seconds give 62.5 and 100, hence
// 63-100.
test.each([
  ['mais_humor', 'mais humor', '~50-75 palavras'],
  ['equilibrado', 'equilibrado', '~63-100 palavras'],
  ['mais_dramatico', 'mais dramático', '~125-175 palavras'],
] as const)('the tone %s spaces its jokes', (tom, nome, intervalo) => {
  conferir(montarPromptRoteiro('Farol', 10, 'male', PESQUISA, tom), [`Tom: ${nome}.`, intervalo])
})

test.each([
  [1, 5, 30],
  [8, 5, 240],
  [8.5, 7, 182],
  [10, 7, 214],
  [25, 10, 375],
  [26, 14, 279],
  [60, 14, 643],
])('%d minutes are %d stages of %d words', (minutos, estagios, palavras) => {
  const medidas = [`exatamente ${estagios} estágios`, `cerca de ${palavras} palavras`]
  for (const prompt of [
    montarPromptSimples('Farol', minutos, 'male'),
    montarPromptRoteiro('Farol', minutos, 'male', PESQUISA, 'equilibrado'),
  ]) {
    conferir(prompt, medidas)
    expect(exemploEm(prompt)).toMatchObject({ duracao_estimada_min: minutos, estagios: [{ id: 'e01', palavras }] })
  }
})

// No list may reach a ninth line, so "  9. " needs no name; the lower numbers do, because longer
// lists use them rightly.
test('the writer is shown as much of the research as it can use', () => {
  conferir(
    montarPromptRoteiro('Farol', 10, 'male', PESQUISA, 'equilibrado'),
    ['  8. fato', '  6. verdade', '  5. jargão', '  6. situação', '  3. mito', '  2. momento'],
    ['  9. ', '  7. verdade', '  6. jargão', '  7. situação', '  4. mito', '  3. momento'],
  )
})

test('a new opening is as long as the old one and knows what follows', () => {
  // Three words in the first stage set the length asked for, and 900 letters in the second make
  // the cut at 800 visible.
  const estagios = ['um dois três', 'a'.repeat(900)].map((texto_narracao) => ({ nome_estagio: 'Nome', texto_narracao }))
  const roteiro = { papel_identificado: 'faroleiro', estagios } as RoteiroBRV
  conferir(
    montarPromptGancho(roteiro, PESQUISA, 'male'),
    ['cerca de 3 palavras', '"um dois três"', `\n${'a'.repeat(800)}...`, '  8. fato'],
    ['  9. '],
  )
  conferir(montarPromptAvaliacao(roteiro, PESQUISA), ['[Nome]\num dois três\n\n[Nome]\na', '  8. fato'], ['  9. '])
})
