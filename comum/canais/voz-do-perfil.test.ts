import { expect, test } from 'vitest'
import type { VozParaSelecao } from '../config-narracao'
import { reconhecerVoz, vozDoPerfil } from './voz-do-perfil'

test.each([
  ['doreravizov', 'ravel', 'doreRavizov', 'ravel'],
  ['doreravizov', 'Arno Belkis', 'doreRavizov', 'arno-belkis'],
  ['azureSpeech', 'pt-BR-AntonioNeural', 'azureSpeech', 'pt-BR-AntonioNeural'],
  [null, 'Ravel ', 'doreRavizov', 'ravel'],
  [null, ' pt-BR-AntonioNeural ', 'azureSpeech', 'pt-BR-AntonioNeural'],
  ['azureSpeech', ' ', undefined, undefined],
  ['doreravizov', null, undefined, undefined],
  ['doreravizov', 'pt-BR-AntonioNeural', undefined, undefined],
])('a profile with the service %s and the voice "%s" speaks with %s, %s', (provider, voiceId, servico, voz) => {
  const lida = vozDoPerfil({ provider, voiceId })
  expect([lida?.provider, lida?.voiceId]).toEqual([servico, voz])
})

const voz = (voiceId: string, nomeAmigavel: string) =>
  ({ provider: 'azureSpeech', voiceId, nomeAmigavel, locale: voiceId.slice(0, 5) }) as VozParaSelecao
const AZURE = [
  voz('es-MX-AntonioNeural', 'Antonio'),
  voz('pt-BR-AntonioNeural', 'Antonio'),
  voz('en-US-GuyNeural', 'Guy'),
]

test.each([
  ['azureSpeech', ' Antônio', AZURE, 'pt-BR-AntonioNeural'],
  ['', 'pt-br-antonioneural', AZURE, 'pt-BR-AntonioNeural'],
  ['', 'guy', AZURE, 'en-US-GuyNeural'],
  ['', 'Ílsa Doran', AZURE, 'ilsa-doran'],
  ['azureSpeech', 'Antonho', AZURE, null],
  ['doreravizov', 'Antônio', AZURE, null],
  ['azureSpeech', 'pt-BR-NovaNeural', [], 'pt-BR-NovaNeural'],
  ['azureSpeech', 'Antônio', [], null],
])('with the service "%s", the voice "%s" is looked for among those that are known', (provider, voiceId, vozes, id) => {
  expect(reconhecerVoz({ provider, voiceId }, vozes)).toBe(id)
})
