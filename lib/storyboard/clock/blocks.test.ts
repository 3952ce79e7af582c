import { expect, test } from 'vitest'
import type { BlocoStoryboard } from '@/comum/storyboard'
import { alinhamentoProporcional } from '@/lib/narracao/alinhamento'
import { extractTimedNarrativeBlocks } from './blocks'
import { createMicroShots } from './micro-shots'
import { assignRoles } from './roles'

/** Sentences of these spans in seconds, each with its text; the last one ends the narration. */
const narration = (...sentences: [string, number, number][]) => ({
  words: [],
  sentences: sentences.map(([text, startSec, endSec]) => ({ text, startSec, endSec })),
  totalDurationSec: sentences.at(-1)?.[2] ?? 0,
})

const blocksOf = (...sentences: [string, number, number][]) => extractTimedNarrativeBlocks(narration(...sentences))

/** Every edge where a shot does not begin where the one before ended, the narration's own ends included. */
function openEdges(blocks: BlocoStoryboard[], totalMs: number) {
  const spans = blocks.flatMap((block) => block.shots)
  const ends = [0, ...spans.map(({ endMs }) => endMs)]
  const starts = [...spans.map(({ startMs }) => startMs), totalMs]
  return starts.filter((start, i) => start !== ends[i] || !Number.isInteger(start))
}

const LONG = 'Uma frase comprida sobre as muralhas da vila antiga'

test('sentences part where the voice rests for 0.6 s', () => {
  expect(blocksOf([`${LONG}.`, 0, 4.1], [`${LONG}!`, 4.7, 9]).map(({ endMs }) => endMs)).toEqual([4700, 9000])
  expect(blocksOf([`${LONG}.`, 0, 4.1], [`${LONG}!`, 4.69, 9])).toHaveLength(1)
  expect(blocksOf()).toEqual([])
})

test('a long passage is cut where the thought turns, else between its sentences', () => {
  const [first, second] = blocksOf([`${LONG}, mas ninguém a viu.`, 0, 15], [`${LONG}.`, 15, 30])
  expect([first?.text, second?.text]).toEqual([`${LONG},`, `mas ninguém a viu. ${LONG}.`])
  const plain = blocksOf([`${LONG}.`, 0, 6], [`${LONG} e sobre as pontes e as torres do lugar.`, 6, 30])
  expect(plain.map(({ text }) => text.length)).toEqual([LONG.length + 1, LONG.length + 40])
  expect(plain[0]?.endMs).toBe(Math.round((30_000 * (LONG.length + 1)) / (2 * LONG.length + 42)))
})

test('a passage that is cut in two is cut at the word with which its second part begins', () => {
  const text = `${LONG}, mas ninguém a viu. ${LONG}.`
  // Spoken slowly at first: in proportion to the letters the cut would come three seconds too early.
  const words = text
    .split(' ')
    .map((word, i) => ({ word, startSec: Math.min(2 * i, 9 + i), endSec: Math.min(2 * i + 1, 10 + i) }))
  const sentences = [{ text, startSec: 0, endSec: 32 }]
  const [, second] = extractTimedNarrativeBlocks({ words, sentences, totalDurationSec: 32 })
  expect(second).toMatchObject({ text: expect.stringMatching(/^mas/), startTime: words[9]?.startSec })
})

test('what lasts under two seconds joins the block before, except at the start', () => {
  const blocks = blocksOf(['Era cedo.', 0, 0.8], [`${LONG}.`, 1.5, 9], ['Silêncio.', 10, 11.2])
  expect(blocks.map(({ text, startMs, endMs, shotCount }) => [text, startMs, endMs, shotCount])).toEqual([
    ['Era cedo.', 0, 1500, 1],
    [`${LONG}. Silêncio.`, 1500, 11_200, 3],
  ])
})

test.each([
  ['in the first minute', 40, 50.5, LONG, 4],
  ['later', 70, 80.5, LONG, 3],
  ['that lasts', 70, 130, LONG, 10],
  ['of a climax that lasts', 70, 130, `${LONG}, um segredo`, 12],
])('pictures of a block %s', (_, start, end, text, shots) => {
  expect(blocksOf([`${LONG}.`, 0, start - 1], [text, start, end]).at(-1)?.shots).toHaveLength(shots)
})

test('roles follow the words, and a block does not open as the last one closed', () => {
  const fresh =
    'establishing_context medium_action close_detail transition human_reaction strategic_map geographic_location'
  expect(assignRoles(7, LONG, 'normal').join(' ')).toBe(fresh)
  expect(assignRoles(1, LONG, 'normal', 'establishing_context')).toEqual(['aerial_overview'])
  expect(assignRoles(2, 'o avião e o mapa', 'normal', 'aerial_overview')[0]).toBe('geographic_location')
  expect(assignRoles(4, 'O relatório sobre o subterrâneo causou espanto', 'normal')).toEqual([
    'establishing_context',
    'archival_document',
    'underground_cutaway',
    'consequence',
  ])
  const many = assignRoles(40, LONG, 'climax')
  expect(many.filter((role, i) => role === many[i - 1])).toEqual([])
})

test('shots share their block by sentences, to the millisecond', () => {
  const block = {
    blockId: 'block_001',
    text: 'Uma frase curta. Outra frase, que é bem mais longa.',
    startMs: 1000,
    endMs: 6000,
  }
  const tight = createMicroShots(block, ['transition', 'transition', 'transition'], [], 2)
  expect(tight.map(({ durationMs }) => durationMs)).toEqual([1351, 1351, 2298])
  const shots = createMicroShots({ ...block, endMs: 21_000 }, ['transition', 'transition'], [], 2)
  expect(shots.map(({ durationMs }) => durationMs)).toEqual([6400, 13_600])
  expect(shots.map(({ sourceTextSpan }) => sourceTextSpan)).toEqual([
    { text: 'Uma frase curta.', startMs: 1000, endMs: 7400 },
    { text: 'Outra frase, que é bem mais longa.', startMs: 7400, endMs: 21_000 },
  ])
})

test('an excerpt ends with its phrase, no word is shown twice, and each picture comes with its own', () => {
  const text = 'Era noite na vila. Ao longe, o mar rugia.'
  const words = text.split(' ').map((word, i) => ({ word, startSec: i * 0.85, endSec: (i + 1) * 0.85 }))
  const block = { blockId: 'block_001', text, startMs: 0, endMs: 9000 }
  const shots = createMicroShots(block, ['transition', 'transition', 'transition'], words, 2)
  expect(shots.map(({ sourceTextSpan, startMs }) => [sourceTextSpan.text, startMs])).toEqual([
    ['Era noite', 0],
    ['na vila.', 1700],
    ['Ao longe, o mar rugia.', 3400],
  ])
})

test('an hour of narration becomes pictures of a few seconds that tile it, quickly', () => {
  const sentence =
    'A muralha da cidade cercava o porto, mas o mapa do rei mostrava outro caminho para as naus da frota.'
  const alignment = alinhamentoProporcional(Array(440).fill(sentence).join(' '), 3600.037)
  const before = process.cpuUsage() // a busy machine makes it wait, not work
  const blocks = extractTimedNarrativeBlocks(alignment)
  expect(process.cpuUsage(before).user).toBeLessThan(3_000_000)

  const shots = blocks.flatMap((block) => block.shots)
  expect(openEdges(blocks, 3_600_037)).toEqual([])
  expect(shots.length).toBeGreaterThan(900)
  expect(Math.max(...shots.map(({ durationMs }) => durationMs))).toBeLessThan(8000)
  const shown = shots.map(({ sourceTextSpan }) => sourceTextSpan.text).join(' ')
  expect(shown).toBe(alignment.words.map(({ word }) => word).join(' '))
})
