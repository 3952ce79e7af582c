import { expect, test } from 'vitest'
import { detectarAmbiente } from './ambientes'
import { resolverZonasNarrativas } from './onda'
import type { AssetOverlay } from './overlay'
import { construirPlanoEdicao } from './plano'
import type { CenaCanonica, ProjetoCanonico } from './projeto'

test.each([
  ['A água do lago me esperava.', 'agua'],
  ['Só deserto e areia até o horizonte.', 'deserto'],
  ['Marcaram a remarcação do marido.', 'generico'],
  ['Uma árida manhã, e o Ártico tão longe.', 'deserto'],
])('%s → %s', (texto, ambiente) => expect(detectarAmbiente(texto)).toBe(ambiente))

test.each([
  [600_000, [0, 3000, 51_600, 585_000, 600_000]],
  [30_000, [0, 1357, 20_357, 21_857, 30_000]],
])('the zones of %i ms', (totalMs, limites) => {
  const { zonas } = resolverZonasNarrativas(totalMs)
  expect([0, ...zonas.map(({ fimMs }) => Math.round(fimMs))]).toEqual(limites)
})

/** Scenes of ten seconds each. */
const projetoCom = (cenas: Partial<CenaCanonica>[]) =>
  ({
    ...{ projectId: 'episodio', durationMs: 10_000 * cenas.length, outputSettings: { fps: 30 } },
    editingSettings: { overlaysIntensidade: 'discreto', transicoesModo: 'discretas' },
    scenes: cenas.map((cena, i) => ({
      ...{ sceneId: `${i}`, order: i + 1, narrationText: '', environment: 'generico', intensity: 0.4 },
      ...{ narrationStartMs: 10_000 * i, narrationEndMs: 10_000 * (i + 1), narrativeFunction: 'medium_action' },
      movementRestrictions: { allowAggressiveZoom: false, preferredDirection: 'auto', neverCrop: ['head'] },
      protectedSubjectArea: { source: 'default-heuristic' },
      ...cena,
    })),
  }) as ProjetoCanonico

test('no two pictures in a row move the same way, and the character stays in view', () => {
  const reacao = { narrativeFunction: 'human_reaction' } as const
  const forte = { maxZoomIntensity: 0.9, allowAggressiveZoom: true, preferredDirection: 'push-in', neverCrop: ['face'] }
  const { scenes, avisos } = construirPlanoEdicao(
    projetoCom([reacao, reacao, { movementRestrictions: forte }, { narrativeFunction: 'outra' as never, order: 7 }]),
  )
  expect(scenes.map(({ movimento }) => [movimento.variacao, movimento.nivel])).toEqual([
    ...[5, 0, 0, 1].map((variacao) => [variacao, 'suave']),
  ])
  expect(scenes.map(({ transicaoParaProxima }) => transicaoParaProxima?.frames)).toEqual([8, 8, 8, undefined])
  expect(avisos[0]).toMatch('Nenhum catálogo de overlay aprovado')
  expect(avisos.filter((aviso) => aviso.startsWith('Cena 3:'))).toHaveLength(2)
})

test('overlays lie on fitting scenes only, and never three of a kind within 45 seconds', () => {
  const neblina = (id: string): AssetOverlay => ({
    ...{ id, aprovado: true, caminhoAtual: `${id}.mp4`, categoriaSemantica: 'fog' },
    ...{ opacidadeMinima: 0.2, opacidadeMaxima: 0.6 },
  })
  const cenas = Array.from({ length: 12 }, (_, i) => ({
    narrationText: i === 6 ? 'Uma festa na floresta.' : 'A floresta guardava um mistério.',
    intensity: i === 8 ? 0.85 : 0.4,
  }))
  const catalogoOverlay = [neblina('a'), neblina('b'), { ...neblina('c'), aprovado: false }]
  const { scenes } = construirPlanoEdicao(projetoCom(cenas), { catalogoOverlay })
  const dados = scenes.flatMap(({ order, overlay }) => (overlay ? [[order, overlay.asset.id, overlay.opacidade]] : []))
  expect(dados.map(([order]) => order)).toEqual([1, 2, 6, 8, 11])
  expect(dados.every(([, id], i) => id !== dados[i + 1]?.[1] && id !== 'c')).toBe(true)
})
