import { expect, test } from 'vitest'
import { VOZES_DORERAVIZOV } from '@/comum/vozes'
import { classificarVozes, PRESET_LUNEDRA } from './presets-voz'

test('the voices are ranked for the preset, each with its reasons', () => {
  const vozes = classificarVozes(PRESET_LUNEDRA)
  expect(vozes.map(({ chave, pontuacao }) => [chave, pontuacao])).toEqual([
    ['arno-belkis', 125],
    ['ravel', 105],
    ['ilsa-doran', 10],
  ])
  expect(vozes[0]?.motivos).toEqual([
    'pt-BR confirmado +30',
    'masculino +20',
    'adulto +20',
    'estilo: documentary, narrator +25',
    'tags positivas: cinematic, deep +20',
    'sotaque neutro +10',
  ])
  expect(vozes[2]?.motivos.slice(-2)).toEqual([
    'tags indesejadas: friendly, engaging −25',
    'descrição com termos indesejados: friendly −15',
  ])
})

test('a foreign voice is left out, and one of which nothing is known is marked', () => {
  const nua = { ...VOZES_DORERAVIZOV.ravel, idioma: '', idade: '', estilo: [], tags: [] }
  const vozes = classificarVozes(PRESET_LUNEDRA, { nua, estrangeira: { ...nua, idioma: 'en-US' } })
  expect(vozes).toMatchObject([{ chave: 'nua', pontuacao: 50, metadadosLimitados: true }])
})
