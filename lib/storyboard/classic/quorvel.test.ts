import { expect, test, vi } from 'vitest'
import { gerarEpisodioQuorvel } from './quorvel'
import { QV_NEGATIVE, QV_NEGATIVE_HUMAN_REQUIRED } from './quorvel-padroes'

const geminiJSON = vi.hoisted(() => vi.fn())
vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON }))

test('the negative lines name each fault once', () => {
  const entradas = QV_NEGATIVE.split(', ')
  expect([entradas.length, new Set(entradas).size]).toEqual([69, 69])
  expect(QV_NEGATIVE_HUMAN_REQUIRED.split(', ')).toEqual(entradas.filter((e) => !['people', 'crowds'].includes(e)))
})

test('scenes get their notes, negative prompts and meta by position, whatever the model left out', async () => {
  geminiJSON.mockResolvedValue({
    titulo: 'Gelo',
    cenas: [
      { scene_id: 'QV001', narracao: 'Um', duracao_segundos: 4, imagem_a: 'ice', quality_scores: { continuity: 10 } },
      {
        scene_id: 7,
        narracao: 'Dois',
        duracao_segundos: 6,
        imagem_a: 'rock',
        human_required: true,
        negative_prompt: 'x',
      },
      null,
    ],
  })
  const { cenas, duracaoSeg, estiloPrompt } = await gerarEpisodioQuorvel({ roteiro: 'Um. Dois.' })
  expect([duracaoSeg, estiloPrompt, cenas.length]).toEqual([20, 'quorvel', 3])
  expect(cenas[0]?.meta).toEqual({
    scene_id: 'QV001',
    human_required: false,
    human_reason: '',
    quality_scores: {
      semantic_alignment: 9,
      visual_interest: 8,
      generation_stability: 8,
      continuity: 10,
      documentary_credibility: 9,
    },
  })
  expect(cenas[1]?.meta?.scene_id).toBeUndefined()
  expect(cenas.map(({ tomadas }) => new Set(tomadas.map((tomada) => tomada.negative_prompt)))).toEqual(
    [QV_NEGATIVE, QV_NEGATIVE_HUMAN_REQUIRED, QV_NEGATIVE].map((negativo) => new Set([negativo])),
  )
})

test.each([
  [290, undefined, '2.0 minutos (120 segundos)', 'Meta: 8 cenas'],
  [20, undefined, '0.1 minutos (8 segundos)', 'Meta: 5 cenas'],
  [20, 300, '5.0 minutos (300 segundos)', 'Meta: 20 cenas'],
])('%i words, asked length %s', async (palavras, totalSeg, duracao, meta) => {
  geminiJSON.mockResolvedValue({})
  await gerarEpisodioQuorvel({ roteiro: 'gelo '.repeat(palavras), totalSeg })
  const prompt = geminiJSON.mock.lastCall?.[0]
  expect(prompt).toContain(duracao)
  expect(prompt).toContain(meta)
})

test('the script is told in its own words, whatever the model made of them', async () => {
  const fim = 'O navio seguiu para o norte, onde o gelo já fechava a baía.'
  const cenas = [
    { narracao: 'O mar estava calmo naquela manhã.' },
    { narracao: 'O navio foi para o norte, onde havia gelo.' },
  ]
  geminiJSON.mockResolvedValue({ cenas })
  const episodio = await gerarEpisodioQuorvel({ roteiro: `O mar estava calmo naquela manhã. ${fim}` })
  expect(episodio.cenas.map(({ narracao }) => narracao)).toEqual([cenas[0]?.narracao, fim])
})
