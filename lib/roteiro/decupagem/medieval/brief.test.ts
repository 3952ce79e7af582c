import { expect, test } from 'vitest'
import { montarVisualBrief } from './brief'

test.each([
  ['A COZINHEIRA NA COZINHA', 'medieval castle kitchen'],
  ['O rei mandou baixar a ponte levadiça.', 'stone bridge'],
  ['Dois homens na torre de guarda.', 'castle tower room'],
  ['Entraram no salão.', 'great hall of the medieval castle'],
  ['A ponte antiga caiu.', 'medieval castle interior'],
  ['Ele caminhava pela estrada\nquando viu o campo.', 'open farmland'],
  ['Havia um riacho ao lado da casa.', 'river bank'],
])('the words of "%s" tell where it plays', (texto, local) => {
  expect(montarVisualBrief(texto, []).location).toBe(local)
})

test('words count whole where a rule says so, accented letters included', () => {
  const acao = (texto: string) => montarVisualBrief(texto, []).action
  expect(acao('O sal era muito precioso.')).toContain('precious salt')
  expect(acao('O sal\nera precioso.')).not.toContain('precious salt') // not on one line
  expect(acao('Ele tinha fé na vida.')).toContain('prayer')
  expect(montarVisualBrief('Entraram no salão.', []).keyObjects.join()).not.toContain('salt')
  expect(montarVisualBrief('Pão, fogo e vela.', []).keyObjects).toEqual([
    'large stone fireplace with burning logs and embers',
    'lit beeswax candles in iron holders',
    'freshly baked round bread loaves',
    'aged stone walls',
    'iron torch sconces',
  ])
})

test('a story that names no place does not stay in one room', () => {
  const recentes: string[] = []
  for (let i = 0; i < 7; i++) recentes.push(montarVisualBrief('Era uma vez.', recentes).location)
  const [castelo, corredor] = ['medieval castle interior', 'stone corridor of the castle']
  expect(recentes).toEqual([castelo, castelo, corredor, castelo, castelo, castelo, corredor])
})
