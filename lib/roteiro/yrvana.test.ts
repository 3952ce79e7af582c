import { expect, test, vi } from 'vitest'
import { gerarEpisodioYrvana } from './yrvana'
import { YV_NEGATIVE, YV_NEGATIVE_HUMAN_REQUIRED } from './yrvana-padroes'

const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))

test('scenes get the negative prompt, the notes and the look of this channel', async () => {
  const cenas = [
    { narracao: 'O ouro saiu do cofre.', imagem_a: 'vault', negative_prompt: 'x', quality_scores: { continuity: 10 } },
    { narracao: 'Um homem o seguiu.', imagem_a: 'man', human_required: true, human_reason: 7 },
  ]
  geminiJSON.mockResolvedValue({ cenas })
  const episodio = await gerarEpisodioYrvana({ roteiro: 'O ouro saiu do cofre. Um homem o seguiu.' })
  expect(episodio.estilo).toMatch(/black and gold/)
  expect(episodio.cenas.map(({ tomadas }) => tomadas.at(-1)?.negative_prompt)).toEqual([
    YV_NEGATIVE,
    YV_NEGATIVE_HUMAN_REQUIRED,
  ])
  expect([YV_NEGATIVE, YV_NEGATIVE_HUMAN_REQUIRED].map((linha) => new Set(linha.split(', ')).size)).toEqual([70, 68])
  const notas = { semantic_alignment: 9, visual_interest: 8, generation_stability: 8, documentary_credibility: 9 }
  expect(episodio.cenas[0]?.meta?.quality_scores).toEqual({ ...notas, continuity: 10 })
  expect(episodio.cenas[1]?.meta).toMatchObject({ human_required: true, human_reason: '' })
})

test.each([
  [117, 'minutos (117 segundos)', 'cerca de 7 cenas'],
  [undefined, '0.7 minutos (41 segundos)', 'cerca de 5 cenas'],
  [0, '0.0 minutos (0 segundos)', 'cerca de 5 cenas'],
])('a hundred words for %s seconds', async (totalSeg, duracao, meta) => {
  geminiJSON.mockResolvedValue([])
  expect((await gerarEpisodioYrvana({ roteiro: 'ouro '.repeat(100), totalSeg })).cenas).toEqual([])
  expect(geminiJSON.mock.lastCall?.[0]).toContain(duracao)
  expect(geminiJSON.mock.lastCall?.[0]).toContain(meta)
})

test('an answer that is no episode fails', async () => {
  geminiJSON.mockResolvedValue('pronto')
  await expect(gerarEpisodioYrvana({ roteiro: 'Ouro.' })).rejects.toThrow('sem cenas')
})
