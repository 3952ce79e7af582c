/*
 * Tests how a model's raw stages become a script that later steps can use, and how a text finds
 * its stage. `ler` chains lerRoteiro and normalizarRoteiro as gerarScriptComPesquisa does, but
 * takes the answer as an argument, so no model is called.
 */
import { expect, test, vi } from 'vitest'
import type { EstagioBRV } from '@/comum/bravelo'
import { encontrarEstagioParaTexto } from './estagios'
import { lerRoteiro } from './ler-roteiro'
import { normalizarRoteiro } from './roteiro-com-pesquisa'

/**
 * Keeps the warnings out of the test output; the outfit test also counts them.
 */
const avisos = vi.spyOn(console, 'warn').mockImplementation(() => {})

const PEDIDO = { titulo: 'Farol', minutos: 10, genero: 'female', papel: 'faroleira' }
/**
 * The stages are spread in last, so `resto` can add top-level fields but not replace them.
 */
const ler = (estagios: unknown, resto: object = {}) =>
  normalizarRoteiro(lerRoteiro({ ...resto, estagios }, PEDIDO, 'sem estágios'))
/**
 * Has words and a concrete element, so by default a stage is neither refused nor warned of.
 */
const estagio = (campos: object = {}) => ({ texto_narracao: 'Eu subi.', elementos_concretos: ['lamp'], ...campos })

// One mute stage is enough: in the fourth row one of two stages has words, and the whole script is
// refused.
test.each([
  [undefined],
  [[]],
  ['texto'],
  [[estagio(), { nome_estagio: 'Mudo' }]],
  [[estagio({ texto_narracao: ' ' })]],
])('a script with nothing to say is refused: %j', (estagios) => expect(() => ler(estagios)).toThrow('sem estágios'))

test('what a model leaves out is what it was asked for; what it adds stays', () => {
  // The answer says "male" but the request said "female", and the request wins. The narration
  // holds a backslash and an "n", which must come out as a real line break.
  expect(ler([estagio({ texto_narracao: 'Eu subi.\\nCaí.' })], { genero: 'male', extra: 1 })).toMatchObject({
    titulo_episodio: 'Farol',
    papel_identificado: 'faroleira',
    duracao_estimada_min: 10,
    genero: 'female',
    extra: 1,
    estagios: [{ id: 'e01', texto_narracao: 'Eu subi.\nCaí.' }],
  })
})

// Moods are compared exactly, so a capital letter is enough to fall back to "neutro".
test.each([
  ['tenso', 'tenso'],
  ['Tenso', 'neutro'],
  [undefined, 'neutro'],
])('mood %s becomes %s', (mood, lido) => expect(ler([estagio()], { mood }).mood).toBe(lido))

test('a stage keeps only marks that later steps can use', () => {
  const [lido] = ler([
    estagio({
      linhas_humor: [
        { texto: 'a', papel: 'setup' },
        { texto: 'b', papel: 'Setup' },
        { texto: ' ', papel: 'callback' },
        7,
      ],
      elementos_concretos: ['lamp', { nome: 'rope' }, ''],
      momentos_chave: 'nenhum',
      wardrobe_estagio: ' ',
      ambientes_estagio: ['um', '', 'três', 'quatro', 'cinco'],
    }),
  ]).estagios
  // Empty entries go before the cut to three, so "quatro" moves up and only "cinco" is lost.
  expect(lido).toMatchObject({
    linhas_humor: [{ texto: 'a', papel: 'setup' }],
    elementos_concretos: ['lamp'],
    momentos_chave: [],
    ambientes_estagio: ['um', 'três', 'quatro'],
  })
  // The field must be gone, not blank, since a blank one would still count as present.
  expect(lido).not.toHaveProperty('wardrobe_estagio')
  expect(ler([estagio({ ambientes_estagio: 'um' })]).estagios[0]).not.toHaveProperty('ambientes_estagio')
})

test.each([
  ['navy overalls', 0],
  ['Tan coat', 0],
  ['standard overalls', 1], // "tan" is no word there
])('the outfit "%s" is warned of %i times', (wardrobe_estagio, vezes) => {
  // The spy is shared by all rows, so earlier calls are cleared. A known mood and the default
  // element leave the outfit as the only possible cause of a warning.
  avisos.mockClear()
  expect(ler([estagio({ wardrobe_estagio })], { mood: 'tenso' }).estagios[0]).toMatchObject({ wardrobe_estagio })
  expect(avisos).toHaveBeenCalledTimes(vezes)
})

test('one age for all stages is none, and takes the hair along', () => {
  const com = (idade_estagio: string) =>
    estagio({ idade_estagio, cabelo_estagio: 'short hair', wardrobe_estagio: 'red coat' })
  const idades = (...todas: string[]) => ler(todas.map(com)).estagios.map(({ idade_estagio }) => idade_estagio)
  expect(idades('22 year old woman', '40 year old woman')).toEqual(['22 year old woman', '40 year old woman'])
  expect(idades('22 year old woman', '22 year old woman')).toEqual([undefined, undefined])
  // A lone stage has a single age too: the age and hair go, the outfit stays.
  const [primeiro] = ler([com('22 year old woman')]).estagios
  expect(primeiro).toMatchObject({ wardrobe_estagio: 'red coat' })
  expect(primeiro).not.toHaveProperty('cabelo_estagio')
})

test.each([
  ['A lâmpada do FAROL apagou', 1],
  ['O mar subiu', 0], // no word of more than three letters is told anywhere
  ['barco, ilha', 0], // both tell as much: the earlier one
  ['Nada disso', 0],
])('"%s" belongs to stage %i', (texto, indice) => {
  // The second stage writes "lampada" without its accent and "farol" in small letters, so the
  // first row passes only if accents and case are ignored.
  const estagios = ['O barco partiu.', 'A lampada do farol, na ilha.'].map((texto_narracao) => ({ texto_narracao }))
  expect(encontrarEstagioParaTexto(texto, estagios as EstagioBRV[])).toBe(estagios[indice])
  expect(encontrarEstagioParaTexto(texto, [])).toBeUndefined()
})
