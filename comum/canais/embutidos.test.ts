import { expect, test } from 'vitest'
import { CANAIS_EMBUTIDOS } from './embutidos'

const termos = (texto?: string) => (texto ? texto.split(', ').length : 0)

test.each([
  ['quorvel', [8, 4, 5, 4, 5, 8, 10], [69, 67]],
  ['yrvana', [8, 5, 7, 5, 5, 8, 10], [70, 68]],
  ['lunedra', [8, 4, 6, 4, 5, 8, 10], [47, 0]],
  ['investigacao', [6, 4, 5, 4, 4, 6, 0], [0, 0]],
])('the lists of %s are complete', (id, listas, negativos) => {
  const canal = CANAIS_EMBUTIDOS.find((um) => um.id === id)
  if (!canal) throw new Error(`no channel ${id}`)
  const { editorialProfile: e, thumbnailProfile: t, publishingProfile: p, planningProfile, visualProfile: v } = canal
  const medidas = [
    e.themes,
    e.forbiddenTopics,
    t.symbols,
    t.forbidden,
    p.hashtags,
    canal.preferredTopics,
    planningProfile.firstTenVideos,
  ]
  expect(medidas.map((lista) => lista.length)).toEqual(listas)
  expect([termos(v.negativePrompt), termos(v.negativePromptHumanRequired)]).toEqual(negativos)
  expect(e.durationSuggestedMin).toBe((e.durationMinMin + e.durationMinMax) / 2)
  expect([canal.shortDescription.length >= 40, canal.shortDescription.length <= 57]).toEqual([true, true])
  expect([canal.fullDescription.length >= 165, canal.fullDescription.length <= 238]).toEqual([true, true])
})
