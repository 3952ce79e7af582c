import { mkdir, readdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { createMicroShots } from '@/lib/storyboard/clock/micro-shots'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { createProfessionalStoryboard, requireStoryboard, saveProfessionalStoryboard } from '@/lib/storyboard/record'
import type { AlignedWord } from './aligned-words'
import { assignShotsToBeats } from './shot-words'
import { buildWordLockedBeats } from './word-beats'
import { repairExistingShotTiming } from './word-locked-timeline'

/** Words of 400 ms, one after the other from `from` on; "/" is a silence of a second. */
function speak(text: string, from = 0): AlignedWord[] {
  let clock = from
  const words: AlignedWord[] = []
  for (const word of text.split(' ')) {
    if (word === '/') clock += 1000
    else {
      words.push({ wordIndex: words.length, text: word, startMs: clock, endMs: clock + 400 })
      clock += 400
    }
  }
  return words
}

const block = (blockId: string, text: string, startMs: number, endMs: number, shots: number) =>
  ({
    blockId,
    text,
    ...timedSpan(startMs, endMs),
    status: 'done',
    shots: Array.from({ length: shots }, (_, i) => ({
      shotId: `${blockId}_${i + 1}`,
      ...timedSpan(startMs + i * 100, endMs),
      status: 'done',
      prompt: 'a lighthouse on a cliff at night',
      imagePath: null,
    })) as unknown as ShotStoryboard[],
  }) as BlocoStoryboard

test.each([
  ['one phrase where the others are too short', 'Ele foi. Viu o mar.', ['Ele foi. Viu o mar.']],
  ['a comma before a turn', 'O farol apagou, Mas o navio seguiu.', ['O farol apagou', 'Mas o navio seguiu.']],
  [
    'a name',
    'O velho Robert F. Scott morreu. D. Pedro chorou.',
    ['O velho Robert F. Scott morreu.', 'D. Pedro chorou.'],
  ],
  ['a comma at the end', 'O farol apagou, mas', ['O farol apagou, mas']],
])('phrases: %s', (_, text, phrases) => {
  const beats = buildWordLockedBeats(block('b', text, 0, 9000, 1), speak(text))
  expect(beats.map((beat) => beat.text)).toEqual(phrases)
})

const THREE = 'O farol ficou escuro. O navio bateu nas pedras. Ninguém soube do motivo.'

test('a picture comes a moment before its words, and pauses belong to the phrase before', () => {
  const words = speak(THREE.replaceAll('. ', '. / '))
  const beats = buildWordLockedBeats(block('b', THREE, 0, 9000, 3), words)
  expect(beats.map(({ speechStartMs, wallStartMs, wallEndMs }) => [speechStartMs, wallStartMs, wallEndMs])).toEqual([
    [0, 0, 2450],
    [2600, 2450, 5450],
    [5600, 5450, 9000],
  ])
  const silent = speak(THREE.replace('. ', '. / / '))
  expect(buildWordLockedBeats(block('b', THREE, 0, 9000, 3), silent).map((beat) => beat.isBridgeBeat)).toEqual([
    ...[false, true, false, false],
  ])
})

test.each([
  [1, ['O navio bateu nas pedras.']],
  [2, ['O farol ficou escuro.', 'Ninguém soube do motivo.']],
  [4, ['O farol ficou escuro.', 'O navio bateu nas pedras.', 'O navio bateu nas pedras.', 'Ninguém soube do motivo.']],
])('%i shots over three beats', (shots, texts) => {
  const own = block('b', THREE, 0, 9000, shots)
  const assigned = assignShotsToBeats(own, buildWordLockedBeats(own, speak(THREE)))
  expect(assigned.map((shot) => shot.sourceTextSpanText)).toEqual(texts)
})

test.each([
  ['part of a phrase', 'Ninguém soube'],
  ['a phrase that is too short by itself', 'Acabou.'],
])('shots that have their words keep them when one with %s has joined them', (_, joined) => {
  const own = block('b', THREE, 0, 9000, 4)
  const texts = ['O farol ficou escuro.', 'O navio bateu nas pedras.', joined, 'Ninguém soube do motivo.']
  for (const [i, text] of texts.entries()) {
    const time = timedSpan(i * 1800, (i + 1) * 1800)
    Object.assign(own.shots[i] ?? {}, time, { wordLocked: true, sourceTextSpan: { text, startMs: 0, endMs: 0 } })
  }
  const assigned = assignShotsToBeats(own, buildWordLockedBeats(own, speak(THREE)))
  expect(assigned.map(({ beatId }) => beatId.slice(-1))).toEqual(['1', '2', '3', '3'])
})

test('a sentence of two words takes no picture from the long one after it', () => {
  const text = `Ninguém voltou. ${'O navio seguiu pelo gelo durante meses '.repeat(4)}até parar.`
  const words = speak(text)
  const own = block('b', text, 0, words.at(-1)?.endMs ?? 0, 0)
  const heard = words.map(({ text: word, startMs, endMs }) => ({
    word,
    startSec: startMs / 1000,
    endSec: endMs / 1000,
  }))
  own.shots = createMicroShots(own, ['medium_action', 'close_detail', 'consequence', 'transition'], heard, 1.5)
  const assigned = assignShotsToBeats(own, buildWordLockedBeats(own, words))
  expect(assigned.map(({ beatId }) => beatId.slice(-1))).toEqual(['1', '2', '2', '2'])
})

async function project(slug: string, words: AlignedWord[], blocks: BlocoStoryboard[], totalSec: number) {
  const file = arquivoQV(slug, 'narration_alignment.json')
  await mkdir(path.dirname(file), { recursive: true })
  const heard = words.map(({ text, startMs, endMs }) => ({
    word: text,
    startSec: startMs / 1000,
    endSec: endMs / 1000,
  }))
  await writeFile(file, JSON.stringify({ words: heard }))
  await saveProfessionalStoryboard(slug, createProfessionalStoryboard(slug, '', blocks, totalSec, ''))
  return slug
}

test('repaired shots begin with their words and tile the narration to its end', async () => {
  const words = speak(THREE.replaceAll('. ', '. / '))
  const later = speak('O resto é silêncio agora', 9000)
  const blocks = [block('a', THREE, 0, 8950, 3), block('b', 'O resto é silêncio agora.', 9000, 11_600, 2)]
  const slug = await project('palavras', [...words, ...later], blocks, 12)
  const result = await repairExistingShotTiming(slug)
  expect(result).toMatchObject({ totalShotsProcessed: 5, differenceMs: 0, alignmentMethod: 'unknown' })
  expect(result.log).toContain('Diferença 400ms redistribuída entre 2 shots do último bloco.')

  const repaired = await requireStoryboard(slug)
  const shots = repaired.blocks.flatMap((b) => b.shots)
  expect(shots.slice(0, 4).map(({ startMs }) => startMs)).toEqual([0, 2450, 5450, 9000])
  for (const [i, shot] of shots.entries()) expect(shot.endMs).toBe(shots[i + 1]?.startMs ?? 12_000)
  expect(shots[1]).toMatchObject({ wordLocked: true, sourceTextSpan: { text: 'O navio bateu nas pedras.' } })
  expect(await readdir(path.dirname(arquivoQV(slug, 'x')))).toContain(path.basename(result.backupPath))
})

test('a last block that ends far from the narration is left alone and told', async () => {
  const slug = await project('longe', speak(THREE), [block('a', THREE, 0, 9000, 3)], 9.6)
  const { differenceMs, log } = await repairExistingShotTiming(slug)
  expect(differenceMs).toBe(600)
  expect(log).toContain('Aviso: diferença grande (600ms) no último bloco. Verifique o alinhamento.')
})
