import { beforeEach, expect, test, vi } from 'vitest'
import {
  arquivarCanal,
  criarCanalCustom,
  definirCanalAtivo,
  duplicarCanal,
  lerEstadoCanais,
  listarCanais,
  obterCanal,
  removerCanalCustom,
} from './canais'

const guardado = new Map<string, string>()
beforeEach(() => {
  guardado.clear()
  vi.stubGlobal('localStorage', {
    getItem: (chave: string) => guardado.get(chave) ?? null,
    setItem: (chave: string, valor: string) => guardado.set(chave, valor),
  })
})

test('a channel never takes the place of another of the same name', () => {
  const ids = ['Mar Aberto', 'Mar  Aberto', '日本', '日本', 'Quorvel'].map((name) => criarCanalCustom({ name }).id)
  expect(ids).toEqual(['mar-aberto', 'mar-aberto-2', 'canal', 'canal-2', 'quorvel-2'])
  expect(listarCanais()).toHaveLength(4 + 5)
})

test('broken stored text reads as nothing, and the next choice stores a whole record', () => {
  guardado.set('lumora-channels-state', '{"recentIds": 3')
  guardado.set('lumora-channels-custom', '{"não": "lista"}')
  expect(listarCanais()).toHaveLength(4)
  for (let n = 0; n < 9; n++) definirCanalAtivo(`c${n}`)
  definirCanalAtivo('c5')
  definirCanalAtivo(null)
  expect(lerEstadoCanais()).toEqual({
    activeChannelId: null,
    favoriteIds: [],
    recentIds: ['c5', 'c8', 'c7', 'c6', 'c4', 'c3', 'c2', 'c1'],
    customChannels: [],
  })
})

test('a stored channel that lacks half of its fields has them all, and what is no channel is none', () => {
  guardado.set(
    'lumora-channels-custom',
    '[null, 5, {}, {"id": "mar", "name": "Mar", "editorialProfile": {"tone": "Calmo"}}]',
  )
  const editorialProfile = { tone: 'Calmo', themes: expect.any(Array) }
  expect(listarCanais().slice(4)).toMatchObject([{ name: 'Mar', isBuiltIn: false, editorialProfile }])
})

test('built-in channels stay; the copy of an archived one is active', () => {
  const { id } = criarCanalCustom({ name: 'Meu' })
  arquivarCanal(id)
  arquivarCanal('quorvel')
  removerCanalCustom('quorvel')
  expect([obterCanal(id)?.status, obterCanal('quorvel')?.status]).toEqual(['archived', 'active'])
  expect(duplicarCanal(id, 'Cópia de Meu')).toMatchObject({ id: 'cpia-de-meu', status: 'active', shortLabel: 'CÓP' })
  definirCanalAtivo(id)
  removerCanalCustom(id)
  expect([obterCanal(id), lerEstadoCanais().activeChannelId]).toEqual([null, null])
})
