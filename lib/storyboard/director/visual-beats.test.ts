import { expect, test } from 'vitest'
import { extractVisualBeats } from './visual-beats'

const beats = (text: string, startMs = 0, endMs = 9000) => extractVisualBeats({ blockId: 'b', text, startMs, endMs })

test('a block is cut where the thought turns, each part timed by its length', () => {
  const text = 'O radar penetrou a camada de gelo, mas ninguém esperava aquilo. Sim. Encontraram uma estrutura.'
  const found = beats(text, 1000, 10_000)
  expect(found.map(({ text }) => text)).toEqual([
    'O radar penetrou a camada de gelo',
    'mas ninguém esperava aquilo.',
    'Encontraram uma estrutura.',
  ])
  expect(found.map(({ startMs, endMs }) => [startMs, endMs])).toEqual([
    [1000, 4414],
    [4414, 7311],
    [7311, 10_000],
  ])
  expect(found).toMatchObject([
    { beatId: 'b_beat_01', verb: 'penetrou', narrativeFunction: 'establish_location', importance: 'low' },
    { narrativeFunction: 'narrative_contrast', verb: 'show' },
    { narrativeFunction: 'conclude_thought', importance: 'high', verb: 'encontrar' },
  ])
  expect(found[0]?.visualAction).toBe('Radar waves visually penetrating downward through ice layers')
})

test('a name with an initial or a title stays whole', () => {
  const sentences = ['O capitão Robert F. Scott chegou ao polo.', 'O imperador D. Pedro soube tarde.']
  expect(beats(sentences.join(' ')).map(({ text }) => text)).toEqual(sentences)
})

test('a short text is one beat, an empty one none', () => {
  expect(beats('Sim.')).toMatchObject([{ text: 'Sim.', endMs: 9000, narrativeFunction: 'conclude_thought' }])
  expect(beats('Sim.')[0]?.visualAction).toBe('Documentary shot showing: Sim.')
  expect(beats('  ')).toEqual([])
})
