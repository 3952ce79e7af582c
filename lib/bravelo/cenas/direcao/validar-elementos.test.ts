/*
 * Runs made-up model entries through validarElementosCena and compares the whole list it returns,
 * action first. Each test opens an episode of its own, whose prop counts, action memory and scene
 * number carry over from one call to the next, so the order of calls inside a test matters.
 * Console output is silenced, and the error spy also tells why an action was refused.
 */
import { expect, test, vi } from 'vitest'
import { criarMemoriaAcoes } from './memoria-acoes'
import { validarElementosCena } from './validar-elementos'

vi.spyOn(console, 'log').mockImplementation(() => {})
vi.spyOn(console, 'warn').mockImplementation(() => {})
const erros = vi.spyOn(console, 'error').mockImplementation(() => {})

/** The scenes of one episode, one after the other. */
function criarEpisodio() {
  const props = new Map<string, number>()
  const memoria = criarMemoriaAcoes()
  let cena = 0
  return (action: unknown, ...objetos: unknown[]) =>
    validarElementosCena({ action, props: objetos }, cena++, props, memoria)
}

const PADRAO = 'standing thoughtfully with arms crossed'

// Undefined in the second column means that the action comes back unchanged, through the default
// of desenhada. The row with caps and a manufactory passes because cap and man count as whole
// words only; in the row with two crowds just the first one is qualified.
test.each([
  ['kneading dough on a floured wooden table.', 'kneading dough on a floured wooden table'],
  ['hand-rolling croissants beside a warm oven', undefined],
  ['sitting under a showcase of caps in a manufactory', 'sitting under a showcase of caps in a manufactory'],
  ['resting both elbows on the table, chin in hand, eyes closed', undefined],
  ['walking past a crowd outside the crowd barrier', 'walking past a blurred distant crowd outside the crowd barrier'],
  ['watching a distant crowd from the window', undefined],
])('%s can be drawn', (acao, desenhada = acao) => expect(criarEpisodio()(acao)).toEqual([desenhada]))

// The rows on length miss their bound by one: walking, nineteen times very and slowly make 21
// words against 20, and baking bread alone has 3 against 4.
test.each([
  ['shaking hands with the boss in a doorway', 'CONTATO FÍSICO'],
  ['talking with a customer beside the counter', 'verbo de interação'],
  ['hands resting on a wooden table', 'ação inválida'],
  ['holding a cup in one hand, the other hand open', 'ação inválida'],
  ['standing below two framed certificates on a wall', 'ação inválida'],
  ['woman leaning over a wooden workbench', 'ação inválida'],
  ['putting on a white apron beside the oven', 'ação inválida'],
  ['sitting at a table, a lamp, a cup, a chair', 'ação inválida'],
  [`walking ${'very '.repeat(19)}slowly`, 'ação inválida'],
  ['baking bread alone', 'ação inválida'],
  [undefined, 'ação inválida'],
])('%s is replaced: %s', (acao, motivo) => {
  expect(criarEpisodio()(acao)).toEqual([PADRAO])
  expect(erros.mock.lastCall?.[0]).toContain(motivo)
})

test('an action comes back only after five others, and a stock pose only twice', () => {
  const dirigir = criarEpisodio()
  const acoes = [1, 2, 3, 4].map((andar) => `climbing the stairs to floor ${andar}`)
  expect(dirigir('leaning on a wall, arms crossed')[0]).toContain('leaning')
  // Has the same key as the action before once case and signs are gone, so a fallback steps in,
  // and its own crossed arms bring that pose to two.
  expect(dirigir('Leaning on a wall - arms crossed!')).toEqual([PADRAO])
  expect(dirigir('sitting on a crate with arms crossed')).toEqual(['sitting calmly, hands resting on the table'])
  for (const acao of acoes) expect(dirigir(acao)).toEqual([acao])
  // The memory now holds the sitting fallback and the four climbs. The first fallback has crossed
  // arms, already used twice, and the second is still recent, which leaves the third.
  expect(dirigir(acoes[0])).toEqual(['leaning against a wall, looking straight ahead'])
})

test('props: one that tells the time, none in a third scene, none with letters', () => {
  const dirigir = criarEpisodio()
  expect(dirigir('looking at an old watch near the door', 'wall clock', 'brass lamp')).toEqual([
    'looking at an old watch near the door',
    'brass lamp',
  ])
  // The list is cut to two entries before repeats are removed, so the tin cup is never looked at.
  // The lamp has now been in two scenes.
  expect(dirigir('sweeping the floor of the shop', 'Brass lamp', 'brass lamp', 'tin cup').slice(1)).toEqual([
    'Brass lamp',
  ])
  expect(dirigir('opening a window to the street', 'brass lamp', 'shop sign', 'neon tube').slice(1)).toEqual([])
  const aoLonge = 'blurred crowd with varied hairstyles'
  expect(dirigir('carrying a crate up the stairs', 'a small crowd', aoLonge).slice(1)).toEqual([aoLonge])
  expect(dirigir('carrying a sack down the stairs', 'a lamp of five or six words', 7, null).slice(1)).toEqual([])
})
