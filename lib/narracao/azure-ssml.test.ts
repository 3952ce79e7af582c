import { expect, test } from 'vitest'
import {
  CAPACIDADES_VOZ_NEURAL_PADRAO,
  caracteresCobrados,
  construirSsmlDoPerfil,
  construirSsmlDoPlanoEmocional,
} from './azure-ssml'
import type { PlanoEmocional } from './plano-emocional'

const fala = (ssml: string) => /<voice[^>]*>(.*)<\/voice><\/speak>$/.exec(ssml)?.[1]

const quieto = {
  velocidadeRelativa: 0,
  pitchRelativo: 0,
  volumeRelativo: 0,
  pausaAnteriorMs: 0,
  pausaPosteriorMs: 650,
  palavrasEnfase: [],
}

const plano = {
  textoOriginal: 'Tom & Jerry',
  blocos: [
    { ...quieto, texto: 'Tom & "Jerry" em 1940 e 1940.', palavrasEnfase: ['1940', '1940', 'Ana', '50%'] },
    {
      ...quieto,
      texto: 'Fim',
      velocidadeRelativa: 0.015,
      pitchRelativo: -0.025,
      volumeRelativo: 0.05,
      pausaAnteriorMs: 180,
    },
  ],
} as unknown as PlanoEmocional

test('a plan is spoken with its pauses, stresses and offsets', () => {
  const { ssml, recursosIgnorados } = construirSsmlDoPlanoEmocional(plano, 'v', 'pt-BR', CAPACIDADES_VOZ_NEURAL_PADRAO)
  expect(fala(ssml)).toBe(
    'Tom &amp; &quot;Jerry&quot; em <emphasis level="moderate">1940</emphasis> e 1940.' +
      '<break time="650ms"/><prosody rate="+1.5%" pitch="-2.5%" volume="+5%">Fim</prosody>',
  )
  expect(recursosIgnorados).toEqual([])
})

test('what a voice lacks is left out and told', () => {
  const sem = (falta: object) =>
    construirSsmlDoPlanoEmocional(plano, 'v', 'pt-BR', { ...CAPACIDADES_VOZ_NEURAL_PADRAO, ...falta })
  expect(sem({ suportaPitch: false, suportaEnfase: false }).recursosIgnorados).toEqual(['pitch', 'enfase'])
  expect(fala(sem({ suportaSsml: false }).ssml)).toBe('Tom &amp; Jerry')
})

test('a profile pauses at commas and sentences, and nothing in them breaks the markup', () => {
  const ssml = construirSsmlDoPerfil('Um, dois. Três? 1,5', 'a"><x', '"><x', 'documental-dinamico')
  expect(fala(ssml)).toBe(
    '<prosody rate="+8%" pitch="+0%">Um,<break time="120ms"/> dois.<break time="300ms"/>Três?<break time="300ms"/>1,5</prosody>',
  )
  expect(ssml).not.toContain('<x')
  expect(construirSsmlDoPerfil('Um\vdois\ud83d três 🌊', 'v', 'pt-BR', 'documental-natural')).toContain(
    '>Um dois  três 🌊<',
  )
  expect(() => construirSsmlDoPerfil('a', 'v', 'pt-BR', 'outro' as never)).toThrow('inválido')
})

test('a pause costs as many characters as its markup has', () => {
  expect(caracteresCobrados('<speak><voice name="x">Olá.<break time="450ms"/>Sim.</voice></speak>')).toBe(4 + 21 + 4)
})
