/*
 * Pins down how sentence lengths turn into scene lengths under the default bounds of 5 and 8
 * seconds, and when a mismatched total is refused. The sentences follow each other without pauses,
 * so their lengths alone decide the result.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { segmentarCenas } from './segmentar-cenas'

// A spy is itself a function, and vitest runs a function returned by beforeEach as cleanup, so
// void discards it.
beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}))

/** Sentences of these lengths, in seconds, one after the other. */
function frasesDe(...duracoes: number[]) {
  let fimMs = 0
  return duracoes.map((duracao, i) => {
    const inicioMs = fimMs
    fimMs += duracao * 1000
    return { texto: `Frase ${i}.`, inicioMs, fimMs }
  })
}

// In 6, 3, 6 the middle sentence finds the first scene full and, being short, takes in the next
// one: 9. Texts are compared too, so that no sentence is lost or moved.
test.for([
  ['grow to the minimum', [3, 3, 3, 3], [6, 6]],
  ['pass the ceiling rather than stay under the minimum', [4, 5], [9]],
  ['leave a long sentence alone', [4, 10, 4], [4, 10, 4]],
  ['have nobody to join', [3], [3]],
  ['take the next sentence where the last scene is full', [6, 3, 6], [6, 9]],
  ['join the last scene at the end', [6, 6, 2.5], [6, 8.5]],
  ['pass over a long sentence', [2, 10, 2, 3], [2, 10, 5]],
  ['do not exist', [], []],
] as const)('short scenes %s', ([, duracoes, esperadas]) => {
  const frases = frasesDe(...duracoes)
  const cenas = segmentarCenas(frases)
  expect(cenas.map(({ duracao }) => duracao)).toEqual(esperadas)
  expect(cenas.map(({ texto }) => texto).join(' ')).toBe(frases.map(({ texto }) => texto).join(' '))
})

test('scenes that leave a part of the narration out are refused', () => {
  // The scenes add up to 12000 ms: a difference of 50 ms still passes, one of 51 does not.
  expect(segmentarCenas(frasesDe(6, 6), 5, 8, 12_050)).toHaveLength(2)
  expect(() => segmentarCenas(frasesDe(6, 6), 5, 8, 12_051)).toThrow(
    'difere da duração total do áudio (12051ms) em 51ms',
  )
})
