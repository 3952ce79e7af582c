import { expect, test } from 'vitest'
import { etapaAtualDoFluxo, fluxoDoRoteiro } from './fluxo-roteiro'

const nada = { temRoteiro: false, narrado: false, segmentado: false, aprovado: false }
const comRoteiro = { ...nada, temRoteiro: true }
const comVoz = { ...comRoteiro, narrado: true }
const comCenas = { ...comVoz, segmentado: true }

test.each([
  ['input', nada, 'Aguardando roteiro', ''],
  ['gerando-roteiro', nada, 'Gerando roteiro', ''],
  ['input', comRoteiro, 'Roteiro pronto para revisão', '1'],
  ['dublando', comRoteiro, 'Gerando narração', '1'],
  ['audio-pronto', comVoz, 'Narração pronta para revisão', '1234'],
  ['gerando-cenas', comVoz, 'Gerando/alinhando SRT', '12346'],
  ['revisao-aprovacao', comCenas, 'Pronto para gerar imagens', '1234567'],
  ['audio-pronto', { ...comCenas, aprovado: true }, 'Pronto para gerar imagens', '12345678'],
] as const)('in phase %s with %o the script is at "%s"', (fase, situacao, atual, feitas) => {
  const etapas = fluxoDoRoteiro({ fase, ...situacao })
  expect(etapaAtualDoFluxo(etapas, situacao.temRoteiro, undefined)).toBe(atual)
  expect(etapas.flatMap(({ n, status }) => (status === 'done' ? n : [])).join('')).toBe(feitas)
})

test.each([
  ['imagens', 'Pronto para gerar imagens'],
  ['filme', 'Pronto para gerar o vídeo final'],
  [null, 'Vídeo final gerado'],
] as const)('with its scenes approved and %s next, the work is at "%s"', (proximo, atual) => {
  const etapas = fluxoDoRoteiro({ fase: 'audio-pronto', ...comCenas, aprovado: true })
  expect(etapaAtualDoFluxo(etapas, true, proximo)).toBe(atual)
})
