/*
 * Checks the two rewrites of prompt text against pairs of input and exact output: one swaps things
 * that carry letters for plain ones, the other strips harmful words and mends the commas left
 * behind.
 */
import { expect, test, vi } from 'vitest'
import { limparPromptFinal, sanitizeTextTriggers } from './limpeza'

vi.spyOn(console, 'log').mockImplementation(() => {})

test.each([
  ["the baker's table and the chef's knife", "the baker's table and the chef's knife"],
  ["a wall that says 'OPEN' in red", 'a wall that says  in red'],
  ['a cup with “best boss” on it', 'a cup with  on it'],
  ['two campaign posters with text', 'two colorful decorative posters with abstract shapes'],
  ['a protest sign near a design desk', 'a plain solid-color placards near a design desk'],
  ['monitor with simple colorful chart', 'screen with an abstract colorful chart'],
  ['a monitor displaying numbers', 'a screen with an abstract colorful chart'],
  ['blue cap with sponsor logo', 'blue cap with plain colored decal shape'],
  ['clipboard with notes', 'plain clipboard with blank paper'],
  ['plain whiteboard', 'plain whiteboard'],
  ['stadium scoreboard', 'stadium abstract colorful scoreboard graphic with no readable numbers or text'],
])('%s has no letters to draw, however often it is rewritten', (texto, limpo) => {
  expect(sanitizeTextTriggers(texto)).toBe(limpo)
  // A second pass must change nothing: the pattern tries its own replacement first, so "plain
  // whiteboard" is matched whole and does not grow into "plain plain whiteboard".
  expect(sanitizeTextTriggers(limpo)).toBe(limpo)
})

// Removals leave gaps, so "a room , , paper," has to end as "a room, paper"; word borders keep
// "extraordinary" whole although "extra" is struck out.
test.each([
  ['a room (if possible), , blank paper, ', 'a room, paper'],
  ['scoreboard graphic with no readable numbers or text, a lamp', 'scoreboard graphic, a lamp'],
  ['a street without cars, no people, extraordinary anatomy', 'a street cars, people, extraordinary'],
  ['specifically showing: a bearded man, five fingers', 'a man, five'],
])('%s is cleaned', (texto, limpo) => expect(limparPromptFinal(texto, 'padeiro')).toBe(limpo))
