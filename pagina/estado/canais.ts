import { create } from 'zustand'
import { CANAIS_EMBUTIDOS } from '@/comum/canais/embutidos'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { lerGuardadoJson } from './guardado'

const CHAVE_CANAIS = 'lumora-channels-custom'
const CHAVE_ESTADO = 'lumora-channels-state'
const MAXIMO_DE_RECENTES = 8

interface EstadoCanaisPagina {
  activeChannelId: string | null
  favoriteIds: string[]
  recentIds: string[]
  customChannels: never[]
}

const listaDe = <T>(valor: unknown): T[] => (Array.isArray(valor) ? valor : [])

export function lerEstadoCanais(): EstadoCanaisPagina {
  const { activeChannelId, favoriteIds, recentIds } = (lerGuardadoJson(CHAVE_ESTADO) ??
    {}) as Partial<EstadoCanaisPagina>
  return {
    activeChannelId: activeChannelId ?? null,
    favoriteIds: listaDe(favoriteIds),
    recentIds: listaDe(recentIds),
    customChannels: [],
  }
}

/** Counts the changes, for whoever shows channels. */
const useMudancas = create(() => 0)

/** What `ler` finds among the channels, now and after every change of them. */
export function useCanais<T>(ler: () => T): T {
  useMudancas()
  return ler()
}

/** A refused write reaches whoever asked for it: a channel that only seems saved would be lost. */
function gravar(chave: string, valor: unknown): void {
  try {
    localStorage.setItem(chave, JSON.stringify(valor))
  } catch (erro) {
    throw new Error('Não foi possível guardar o canal neste computador — pode faltar espaço em disco.', {
      cause: erro,
    })
  }
  useMudancas.setState((mudancas) => mudancas + 1)
}

const gravarEstadoCanais = (estado: EstadoCanaisPagina) => gravar(CHAVE_ESTADO, estado)

type PerfisDoCanal = Pick<
  CanalEditorial,
  'editorialProfile' | 'visualProfile' | 'voiceProfile' | 'sceneProfile' | 'thumbnailProfile' | 'publishingProfile'
>
type NovoCanal = Partial<Omit<CanalEditorial, keyof PerfisDoCanal>> & { name: string } & {
  [Perfil in keyof PerfisDoCanal]?: Partial<PerfisDoCanal[Perfil]>
}

/** A channel of the user's own; what it doesn't say comes from the first built-in one. */
function completar(dados: NovoCanal): CanalEditorial {
  const modelo = CANAIS_EMBUTIDOS[0] as CanalEditorial
  return {
    ...modelo,
    isBuiltIn: false,
    isFavorite: false,
    planningProfile: { firstTenVideos: [] },
    customSettings: {},
    ...dados,
    editorialProfile: { ...modelo.editorialProfile, ...dados.editorialProfile },
    visualProfile: { ...modelo.visualProfile, ...dados.visualProfile },
    voiceProfile: { ...modelo.voiceProfile, ...dados.voiceProfile },
    sceneProfile: { ...modelo.sceneProfile, ...dados.sceneProfile },
    thumbnailProfile: { ...modelo.thumbnailProfile, ...dados.thumbnailProfile },
    publishingProfile: { ...modelo.publishingProfile, ...dados.publishingProfile },
  }
}

/** The user's own channels, and edited copies of built-in ones. */
export const lerCanaisCustom = (): CanalEditorial[] =>
  listaDe<NovoCanal | null>(lerGuardadoJson(CHAVE_CANAIS)).flatMap((canal) => (canal?.id ? completar(canal) : []))

const gravarCanaisCustom = (canais: CanalEditorial[]) => gravar(CHAVE_CANAIS, canais)

/** The built-in channels, then the stored ones. */
export function listarCanais(): CanalEditorial[] {
  const { favoriteIds } = lerEstadoCanais()
  const embutidos = CANAIS_EMBUTIDOS.map((canal) => ({ ...canal, isFavorite: favoriteIds.includes(canal.id) }))
  return [...embutidos, ...lerCanaisCustom()]
}

/** The channel of an id. A built-in one goes before a stored copy of it. */
export const obterCanal = (id: string | null): CanalEditorial | null =>
  (id && listarCanais().find((canal) => canal.id === id)) || null

export function salvarCanalCustom(canal: CanalEditorial): void {
  const novo = { ...canal, updatedAt: new Date().toISOString() }
  const canais = lerCanaisCustom()
  const existe = canais.some(({ id }) => id === canal.id)
  gravarCanaisCustom(existe ? canais.map((antigo) => (antigo.id === canal.id ? novo : antigo)) : [...canais, novo])
}

/** An id made from the name that no channel has yet. */
function idLivre(nome: string): string {
  const base =
    nome
      .toLowerCase()
      .replace(/\s+/g, '-')
      .replace(/[^a-z0-9-]/g, '')
      .slice(0, 40) || 'canal'
  for (let n = 1; ; n++) {
    const id = n === 1 ? base : `${base}-${n}`
    if (!obterCanal(id)) return id
  }
}

/** Makes and stores a channel. */
export function criarCanalCustom(dados: NovoCanal): CanalEditorial {
  const id = dados.id || idLivre(dados.name)
  const agora = new Date().toISOString()
  const canal = { ...completar(dados), id, slug: id, createdAt: agora, updatedAt: agora }
  salvarCanalCustom(canal)
  return canal
}

/** When and with which texts a channel publishes is its own affair: no copy takes it over. */
const SEM_PUBLICACAO: CanalEditorial['publishingProfile'] = {
  frequency: '',
  preferredTime: '',
  playlist: '',
  descriptionTemplate: '',
  hashtags: [],
  cta: '',
  endScreen: '',
}

export function duplicarCanal(origemId: string, novoNome: string): CanalEditorial | null {
  const origem = obterCanal(origemId)
  if (!origem) return null
  const id = idLivre(novoNome)
  const agora = new Date().toISOString()
  const copia: CanalEditorial = {
    ...origem,
    id,
    slug: id,
    name: novoNome,
    shortLabel: novoNome.slice(0, 3).toUpperCase(),
    isBuiltIn: false,
    status: 'active',
    isFavorite: false,
    createdAt: agora,
    updatedAt: agora,
    planningProfile: { firstTenVideos: [] },
    publishingProfile: SEM_PUBLICACAO,
  }
  salvarCanalCustom(copia)
  return copia
}

function definirSituacao(id: string, status: CanalEditorial['status']): void {
  const canal = obterCanal(id)
  if (canal && !canal.isBuiltIn) salvarCanalCustom({ ...canal, status })
}

export const arquivarCanal = (id: string) => definirSituacao(id, 'archived')
export const restaurarCanal = (id: string) => definirSituacao(id, 'active')

/** Notes the channel that the user works with, for the list of recent ones. */
export function definirCanalAtivo(id: string | null): void {
  const estado = lerEstadoCanais()
  const recentIds = id
    ? [id, ...estado.recentIds.filter((outro) => outro !== id)].slice(0, MAXIMO_DE_RECENTES)
    : estado.recentIds
  gravarEstadoCanais({ ...estado, activeChannelId: id, recentIds })
}

export function removerCanalCustom(id: string): void {
  const canal = obterCanal(id)
  if (!canal || canal.isBuiltIn) return
  gravarCanaisCustom(lerCanaisCustom().filter((outro) => outro.id !== id))
  const estado = lerEstadoCanais()
  const sem = (ids: string[]) => ids.filter((outro) => outro !== id)
  gravarEstadoCanais({
    ...estado,
    activeChannelId: estado.activeChannelId === id ? null : estado.activeChannelId,
    favoriteIds: sem(estado.favoriteIds),
    recentIds: sem(estado.recentIds),
  })
}
