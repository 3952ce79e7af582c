import { expect, test } from 'vitest'
import { escolherCenasParaHibrido } from './animacao'
import { descreverMinutos, estimarTempoProducao } from './estimativas'

test.each([
  ['ffmpeg', true, '6 a 15 minutos'],
  ['ffmpeg', false, '6 a 16 minutos'],
  ['hybrid', true, '12 a 27 minutos'],
  ['agnes', true, '21 a 44 minutos'],
] as const)('ten scenes by %s (Agnes images: %s) take %s', (modoAnimacao, imagemViaAgnes, texto) => {
  const cenasParaAgnesNoHibrido = escolherCenasParaHibrido(10).size
  const { total } = estimarTempoProducao({ totalCenas: 10, modoAnimacao, imagemViaAgnes, cenasParaAgnesNoHibrido })
  expect(descreverMinutos(total)).toBe(texto)
})
