import { describe, expect, test, vi } from 'vitest'
import { revisarTextoRoteiro } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'
import { validatePromptUniversal } from '@/lib/storyboard/classic/prompt-validation'
import { CONFIG_PADRAO } from '@/lib/storyboard/classic/quorvel-padroes'
import { promptDoDiretor } from '@/lib/storyboard/classic/quorvel-prompt'
import { createDocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { escreverResposta } from './escrever'
import { criarNarrador, mundoDe } from './narrador'

vi.mock('@/lib/ia-texto/gemini', () => ({ geminiJSON: async (prompt: string) => JSON.parse(escreverResposta(prompt)) }))

const TEMAS = ['Polvos do abismo', 'A queda de Roma', 'Por que o dinheiro some?', 'Antártida', 'O tempo']

test.each(TEMAS)('a script about "%s" has the asked length and nothing to mend', (tema) => {
  const formato = '{"ambiente_obrigatorio": "", "referencias_visuais": [], "duracao_total": 600, "cenas": []}'
  const { cenas } = JSON.parse(escreverResposta(`Exatamente 40 cenas. ${formato} TEMA: "${tema}"`))
  const texto = cenas.map(({ narracao }: { narracao: string }) => narracao).join('\n\n')
  expect(cenas).toHaveLength(40)
  expect(contarPalavras(texto)).toBe(1450)
  expect(revisarTextoRoteiro(texto, { duracaoAlvoSeg: 600 }).avisos).toEqual([])
})

test('a script that is cut into scenes stays whole', () => {
  const roteiro = criarNarrador('O ouro do oceano')(700)
  const { cenas } = JSON.parse(escreverResposta(promptDoDiretor(roteiro, 700, 290, CONFIG_PADRAO)))
  expect(cenas.map(({ narracao }: { narracao: string }) => narracao).join(' ')).toBe(roteiro)
  expect(cenas.length).toBeGreaterThan(14)
})

describe('every picture of a scene belongs to its documentary', () => {
  test.each(TEMAS)('%s', async (tema) => {
    const narrar = criarNarrador(tema)
    const narracoes = Array.from({ length: 10 }, () => narrar(36))
    const contexto = await createDocumentaryContext(narracoes.join('\n\n'), tema)
    for (const narracao of narracoes) {
      const modelo = '{"images": [{"imageNumber": 1, "fluxPrompt": "..."}, {"imageNumber": 2}, {"imageNumber": 3}]}'
      const prompt = `Dominant biome: ${contexto.dominantBiome}\nSCENE QV001 (15s, 3 shots):\n"${narracao}"\n${modelo}`
      const { images } = JSON.parse(escreverResposta(prompt))
      const problemas = images.flatMap(
        ({ fluxPrompt }: { fluxPrompt: string }) =>
          validatePromptUniversal(fluxPrompt, contexto, undefined, narracao).problems,
      )
      expect(images).toHaveLength(3)
      expect(problemas).toEqual([])
    }
  })
})

test.each([
  ['A fossa das Marianas', /ocean/],
  ['A torre do relógio', /tower/],
])('the pictures of "%s" show where it happens', (tema, lugar) => {
  expect(mundoDe(tema).ambiente).toMatch(lugar)
})
