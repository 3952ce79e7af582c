import { expect, test } from 'vitest'
import { casarComTomadas } from './casar-externos'

test.each<[string, string[], number, ReturnType<typeof casarComTomadas>]>([
  [
    'the last number of a name counts',
    ['cena_010.mp4', 'cena_02.mp4', 'take_3_v1.mov', 'final.mp4'],
    3,
    { porTomada: ['take_3_v1.mov', 'cena_02.mp4', undefined], extras: ['cena_010.mp4'], duplicados: [] },
  ],
  [
    'without numbers the order of the names does',
    ['final.mov', 'intro.mp4', 'meio.mp4', 'sobra.mp4'],
    3,
    { porTomada: ['final.mov', 'intro.mp4', 'meio.mp4'], extras: [], duplicados: [] },
  ],
  [
    'the first of a number is taken, and all that share it are named',
    ['clip_0.mp4', 'clip_12.mp4', 'clip_12.mov', 'take01.mov', 'take1.mp4', 'a.mp4', 'b.mp4'],
    2,
    {
      porTomada: ['take01.mov', undefined],
      extras: ['clip_12.mp4', 'clip_12.mov'],
      duplicados: ['clip_12.mp4', 'clip_12.mov', 'take01.mov', 'take1.mp4'],
    },
  ],
])('%s', (_, arquivos, total, esperado) => {
  expect(casarComTomadas(arquivos, total)).toEqual(esperado)
})
