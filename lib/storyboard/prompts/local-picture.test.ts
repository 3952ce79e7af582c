import { expect, test } from 'vitest'
import { agesOf } from './line-ages'
import { createLocalPictures } from './local-picture'

test.each([
  ['a story goes on in its age', ['Em 1942 a cidade caiu.', 'O rio gelou.'], ['1940s', '1940s']],
  [
    'a flashback leaves no century behind',
    ['Em 1943 a fábrica abriu.', 'No século I, os romanos já usavam sal.', 'O sal chega em sacos.'],
    ['1940s', '1st century', undefined],
  ],
  [
    'the first year of an old story',
    ['Em 1922 acharam a tumba.', 'O rei viveu há três mil anos atrás.'],
    ['1920s', undefined],
  ],
  [
    'a find of today',
    ['Em 1755 a torre caiu.', 'Em 1998 acharam o sino.', 'O sino calou.'],
    ['18th century', '1990s', undefined],
  ],
  [
    'a line that ends in the present',
    ['Em 1755 a torre caiu.', 'O rio subiu. Hoje, a igreja', 'está aberta.'],
    ['18th century', '18th century', 'present day'],
  ],
  [
    'a look back',
    ['Em 1992 o prédio queimou.', 'Em 1942, ele já tinha queimado.', 'O fogo durou.'],
    ['1990s', '1940s', '1990s'],
  ],
  [
    'a history of many ages',
    ['Em 1306 fizeram óculos.', 'A', 'B', 'C', 'Em 1608 fizeram lentes.', 'Em 1888 fizeram lupas.', 'D'],
    ['14th century', '14th century', '14th century', undefined, '17th century', '19th century', '19th century'],
  ],
  ['counted years later', ['Em 1924 eles sumiram.', 'Vinte e nove anos depois, veio a corda.'], ['1920s', '1950s']],
  ['an early year', ['Em junho de 793, na noite de 26, veio o navio.', 'Ele partiu.'], ['8th century', '8th century']],
  ['decades later', ['Em 1897 a igreja caiu.', 'Décadas depois, veio a represa.'], ['19th century', undefined]],
])('%s', (_, lines, ages) => {
  expect(agesOf(lines)).toEqual(ages)
})

/** The first picture of each line. */
function picturesOf(lines: readonly string[], whereabouts = '', title = ''): (string | undefined)[] {
  const composed = createLocalPictures(
    lines.map((line) => ({ line, role: 'medium_action' })),
    whereabouts,
    title,
  )
  return lines.map((_, i) => composed(i).next().value as string | undefined)
}

test('a line that names nothing shows what the story is about, and no two neighbours are alike', () => {
  const lines = ['O trem parou na ponte.', 'Ninguém sabia por quê.', 'Foi assim por anos.', 'O trem e a ponte caíram.']
  expect(picturesOf(lines, 'Lisbon')).toEqual([
    'Medium shot of train, bridge, Lisbon',
    'Medium shot of train, Lisbon',
    'Medium shot of train, bridge, Lisbon',
    'Medium shot of train, bridge, Lisbon',
  ])
})

test('a name and a turn of phrase may begin in one line and end in the next', () => {
  const lines = ['Em julho, Fridtjof', 'Nansen parou diante da ponta', 'do iceberg do problema.']
  expect(picturesOf(lines)).toEqual(lines.map(() => 'Medium shot of Fridtjof Nansen'))
})

test.each([
  ['what the narration comes back to', '', 'Ontem Pedro Rocha comprou um piano.', 'Medium shot of piano'],
  ['of whom the title tells', 'Maria Lima', 'Ontem ela comprou um piano.', 'Medium shot of Maria Lima'],
  ['what the title names', 'A ponte', 'Ontem ela comprou um piano.', 'Medium shot of bridge'],
])('a line that names nothing shows %s', (_, title, first, picture) => {
  const lines = [first, 'Ninguém sabia por quê.', 'O piano caiu da ponte.']
  expect(picturesOf(lines, '', title)[1]).toBe(picture)
})

test('where a line happens yields to what is seen there', () => {
  const lines = ['No porto, um farol guiava os navios.', 'As ruas estavam cobertas de bandeiras.']
  expect(picturesOf(lines)).toEqual(['Medium shot of harbor, lighthouse', 'Medium shot of flags'])
})

test('nothing is shown in an age that did not have it, nor in one that is only mentioned', () => {
  const lines = [
    'Em 1727 o café chegou.',
    'Depois, a ferrovia.',
    'Em 1942 a torre caiu.',
    'Já se falava disso em 1791.',
  ]
  expect(picturesOf(lines)).toEqual([
    'Medium shot of coffee, 18th century',
    'Medium shot of railway',
    'Medium shot of falling tower, 1940s',
    'Medium shot of falling tower, 1940s',
  ])
})

test('four monks in a row are not four times their beads', () => {
  const lines = [
    'O navio parou no gelo.',
    ...['João', 'Pedro', 'Paulo', 'André'].map((name) => `Em julho um monge viu ${name}.`),
  ]
  const pictures = picturesOf(lines)
  const beads = lines.filter((_, i) => /beads/.test(pictures[i] ?? ''))
  expect(beads).toEqual(['Em julho um monge viu João.'])
})
