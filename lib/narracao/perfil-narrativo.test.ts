import { expect, test } from 'vitest'
import type { ConfigNarracaoProjeto } from '@/comum/config-narracao'
import { CAPACIDADES_VOZ_NEURAL_PADRAO, construirSsmlDoPlanoEmocional } from './azure-ssml'
import { carregarProjectNarrationSettings } from './config-projeto'
import { aplicarAjustesDaVoz, aplicarPerfilNarrativo, comAjustesDoProjeto } from './perfil-narrativo'
import { gerarPlanoEmocional } from './plano-emocional'

const [modelo] = gerarPlanoEmocional('Era uma vez.').blocos
const planoDe = (bloco: object) => ({
  textoOriginal: '',
  aviso: '',
  blocos: [{ ...modelo, ...bloco } as typeof modelo & {}],
})

test.for([
  ['historia-para-dormir', { velocidadeRelativa: 0.05 }, { velocidadeRelativa: 0 }],
  ['historia-para-dormir', { velocidadeRelativa: -0.05 }, { velocidadeRelativa: -0.025 }],
  ['bravelo', { velocidadeRelativa: 0.08, intensidade: 0.9 }, { velocidadeRelativa: 0.08, intensidade: 1 }],
  ['neutro', { pausaAnteriorMs: 0, pausaPosteriorMs: 120 }, { pausaAnteriorMs: 0, pausaPosteriorMs: 120 }],
  ['historia-para-dormir', { pausaAnteriorMs: 650 }, { pausaAnteriorMs: 845 }],
  ['automatica', { velocidadeRelativa: 0.05 }, { velocidadeRelativa: 0.05 }],
  ['toString', { velocidadeRelativa: 0.05 }, { velocidadeRelativa: 0.05 }],
] as const)('%s speaks %o as %o', ([perfil, bloco, esperado]) => {
  expect(aplicarPerfilNarrativo(planoDe(bloco), perfil).blocos[0]).toMatchObject(esperado)
})

test("the voice's own pace is heard on top of the direction, within what voices can do", () => {
  const bloco = { velocidadeRelativa: -0.03, pitchRelativo: 0.02 }
  const [ajustado] = aplicarAjustesDaVoz(planoDe(bloco), { rate: -0.02, pitch: 0.03 }).blocos
  expect(ajustado).toMatchObject({ velocidadeRelativa: -0.05, pitchRelativo: 0.03 })
})

test('what the user has changed for a voice is heard, and only with that voice', async () => {
  const plano = gerarPlanoEmocional('O farol apagou. Ninguém viu.')
  const intacta = await carregarProjectNarrationSettings('intacta')
  const falar = (mudanca: Partial<ConfigNarracaoProjeto>, voz = 'Ana') => {
    const ajustado = comAjustesDoProjeto(plano, { ...intacta, ...mudanca }, voz)
    return construirSsmlDoPlanoEmocional(ajustado, 'v', 'pt-BR', CAPACIDADES_VOZ_NEURAL_PADRAO).ssml
  }
  const antes = falar({})
  const propria = { useChannelDefault: false, selectedVoiceId: 'Ana' }
  expect(comAjustesDoProjeto(plano, { ...intacta, ...propria, rate: 0, pitch: 0 }, 'Ana')).toBe(plano)
  expect(falar({ ...propria, rate: 0.05 })).not.toBe(antes)
  expect(falar({ ...propria, rate: 0.05 }, 'Rui')).toBe(antes)
  expect(falar({ ...propria, style: 'calm' })).toContain('<mstts:express-as style="calm">')
  expect(falar({ emotionalDirectionEnabled: false })).not.toContain('<prosody')
})
