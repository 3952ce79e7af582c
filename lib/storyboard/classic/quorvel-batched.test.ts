import { expect, test, vi } from 'vitest'
import { type CheckpointGeracao, carregarCheckpoint } from './checkpoint'
import { gerarEpisodioQuorvelBatched } from './quorvel-batched'
import { reconstruirEpisodioDeCheckpoint } from './quorvel-episode'
import { segmentarRoteiroLocal } from './quorvel-segments'

vi.mock(import('@/lib/base/com-limite'), async (original) => ({ ...(await original()), esperar: async () => {} }))
vi.spyOn(console, 'log').mockImplementation(() => {})

const frase = (palavras: number) => `Gelo${' azul'.repeat(palavras - 1)}.`
const frases = (...palavras: number[]) => palavras.map(frase).join(' ')

test.each([
  ['two sentences a scene', frases(10, 10, 10, 10), 120, '8.28 s: 3, 8.28 s: 3'],
  ['a short rest joins the last scene', frases(20, 20, 5), 120, '8.28 s: 3, 10.35 s: 3'],
  ['a longer one stands alone', frases(20, 20, 12), 120, '8.28 s: 3, 8.28 s: 3, 4.97 s: 2'],
  ['two words are no scene', 'Gelo azul.', 120, ''],
  ['a sentence is never cut', frase(145), 60, '60 s: 15'],
  ['a small letter goes on', `${frase(12)} ${frase(12).toLowerCase()}`, 60, '9.93 s: 3'],
])('%s', (_, roteiro, alvo, imagens) => {
  const cenas = segmentarRoteiroLocal(roteiro, alvo)
  expect(cenas.map((cena) => `${cena.duracao_segundos} s: ${cena.imagesPlanned}`).join(', ')).toBe(imagens)
  for (const [i, { inicio_segundos }] of cenas.entries()) expect(inicio_segundos).toBe(cenas[i - 1]?.fim_segundos ?? 0)
  expect(cenas.map(({ narracao }) => narracao).join(' ')).toBe(cenas.length ? roteiro : '')
})

test('no scene ends inside a name', () => {
  const antes = 'Em 1912 o frio cercou a barraca do capitão inglês Robert F.'
  const cenas = segmentarRoteiroLocal(
    `${antes} Scott, que esperou ajuda durante muitos dias no meio do gelo branco.`,
    60,
  )
  expect(cenas).toHaveLength(1)
})

/** Ten scenes with two images each. */
const PEDIDO = { roteiro: frases(...Array(10).fill(14)), totalSeg: 150 }

/** A model that writes what the scene asks for, in an order of its own, until `parar` says what happens instead. */
const criarModelo = (parar: (cena: number) => unknown = () => {}) => {
  const pedidas: number[] = []
  const geminiOverride = async (pedido: string) => {
    const cena = Number(/SCENE QV(\d+)/.exec(pedido)?.[1])
    pedidas.push(cena)
    await parar(cena)
    const images = [2, 1].map((imageNumber) => ({
      imageNumber,
      fluxPrompt: `an image of scene ${cena}: ${imageNumber}`,
    }))
    return { images }
  }
  return { pedidas, geminiOverride }
}

const ler = async (slug: string) => (await carregarCheckpoint(slug)) as CheckpointGeracao

test('a cancelled run keeps what it has, and the next one asks for the rest only', async () => {
  const cancelamento = new AbortController()
  const primeiro = criarModelo((cena) => cena === 5 && cancelamento.abort())
  const pedido = { ...PEDIDO, slug: 'parado' }
  const parado = await gerarEpisodioQuorvelBatched({ ...pedido, ...primeiro, cancelSignal: cancelamento.signal })
  expect(primeiro.pedidas).toEqual([1, 2, 3, 4, 5])
  expect(parado.cenasComErro).toEqual([6, 7, 8, 9, 10])
  expect(parado.cenas.map(({ tomadas }) => tomadas.length)).toEqual([2, 2, 2, 2, 2, 0, 0, 0, 0, 0])
  expect(parado.cenas[0]?.tomadas[0]?.prompt).toBe('an image of scene 1: 2') // the place counts, not the number
  const reconstruido = await reconstruirEpisodioDeCheckpoint('parado')
  expect(reconstruido?.cenas.slice(0, 5)).toEqual(parado.cenas.slice(0, 5))
  expect(reconstruido?.cenas[9]?.tomadas.map(({ prompt }) => prompt)).toEqual(['', '']) // to be written later

  const checkpoint = await ler('parado')
  const sexta = { ...checkpoint.sceneResults?.[1], status: 'prompt_completed' } // finished by a run that was killed after it
  Object.assign(checkpoint.sceneResults ?? {}, { 6: sexta })
  const segundo = criarModelo()
  const episodio = await gerarEpisodioQuorvelBatched({ ...pedido, ...segundo, checkpoint, somenteCenasComErro: true })
  expect(segundo.pedidas).toEqual([7, 8, 9, 10])
  expect(episodio.cenasComErro).toEqual([])
  expect(episodio.diagnosticoImagens).toEqual({ imagensEstimadas: 20, imagensGeradas: 20, desvioPct: 0 })
})

test.each([
  ['the same script', {}, []],
  ['another end', { roteiro: `${PEDIDO.roteiro.slice(0, -5)} frio.` }, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]],
  ['another length', { totalSeg: 165 }, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]],
])('a checkpoint holds for its script and length: %s', async (slug, mudanca, pedidas) => {
  await gerarEpisodioQuorvelBatched({ ...PEDIDO, slug, ...criarModelo() })
  const modelo = criarModelo()
  await gerarEpisodioQuorvelBatched({ ...PEDIDO, slug, checkpoint: await ler(slug), ...modelo, ...mudanca })
  expect(modelo.pedidas).toEqual(pedidas)
})

test('only what may pass is tried again, and a scene that fails stops no other', async () => {
  const modelo = criarModelo((cena) => {
    if (cena === 2) throw new Error('Gemini [x] respondeu 400')
    if (cena === 4) throw new Error('Gemini [x] respondeu 503')
  })
  const { cenasComErro } = await gerarEpisodioQuorvelBatched({ ...PEDIDO, slug: 'falhas', ...modelo })
  expect(modelo.pedidas).toEqual([1, 2, 3, 4, 4, 4, 5, 6, 7, 8, 9, 10])
  expect(cenasComErro).toEqual([2, 4])
  expect((await ler('falhas')).sceneResults?.[4]).toMatchObject({ status: 'prompt_error', tentativas: 3 })
})
