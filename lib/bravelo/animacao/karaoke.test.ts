/*
 * Writes captions with salvarASSKaraoke into a folder that isn't there yet, reads the file back
 * and checks its Dialogue lines for grouping, colours and times.
 */
import { mkdtemp, readFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import type { PalavraTranscrita } from '@/comum/bravelo'
import { salvarASSKaraoke } from './karaoke'

async function escrever(palavras: PalavraTranscrita[]): Promise<string> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'karaoke-'))
  return readFile(await salvarASSKaraoke(palavras, 1280, 720, path.join(pasta, 'nova', 'legendas.ass')), 'utf8')
}
const eventos = (roteiro: string) => roteiro.split('\n').filter((linha) => linha.startsWith('Dialogue'))

test('four words are shown at a time, the spoken one in yellow', async () => {
  const palavras = 'um dois {três} quatro cinco seis sete oito nove'.split(' ')
  // The odd fractions show the rounding to hundredths: the second word runs from 1.125 to 1.996 s
  // and is written as 1.13 to 2.00.
  const roteiro = await escrever(palavras.map((word, i) => ({ word, startSec: i + 0.125, endSec: i + 0.996 })))
  // 43 is 6% of the height, 43.2 rounded; the 72 in the next check is 10% of it, the vertical
  // margin.
  expect(roteiro).toContain('Style: Default,Arial Black,43,&H00FFFFFF&,&H000000FF&,&H00000000&,&H00000000&,1,')
  expect(roteiro).toContain(',100,100,0,0,1,4,1,2,40,40,72,1\n')
  const linhas = eventos(roteiro)
  expect(linhas).toHaveLength(9)
  expect(linhas[1]).toBe(
    'Dialogue: 0,0:00:01.13,0:00:02.00,Default,,0,0,0,,{\\c&H00FFFFFF&}um {\\c&H0000D7FF&}dois {\\c&H00FFFFFF&}\\{três\\} {\\c&H00FFFFFF&}quatro',
  )
  // The ninth word opens a third group and stands there alone.
  expect(linhas[8]).toMatch(/,,\{\\c&H0000D7FF&\}nove$/)
})

test('a word without a length has no moment of its own, and two captions never stand above each other', async () => {
  const linhas = eventos(
    await escrever([
      { word: 'a', startSec: 0, endSec: 1.4 },
      { word: 'b', startSec: 1, endSec: 1 },
      { word: 'c', startSec: 1, endSec: 2 },
    ]),
  )
  // The slice cuts out start and end. The first word ends at 1.00 instead of 1.40, where the next
  // one starts.
  expect(linhas.map((linha) => linha.slice(12, 33))).toEqual(['0:00:00.00,0:00:01.00', '0:00:01.00,0:00:02.00'])
  expect(linhas[0]).toContain('b')
})

test('without words there is a file without captions', async () => {
  expect(await escrever([])).toMatch(/Effect, Text\n$/)
})
