import { expect, test } from 'vitest'
import { montarBlocoMetaRoteiro } from './blocos/meta'
import { montarRegrasTecnicas } from './blocos/tecnicas'
import { montarRegrasTomPositivo } from './blocos/tom'
import { montarPromptDocumentario } from './documentario-prompt'
import { detectarCta, distribuirDuracaoCenas, palavrasPorCena } from './medidas'

/** A prompt's numbers, as a model reads them. */
const contem = (prompt: string, ...trechos: string[]) =>
  expect(trechos.filter((trecho) => !prompt.includes(trecho))).toEqual([])

test('the target says how many words go where', () => {
  contem(
    montarBlocoMetaRoteiro(210, 14),
    '3.5 minutos (210 segundos)',
    'entre 483 e 559 palavras',
    'Exatamente 14 cenas',
    'Cena 1, gancho (~30 s): ~75',
    'Cenas 2 a 11, desenvolvimento (60%): ~315',
    'Cenas 12 a 13, clímax (20%): ~105',
    'Cena 14, chamada final (~20 s): ~50',
    'A) Cena 1 de 14',
    'C) Cena 14 de 14',
  )
  contem(
    montarBlocoMetaRoteiro(90),
    '~6 cenas',
    'entre 207 e 240 palavras',
    'Cenas 2 a 5,',
    'Fim da cena 5, clímax',
    'Cena 6,',
  )
})

test.each([1, 2, 3, 4, 14])('a script of %d scenes is told of no others', (numCenas) => {
  const prompt = montarBlocoMetaRoteiro(15 * numCenas, numCenas)
  const citadas = [...prompt.matchAll(/cenas? (\d+)(?: (?:a|e) (\d+))?/gi)].map(([, de, ate = de]) =>
    [de, ate].map(Number),
  )
  expect(citadas.filter(([de = 0, ate = 0]) => de < 1 || ate > numCenas || ate < de)).toEqual([])
})

test('prompts say how pictures look, not what that is called here', () => {
  expect(montarPromptDocumentario('Marte', 210, 14)).not.toMatch(/ESTILO_/)
})

test('the technical rules ask for the panels of their kind, in JSON that can be read', () => {
  const exemplo = (prompt: string) => JSON.parse(prompt.slice(prompt.lastIndexOf('\n{\n')))
  const comFontes = montarRegrasTecnicas(75, 5, 'entre 8 e 18', ',\n  "fontes": []', 'sticks')
  contem(comFontes, 'EXATAMENTE 5 cenas', '[11s, 15s, 19s, 19s, 11s]', 'Painéis: quadrinhos')
  expect(exemplo(comFontes)).toMatchObject({ duracao_total: 75, fontes: [], cenas: [{ numero: 1 }] })
  contem(montarRegrasTecnicas(60), 'entre 4 e 8 cenas', '[proporcional ao total]', 'Painéis: cinema')
  const quadro = montarRegrasTecnicas(60, null, undefined, '', 'sticks', 'whiteboard')
  contem(quadro, 'Painéis: quadro branco')
  expect(exemplo(quadro).cenas[0]).toHaveProperty('prompt_animacao')
  expect(montarRegrasTomPositivo()).toContain('lição positiva de aprendizado\n')
})

// Free plans count the prompt and the room for the answer together: 8,000 tokens, of which this is almost half.
test('the first prompt of a documentary leaves room for its answer', () => {
  const prompt = montarPromptDocumentario('A história secreta das criaturas do abismo', 210, 14)
  expect(prompt.length).toBeLessThan(12_300)
})

test('small measures', () => {
  expect(distribuirDuracaoCenas(60, 4)).toEqual([12, 15, 18, 15])
  expect(distribuirDuracaoCenas(100, 7)).toEqual(Array(7).fill(14))
  expect([5, 2.5].map(palavrasPorCena)).toEqual([36, 18])
  expect(['Deixe seu LIKE', 'sinopse', 'O mar', ''].map(detectarCta)).toEqual([true, true, false, false])
})
