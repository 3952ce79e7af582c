import { expect, test } from 'vitest'
import { vozDoPerfil } from './voz-do-perfil'

test.each([
  ['doreravizov', 'ravel', 'doreRavizov'],
  ['azureSpeech', 'pt-BR-AntonioNeural', 'azureSpeech'],
  [null, 'ravel', 'doreRavizov'],
  [null, ' pt-BR-AntonioNeural ', 'azureSpeech'],
  ['azureSpeech', ' ', undefined],
  ['doreravizov', null, undefined],
])('a profile with the service %s and the voice "%s" speaks with %s', (provider, voiceId, esperado) => {
  const voz = vozDoPerfil({ provider, voiceId })
  expect([voz?.provider, voz?.voiceId]).toEqual([esperado, esperado && voiceId?.trim()])
})
