import { readdir } from 'node:fs/promises'
import { expect, test } from 'vitest'
import type { AnaliseVideoReferencia } from '@/comum/referencias'
import { ajustarSecoes, lerConfigCrua } from '@/lib/ajustes/stores'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { inferirPerfil } from './inferir-perfil'
import { aplicarPerfil, excluirPerfil, listarPerfis, salvarPerfil } from './perfis'
import { aplicarPreset } from './presets'

const inferir = (...analises: Partial<AnaliseVideoReferencia>[]) =>
  inferirPerfil(analises as AnaliseVideoReferencia[], ' ')

const marcaDagua = { posicao: 'superior-direita', confianca: 71 } as const

test.for<[string, Partial<AnaliseVideoReferencia>[], object]>([
  [
    'nothing is known',
    [],
    { nome: 'Perfil sem nome', aberturaAtiva: false, aberturaDuracaoSeg: 4, sfxApos30s: 'discreto' },
  ],
  [
    'among equals the first film decides',
    [{ transicaoDominante: 'discretas' }, { transicaoDominante: 'cinematograficas' }],
    { transicoesModo: 'discretas' },
  ],
  ['loud music makes way for the voice', [{ musicaIntensidade: 'alta' }], { musicaModoMixagem: 'ducking' }],
  [
    'openings are rounded up',
    [{ aberturaDuracaoSegEstimada: 4 }, { aberturaDuracaoSegEstimada: 5 }, { aberturaDuracaoSegEstimada: null }],
    { aberturaDuracaoSeg: 5 },
  ],
  ['half of the films open with a card', [{ cartaoInicialDetectado: true }, {}], { aberturaAtiva: true }],
  ['a third of them', [{ cartaoInicialDetectado: true }, {}, {}], { aberturaAtiva: false }],
  ['just below many sounds', [{ sfxEventosPorMinutoApos30s: 7.9 }], { sfxApos30s: 'moderado' }],
  ['many sounds', [{ sfxEventosPorMinutoApos30s: 8 }], { sfxApos30s: 'intenso' }],
  [
    'one film shows a watermark',
    [{ marcaDagua: null }, { marcaDagua }],
    { marcaDaguaPosicao: 'superior-direita', marcaDaguaTamanho: 12, marcaDaguaOpacidade: 30, marcaDaguaConfianca: 71 },
  ],
  ['none does', [{ marcaDagua: null }], { marcaDaguaPosicao: null, marcaDaguaTamanho: null }],
])('a style taken from films: %s', ([, analises, esperado]) => {
  expect(inferir(...analises)).toMatchObject(esperado)
})

test('a preset fills the sections that it sets, and nothing else; "desligada" sets none', async () => {
  await aplicarPreset({ slug: 'quieto', preset: 'desligada' })
  expect(await readdir(pastaProjeto('quieto'))).toEqual(['edicao-profissional-config.json'])

  await ajustarSecoes('mar', {
    sfx: { ativado: false, intensidade: 'leve', volume: 9, escolhaManual: { riser: '/r.wav' } },
  })
  await aplicarPreset({ slug: 'mar', preset: 'script-edit-1' })
  expect(await lerConfigCrua('mar', 'sfx')).toEqual({
    ativado: true,
    intensidade: 'forte',
    volume: 100,
    escolhaManual: { riser: '/r.wav' },
  })
  expect(await lerConfigCrua('mar', 'musica')).toMatchObject({ modo: 'desligada', volume: 10, duckingAttackMs: 110 })
  expect(await lerConfigCrua('mar', 'marcaDagua')).toEqual({})
})

test('profiles that are saved at once are all kept; each value is brought into range', async () => {
  await Promise.all(['a', 'b', 'c'].map((id) => salvarPerfil({ perfil: { id, nome: id } })))
  const { perfil, itens } = await salvarPerfil({
    perfil: {
      id: 'b',
      nome: ' Documental ',
      aberturaDuracaoSeg: '3.5',
      sfxApos30s: 'intenso',
      marcaDaguaPosicao: 'superior-esquerda',
      marcaDaguaTamanho: 40,
      marcaDaguaOpacidade: '12',
    },
  })
  expect(itens.map(({ nome }) => nome).sort()).toEqual(['Documental', 'a', 'c'])
  expect(perfil).toMatchObject({ aberturaDuracaoSeg: 3.5, marcaDaguaTamanho: 30, marcaDaguaOpacidade: null })
  expect((await salvarPerfil({ perfil: { ...perfil, aberturaDuracaoSeg: 0 } })).perfil.aberturaDuracaoSeg).toBe(4)
  await expect(salvarPerfil({ perfil: { id: 'd', nome: ' ' } })).rejects.toThrow("precisa de 'id' e 'nome'")

  await ajustarSecoes('rio', { marcaDagua: { opacidade: 80 } })
  const { configs } = await aplicarPerfil({ slug: 'rio', perfilId: ' b ' })
  expect(configs).toMatchObject({
    sfx: { ativado: true, intensidade: 'forte' },
    musica: { modo: 'desligada', volume: 14 },
    marcaDagua: { ativado: false, posicao: 'superior-esquerda', tamanho: 30, opacidade: 80 },
  })
  await aplicarPerfil({ slug: 'lago', perfilId: 'a' })
  expect(await lerConfigCrua('lago', 'marcaDagua')).toEqual({})

  await excluirPerfil({ id: 'b' })
  expect((await listarPerfis()).map(({ id }) => id).sort()).toEqual(['a', 'c'])
  await expect(aplicarPerfil({ slug: 'rio', perfilId: 'b' })).rejects.toThrow('Perfil de edição não encontrado.')
})
