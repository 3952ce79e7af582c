import { expect, test } from 'vitest'
import { vozDoPerfil } from './voz-do-perfil'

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
