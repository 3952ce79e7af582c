import { expect, test } from 'vitest'
import { gerarPlanoEmocional } from '@/lib/narracao/plano-emocional'
import { aplicarAjustesDaVoz, aplicarPerfilNarrativo } from './perfil-narrativo'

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
