import { beforeEach, expect, test, vi } from 'vitest'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { lerCanaisCustom, obterCanal } from './canais'
import {
  CAMPOS_DO_NOVO,
  camposDe,
  criarCanalEditorial,
  planoDe,
  salvarCamposEditoriais,
  salvarPlano,
  versaoGuardada,
} from './canais-editoriais'

beforeEach(() => {
  const guardado = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => guardado.get(chave) ?? null,
    setItem: (chave: string, valor: string) => guardado.set(chave, valor),
  })
})

test('a channel made with a name alone lasts 10 to 15 minutes; what is typed badly changes no length', () => {
  const canal = criarCanalEditorial({ ...CAMPOS_DO_NOVO, nome: ' Mar ', duracaoMin: '', pipeline: 'standard' })
  expect(canal).toMatchObject({
    id: 'mar',
    shortLabel: 'QV',
    editorialProfile: { durationMinMin: 10, durationMinMax: 15, durationSuggestedMin: 13, themes: [] },
    visualProfile: { pipeline: 'standard', requiresFullScript: false },
  })
  const campos = { ...camposDe(canal), sigla: 'mara', duracaoMin: 'x', duracaoMax: '21.9', temas: 'Ilhas, , Marés ' }
  salvarCamposEditoriais(canal, campos)
  expect(obterCanal('mar')).toMatchObject({
    shortLabel: 'MAR',
    editorialProfile: { durationMinMin: 10, durationMinMax: 21, themes: ['Ilhas', 'Marés'], tone: '' },
  })
})

test('text and plan of a built-in channel are kept together in its copy', () => {
  const abrir = () => versaoGuardada(obterCanal('investigacao') as CanalEditorial)
  const plano = planoDe(abrir()).map((video) => ({ ...video, title: `Caso ${video.position}` }))
  expect(plano).toHaveLength(10)
  salvarPlano(abrir(), plano)
  salvarCamposEditoriais(abrir(), { ...camposDe(abrir()), tom: 'Seco' })
  expect(lerCanaisCustom()).toMatchObject([
    { isBuiltIn: true, editorialProfile: { tone: 'Seco' }, planningProfile: { firstTenVideos: plano } },
  ])
})
