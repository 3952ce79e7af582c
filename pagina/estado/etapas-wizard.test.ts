import { expect, test } from 'vitest'
import { PASSOS, type Passo } from '@/comum/situacao'
import { calcularEstadoImagens } from './derivados'
import { type ArtefatosWizard, calcularEtapas } from './etapas-wizard'

const imagens = (carregadas: number, total: number) =>
  calcularEstadoImagens({ totalCenasEsperadas: total, manifesto: { total, carregadas }, projetoPersistido: true })

/** Everything is done but these steps. */
const sem = (...faltam: Passo[]) =>
  Object.fromEntries(PASSOS.map((passo) => [passo, !faltam.includes(passo)])) as Record<Passo, boolean>

const NADA: ArtefatosWizard = {
  feitos: sem(...PASSOS),
  temNarracao: false,
  estadoImagensProjeto: imagens(0, 0),
  totalAnimacoesEsperadas: 0,
  totalAnimacoesProntas: 0,
  temVideo: false,
}
const NARRADO = { ...NADA, feitos: sem('imagens', 'clipes', 'filme'), temNarracao: true }
const ILUSTRADO = { ...NARRADO, feitos: sem('clipes', 'filme'), estadoImagensProjeto: imagens(40, 40) }
const ANIMADO = { ...ILUSTRADO, feitos: sem('filme'), totalAnimacoesEsperadas: 40, totalAnimacoesProntas: 40 }
const FILMADO = { ...ANIMADO, feitos: sem(), temVideo: true }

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
  ['a film', FILMADO, 'exportacao', 'edicao', undefined],
  ['other settings since the film', { ...FILMADO, feitos: sem('filme') }, 'exportacao', 'edicao', undefined],
  ['an edited script', { ...FILMADO, feitos: sem('narracao', 'filme') }, 'narracao', 'animacao', undefined],
  ['new scenes', { ...FILMADO, feitos: sem('revisao', 'imagens', 'filme') }, 'imagens', 'animacao', undefined],
  ['a film of lost pictures', { ...NARRADO, temVideo: true }, 'imagens', 'exportacao', undefined],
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
