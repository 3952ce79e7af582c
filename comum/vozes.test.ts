import { expect, test } from 'vitest'
import {
  escolherVozAzurePadrao,
  type FiltroVozesAzure,
  filtrarVozesAzure,
  priorizarGratuitas,
  type VozAzure,
} from './vozes'

const voz = (shortName: string, mudanca: Partial<VozAzure> = {}): VozAzure => ({
  shortName,
  nomeAmigavel: shortName.split('-')[2]?.replace('Neural', '') ?? '',
  locale: shortName.slice(0, 5),
  localeNome: '',
  genero: 'Male',
  tipo: 'Neural',
  estilos: [],
  avancada: false,
  motivoClassificacao: '',
  ...mudanca,
})

const VOZES = [
  voz('en-US-GuyNeural'),
  voz('pt-BR-YaraNeural', { genero: 'Female' }),
  voz('pt-BR-MacerioHDNeural', { avancada: true }),
  voz('pt-BR-BrendaNeural', { genero: 'Female', nomeAmigavel: 'Ágata' }),
  voz('pt-BR-JulioNeural'),
  voz('pt-BR-AntonioNeural'),
]

test.each<[string, Partial<FiltroVozesAzure>, string]>([
  ['plain Brazilian voices, the preferred ones first', {}, 'Antonio Julio Ágata Yara'],
  ['every language', { todosOsIdiomas: true }, 'Antonio Julio Guy Ágata Yara'],
  ['advanced voices too', { avancadas: true }, 'Antonio Julio Ágata MacerioHD Yara'],
  ['one gender', { genero: 'Female' }, 'Ágata Yara'],
  ['a name, or what the service calls it', { busca: ' BRENDA ' }, 'Ágata'],
])('the list of voices shows %s', (_, filtro, esperadas) => {
  const achadas = filtrarVozesAzure(VOZES, {
    busca: '',
    genero: 'todos',
    todosOsIdiomas: false,
    avancadas: false,
    ...filtro,
  })
  expect(achadas.map(({ nomeAmigavel }) => nomeAmigavel).join(' ')).toBe(esperadas)
})

test.each([
  ['a saved voice while it is listed, whatever its kind', 'pt-BR-MacerioHDNeural', VOZES, 'pt-BR-MacerioHDNeural'],
  ['the usual voice in the place of one that is gone', 'pt-BR-NadaNeural', VOZES, 'pt-BR-AntonioNeural'],
  ['else the first plain one', null, VOZES.slice(0, 5), 'pt-BR-YaraNeural'],
  ['none where all are advanced or foreign', null, [VOZES[0], VOZES[2]] as VozAzure[], undefined],
])('a narration takes %s', (_, salva, vozes, esperada) => {
  expect(escolherVozAzurePadrao(vozes, salva)?.shortName).toBe(esperada)
})

test.each([
  [true, '', 'Julio'],
  [true, 'pt-BR-MacerioHDNeural', 'Julio MacerioHD'],
  [false, '', 'Julio MacerioHD'],
])('who prefers the free plan (%s) and has chosen "%s" chooses from %s', (soGratuitas, salva, esperadas) => {
  const vozes = priorizarGratuitas([VOZES[2], VOZES[4]] as VozAzure[], {
    avancada: ({ avancada }) => avancada,
    escolhida: ({ shortName }) => shortName === salva,
    soGratuitas,
  })
  expect(vozes.map(({ nomeAmigavel }) => nomeAmigavel).join(' ')).toBe(esperadas)
})
