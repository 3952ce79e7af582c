import { expect, test } from 'vitest'
import { calcularEstadoImagens } from './derivados'
import { type ArtefatosWizard, calcularEtapas } from './etapas-wizard'

const imagens = (carregadas: number, total: number) =>
  calcularEstadoImagens({ totalCenasEsperadas: total, manifesto: { total, carregadas }, projetoPersistido: true })

const NADA: ArtefatosWizard = {
  temRoteiro: false,
  temNarracao: false,
  estadoImagensProjeto: imagens(0, 0),
  totalAnimacoesEsperadas: 0,
  totalAnimacoesProntas: 0,
  edicaoAprovadaOuExportacaoExistente: false,
}
const NARRADO = { ...NADA, temRoteiro: true, temNarracao: true }
const ILUSTRADO = { ...NARRADO, estadoImagensProjeto: imagens(40, 40) }
const ANIMADO = { ...ILUSTRADO, totalAnimacoesEsperadas: 40, totalAnimacoesProntas: 40 }

test.each([
  ['nothing', NADA, 'roteiro', 'narracao', 'Salve um roteiro com cenas antes de continuar.'],
  ['nothing', NADA, 'roteiro', 'exportacao', 'Gere as imagens antes de continuar.'],
  [
    'some images',
    { ...NARRADO, estadoImagensProjeto: imagens(12, 40) },
    'imagens',
    'animacao',
    'Gere todas as imagens antes de continuar (12 de 40 prontas).',
  ],
  ['all images', ILUSTRADO, 'animacao', 'edicao', 'Anime todas as cenas antes de continuar (0 de 0 prontas).'],
  ['all clips', ANIMADO, 'edicao', 'exportacao', undefined],
  ['a film', { ...ANIMADO, edicaoAprovadaOuExportacaoExistente: true }, 'exportacao', 'edicao', undefined],
] as const)(
  'with %s the wizard opens on the next step and says what blocks the others',
  (_, artefatos, padrao, etapa, motivo) => {
    const { etapaPadrao, motivoBloqueio } = calcularEtapas(artefatos)
    expect([etapaPadrao, motivoBloqueio[etapa]]).toEqual([padrao, motivo])
  },
)

test('while it is not known which images exist, none are made', () => {
  const estado = calcularEstadoImagens({ totalCenasEsperadas: 9, manifesto: null, projetoPersistido: true })
  expect(estado).toMatchObject({ aguardandoManifesto: true, podeGerarImagens: false, totalCenasEsperadas: 9 })
})
