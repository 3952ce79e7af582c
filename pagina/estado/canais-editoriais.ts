import type { CanalEditorial, VideoPlanejado } from '@/comum/canais/tipos'
import { criarCanalCustom, lerCanaisCustom, salvarCanalCustom } from './canais'

/** What the user edits of a channel's editorial side, as it is typed. */
interface CamposEditoriais {
  nome: string
  sigla: string
  icone: string
  cor: string
  categoria: string
  descricao: string
  duracaoMin: string
  duracaoMax: string
  tom: string
  /** Parted by commas. */
  temas: string
}

/** The same for a new channel, which also chooses how its videos are made. */
export interface CamposDoNovoCanal extends Omit<CamposEditoriais, 'sigla' | 'temas'> {
  nicho: string
  publico: string
  pipeline: CanalEditorial['visualProfile']['pipeline']
}

export const CAMPOS_DO_NOVO: CamposDoNovoCanal = {
  nome: '',
  icone: '📺',
  cor: '#7C3AED',
  categoria: '',
  descricao: '',
  nicho: '',
  publico: '',
  tom: '',
  duracaoMin: '10',
  duracaoMax: '15',
  pipeline: 'quorvel',
}

/** A built-in channel is edited in its stored copy, once there is one: else the next edit would undo the last. */
export const versaoGuardada = (canal: CanalEditorial): CanalEditorial =>
  lerCanaisCustom().find(({ id }) => id === canal.id) ?? canal

export const camposDe = (canal: CanalEditorial): CamposEditoriais => ({
  nome: canal.name,
  sigla: canal.shortLabel,
  icone: canal.icon,
  cor: canal.color,
  categoria: canal.category,
  descricao: canal.shortDescription,
  duracaoMin: String(canal.editorialProfile.durationMinMin),
  duracaoMax: String(canal.editorialProfile.durationMinMax),
  tom: canal.editorialProfile.tone,
  temas: canal.editorialProfile.themes.join(', '),
})

const inteiro = (texto: string): number => Number.parseInt(texto, 10) || 0
const meio = (a: number, b: number): number => Math.round((a + b) / 2)

/** Stores what was typed; all else of the channel stays. */
export function salvarCamposEditoriais(canal: CanalEditorial, campos: CamposEditoriais): void {
  const [min, max] = [inteiro(campos.duracaoMin), inteiro(campos.duracaoMax)]
  const { editorialProfile } = canal
  salvarCanalCustom({
    ...canal,
    name: campos.nome,
    shortLabel: campos.sigla.slice(0, 3).toUpperCase(),
    icon: campos.icone,
    color: campos.cor,
    category: campos.categoria,
    shortDescription: campos.descricao,
    editorialProfile: {
      ...editorialProfile,
      durationMinMin: min || editorialProfile.durationMinMin,
      durationMinMax: max || editorialProfile.durationMinMax,
      durationSuggestedMin: meio(min, max),
      tone: campos.tom,
      themes: campos.temas
        .split(',')
        .map((tema) => tema.trim())
        .filter(Boolean),
    },
  })
}

export function criarCanalEditorial(campos: CamposDoNovoCanal): CanalEditorial {
  const min = inteiro(campos.duracaoMin) || 10
  const max = inteiro(campos.duracaoMax) || 15
  return criarCanalCustom({
    name: campos.nome.trim(),
    icon: campos.icone,
    color: campos.cor,
    category: campos.categoria,
    shortDescription: campos.descricao,
    fullDescription: campos.descricao,
    editorialProfile: {
      niche: campos.nicho,
      audience: campos.publico,
      tone: campos.tom,
      durationMinMin: min,
      durationMinMax: max,
      durationSuggestedMin: meio(min, max),
      themes: [],
      forbiddenTopics: [],
      promise: '',
      scriptStyle: '',
      ctaStyle: '',
      hookType: '',
      format: '',
      retentionMethod: '',
      narrativeStructure: '',
      endingStyle: '',
    },
    visualProfile: {
      aesthetic: '',
      palette: '',
      composition: '',
      negativePrompt: '',
      allowHumans: false,
      continuityMode: true,
      promptLanguage: 'en',
      estiloPrompt: 'quorvel',
      modo: 'quorvel',
      pipeline: campos.pipeline,
      requiresFullScript: campos.pipeline !== 'standard',
    },
  })
}

const videoEmBranco = (position: number): VideoPlanejado => ({
  position,
  title: '',
  theme: '',
  angle: '',
  promise: '',
  relatedToPrevious: '',
  relatedToNext: '',
  status: 'idea',
  notes: '',
})

/** The channel's first videos; ten blank ones where nothing is planned yet. */
export function planoDe({ planningProfile: { firstTenVideos } }: CanalEditorial): VideoPlanejado[] {
  return firstTenVideos.length ? firstTenVideos : Array.from({ length: 10 }, (_, n) => videoEmBranco(n + 1))
}

export const salvarPlano = (canal: CanalEditorial, firstTenVideos: VideoPlanejado[]): void =>
  salvarCanalCustom({ ...canal, planningProfile: { firstTenVideos } })
