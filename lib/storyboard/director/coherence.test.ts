/*
 * Pins down the coherence checks with short narrations and prompts, run against the real word
 * lists. Changing a term, a priority or a threshold can therefore break a row here. Most tests are
 * tables in which neighbouring rows differ in the one detail that turns the result.
 */
import { expect, test } from 'vitest'
import type { StoryboardProfissional } from '@/comum/storyboard'
import {
  buildFluxNegativePrompt,
  chooseBestDocumentaryVisualRole,
  detectIncoherentShots,
  isHumanPresenceNecessary,
  validateDocumentaryCoherence,
  validateThemeCoherence,
  validateVisualInformationGain,
} from './coherence'

// Without recent types radar wins with 92. Used recently it falls to 72, and the tunnel's 90 wins;
// as the oldest of four types it is outside the last three and has 92 again. Map and diagram tie
// at 88, which the earlier rule takes.
test.each([
  ['Nada a ver aqui', [], 'generic_environment'],
  ['O gelo cobre tudo', [], 'polar_landscape'],
  ['O radar revelou um túnel sob o gelo', [], 'radar_scan_visualization'],
  ['O radar revelou um túnel sob o gelo', ['radar_scan_visualization', 'blueprint'], 'tunnel_interior'],
  ['O radar revelou um túnel', ['radar_scan_visualization', 'a', 'b', 'c'], 'radar_scan_visualization'],
  ['Um mapa e um diagrama', [], 'location_map'],
  ['O mapa do Project Iceworm', ['blueprint'], 'location_map'],
  ['Os cientistas mediram', [], 'generic_environment'],
])('%s, after %o: %s', (narration, recent, type) => {
  expect(chooseBestDocumentaryVisualRole(narration, '', recent)).toBe(type)
})

// The last two rows show how far a negation reaches: "no people" ends at its comma, and "without
// soldiers" at the spaced dash, so the rifle behind it still counts.
test.each([
  ['soldiers marching across the ice', 'O gelo avança', ['unjustified weapon/soldier', 'unjustified human crowd']],
  ['soldiers marching across the ice', 'Então a equipe parou', ['unjustified weapon/soldier']],
  ['a rifle on a table', 'Eles dispararam', []],
  ['the battle of the bay', 'Em batalha', ['combat/action']],
  ['guns and soldierly vagueness', '', []],
  ['a vague shape', '', ['low-information']],
  ['a bunker door, no people, no weapons, no combat, natural light', 'A base parou', []],
  ['a trench without soldiers - a rifle in the mud', 'A base parou', ['unjustified weapon/soldier']],
])('"%s" for "%s" has issues %o', (prompt, narration, issues) => {
  // The whole array is compared, so an extra issue or another order fails the row too.
  const found = validateDocumentaryCoherence(prompt, narration).issues
  expect(found).toEqual(issues.map((issue) => expect.stringContaining(issue)))
})

test('people are needed where the narration names who works', () => {
  expect(isHumanPresenceNecessary('Os cientistas mediram o gelo')).toBe(true)
  expect(isHumanPresenceNecessary('O gelo foi medido')).toBe(false)
})

test('incoherent shots are reported with their weight; shots without a prompt are not judged', () => {
  const shots = [
    { shotId: 'a', promptFinalEn: 'armed group of men' },
    { shotId: 'b' },
    { shotId: 'c', promptFinalEn: 'a gun' },
  ]
  // The cast allows a storyboard with just the fields that the check reads. "A vila" names neither
  // people nor fighting, so it excuses nothing.
  const storyboard = { blocks: [{ blockId: 'x', text: 'A vila', shots }] } as unknown as StoryboardProfissional
  expect(detectIncoherentShots(storyboard).map(({ shotId, severity }) => [shotId, severity])).toEqual([
    ['a', 'medium'],
    ['c', 'high'],
  ])
})

// Vocabulary is cut out of the prompt before the climate check: "ice machine" goes, "glacier"
// stays and is reported. In the last row "Sahara" would permit a desert, but forbidden biomes are
// checked first.
test.each([
  ['snow on the canopy', { dominantBiome: 'Amazon rainforest' }, '("snow") em projeto não-polar'],
  ['icebergs', { dominantBiome: 'Amazon rainforest' }, undefined],
  ['a river bend, no snow', { dominantBiome: 'Amazon rainforest' }, undefined],
  ['a wall of ice', { dominantBiome: 'open ocean', concreteVisualVocabulary: ['ice', 'steel'] }, undefined],
  ['snow on the ridge', { geography: ['Arctic tundra'] }, undefined],
  ['sand dunes', { predominantClimate: ['humid'] }, '("dunes") em projeto não-desértico'],
  ['an ice machine', { concreteVisualVocabulary: ['ice machine'] }, ''],
  ['an ice machine on a glacier', { concreteVisualVocabulary: ['ice machine'] }, '"glacier"'],
  ['a desert (at noon)', { dominantBiome: 'Sahara', forbiddenBiomes: ['x', 'city', 'Desert'] }, 'projeto: "Desert"'],
])('%s in %o: %s', (prompt, context, reason) => {
  // An empty reason counts like an undefined one: the prompt has to pass.
  const expected = reason ? { ok: false, reason: expect.stringContaining(reason) } : { ok: true }
  expect(validateThemeCoherence(prompt, context)).toEqual(expected)
})

test('a prompt gains by what the last four did not show', () => {
  // Five prompts, so the matching first one falls outside the last four and the gain is "high";
  // cut to four, it counts again. Sharing two words of three has to exceed 0.65, and two of four
  // has to land between 0.4 and 0.65.
  const old = ['granite harbor lantern', 'a b c d', 'x', 'y', 'z']
  expect(validateVisualInformationGain('granite harbor lantern', old)).toBe('high')
  expect(validateVisualInformationGain('granite harbor lantern', old.slice(0, 4))).toBe('low')
  expect(validateVisualInformationGain('granite harbor copper', old.slice(0, 1))).toBe('low')
  expect(validateVisualInformationGain('granite harbor copper anchor', old.slice(0, 1))).toBe('medium')
  expect(validateVisualInformationGain('', [])).toBe('high')
})

test('the negative prompt follows what the narration allows', () => {
  // The first 65 entries are the constant part, 34 of them from the lists for weapons, style and
  // quality and the rest from the shared defect lists. A term added to any of these shifts the
  // positions below.
  const fixed = buildFluxNegativePrompt(true, true, 'blueprint').split(', ')
  expect(fixed.slice(65)).toEqual(['subtitles', 'captions', 'interface elements'])
  expect(new Set(fixed).size).toBe(68)
  const strict = buildFluxNegativePrompt(false, false, 'reactor_room')
  expect(strict.split(', ').slice(65, 68)).toEqual(['people', 'person', 'human figure'])
  expect(strict).toMatch(/armed figure, readable text, labels, subtitles, captions, interface elements$/)
})
