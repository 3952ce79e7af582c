import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { impressao } from '@/comum/hash'
import { contarPalavras } from '@/comum/texto'
import { iniciarSimulador } from '@/simulador/iniciar'

const { env, falhar, pedidos, limpar, parar } = await iniciarSimulador()
for (const [nome, valor] of Object.entries(env)) vi.stubEnv(nome, valor)
const { decuparRoteiro, responderDecupagem } = await import('./decupar')
const { decuparHistoriaLonga } = await import('./historia-longa')
beforeEach(limpar)
afterAll(parar)

const FRASES = [
  'A cozinheira preparava o pão na cozinha do castelo.',
  'Lá fora, a neve cobria devagar o telhado do estábulo.',
  'Um viajante bateu três vezes no portão do castelo.',
  'Ninguém sabia de onde ele vinha, nem por que sorria.',
  'O velho monge acendeu uma vela e abriu o livro.',
]
/** So many different sentences, with a blank line after each fifth. */
const historia = (frases: number): string =>
  Array.from({ length: frases }, (_, i) => `${FRASES[i % 5]?.slice(0, -1)} na noite ${i}.${i % 5 === 4 ? '\n\n' : ' '}`)
    .join('')
    .trim()

const emUmaLinha = (texto: string) => texto.replace(/\s+/g, ' ').trim()
const narrado = ({ cenas }: { cenas: { narracao: string }[] }) => emUmaLinha(cenas.map((c) => c.narracao).join(' '))

test('a story of 10,000 words is cut in under a second, and not a word of it is lost', async () => {
  const roteiro = historia(850)
  expect(contarPalavras(roteiro)).toBeGreaterThan(10_000)
  const antes = process.cpuUsage() // a busy machine makes it wait, not work
  const episodio = await decuparHistoriaLonga(roteiro)
  expect(process.cpuUsage(antes).user).toBeLessThan(1_000_000)
  expect(narrado(episodio)).toBe(emUmaLinha(roteiro))
  expect(pedidos()).toEqual([])
})

test('one passage gives one whole scene', async () => {
  const [cena] = (await decuparHistoriaLonga(`${FRASES[0]}\n\n${historia(60)}`)).cenas
  expect(cena).toMatchObject({
    estimatedDurationSec: 5,
    sceneClarityScore: 100,
    promptAnimacao:
      'gentle parallax drift left, flames gently flickering, warm indoor castle kitchen mood, calm sleep story pace, no cuts, continuous smooth loop',
    visualNotes:
      'Cena de 5s — composição de cena completa, quem/onde/o quê visíveis imediatamente. Ritmo de história para dormir medieval. Framing estável, sem texto.',
    visualBrief: {
      who: 'a medieval cook in a linen apron',
      keyObjects: [
        'freshly baked round bread loaves',
        'large stone fireplace with burning logs',
        'iron pots over fire',
        'wooden preparation table',
        'clay jugs and bowls',
      ],
      motionCues: ['flames gently flickering', 'soft smoke wisps rising'],
    },
  })
  expect(cena?.tomadas).toHaveLength(1)
})

/** A model that leaves out sentences, says others in its own words and stops before the end. */
function reescrever(frases: string[]): string[] {
  return frases
    .filter((_, i) => i % 4 !== 2)
    .slice(0, -4)
    .map((frase, i) => (i % 3 ? frase : frase.replace(/^\S+ \S+/, 'Então, certa vez, o')))
}

test.each([
  ['whiteboard', 'beats', 'trecho_roteiro'],
  ['', 'cenas', 'narracao'],
])('whatever a model does to a script (%s), its own words are narrated', async (tipoConteudo, lista, campo) => {
  const roteiro = historia(40)
  const partes = reescrever(roteiro.split(/(?<=\.)\s+/)).map((trecho) => ({ [campo]: trecho, imagem_a: 'a castle' }))
  falhar({ tipo: 'resposta', resposta: { titulo: 'Neve', [lista]: partes }, vezes: 9 })
  const episodio = await decuparRoteiro({ roteiro, tipoConteudo })
  expect(episodio.titulo).toBe('Neve')
  expect(narrado(episodio)).toBe(emUmaLinha(roteiro))
})

test('where no model answers, the script is cut at its own headers', async () => {
  falhar({ tipo: 'status', status: 500, vezes: 99 })
  const roteiro = 'Antes de tudo.\nCena 1\nO mar.\nCena 2 - Sozinha\nCena 3\nO fim.'
  const { episodio } = await responderDecupagem({ roteiro, segPorImagem: 3 })
  expect(episodio).toMatchObject({ titulo: 'Episódio (modo demo)', origem: 'demo', segPorImagem: 5 })
  expect(episodio.cenas.map(({ narracao }) => narracao)).toEqual([
    'Antes de tudo.',
    'O mar.',
    'Cena 2 - Sozinha',
    'O fim.',
  ])
  expect(impressao(episodio.cenas[1]?.tomadas)).toBe(
    impressao([
      { prompt: '', descricao: 'O mar.' },
      { prompt: '', descricao: 'O mar.' },
    ]),
  )
  await expect(responderDecupagem({ roteiro: ' ' })).rejects.toMatchObject({ status: 400 })
})
