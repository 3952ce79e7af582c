import type { PosicaoMarcaDagua, SfxConfig } from '../edicao'
import type { LegendaConfig } from '../legendas'
import type { TransicaoModo } from '../transicoes'

/** What the videos of a channel take from it: its branding, its voice, its editing and its music. */
export interface PerfilOperacionalCanal {
  schemaVersion: number
  channelId: string
  /** False takes the channel out of the lists where a video's channel is chosen. */
  ativo: boolean
  criadoEm: string
  atualizadoEm: string
  branding: {
    watermarkEnabled: boolean
    /** No final video while an image that is switched on is missing. */
    watermarkRequired: boolean
    watermarkPosition: PosicaoMarcaDagua
    watermarkOpacity: number
    watermarkScale: number
    /** The same image is also shown as the logo of the opening. */
    openingLogoEnabled: boolean
    openingLogoDurationMs: number
    keyboardSfxEnabled: boolean
  }
  narration: {
    provider: string | null
    voiceId: string | null
    profile: string | null
    emotionalDirection: string | null
  }
  editing: {
    preset: string
    legendaEstilo: LegendaConfig['estilo']
    transicoesModo: TransicaoModo
    aberturaAtivada: boolean
    sfxAtivado: boolean
    sfxIntensidade: SfxConfig['intensidade']
    atmosphereEnabled: boolean
    colorGradeTargets: unknown
  }
  music: {
    /** "escolher-por-video" leaves the music to each project. */
    mode: 'automatica' | 'escolher-por-video' | 'sem-musica'
    /** Folders of the channel's own tracks; none: the user's music library. */
    libraryPaths: string[]
    preferredMoods: string[]
    volume: number
    duckingEnabled: boolean
    duckingIntensidade: number
    attackMs: number
    releaseMs: number
    loopEnabled: boolean
    avoidRecentTracks: boolean
  }
}

export const SECOES_PERFIL = ['branding', 'narration', 'editing', 'music'] as const
type SecaoPerfil = (typeof SECOES_PERFIL)[number]

/** Keys that a change names replace the stored ones; all others stay. */
export type PatchPerfilCanal = { ativo?: boolean | null } & {
  [Secao in SecaoPerfil]?: Partial<PerfilOperacionalCanal[Secao]>
}

/** A channel's profile as a project froze it, with the project's own copies of the branding files. */
export interface SnapshotPerfilCanal {
  profile: PerfilOperacionalCanal
  resolvedWatermarkAsset: string | null
  resolvedKeyboardSfxAsset: string | null
  snapshotCriadoEm: string
}

/** A file of the channel that is another one than a project has its copy of; null where there is none. */
export interface ArquivoMudado {
  qual: 'imagem' | 'som'
  antes: string | null
  depois: string | null
}

/** How many projects use a channel: with a frozen copy of their own, and without. */
export interface ReferenciasCanal {
  comSnapshot: number
  semSnapshot: number
}

/** The image of a channel, with the settings chosen beside it. */
export interface ChannelWatermarkProfile {
  channelId: string
  enabled: boolean
  assetPath: string | null
  assetHash: string | null
  originalFilename: string | null
  widthPercent: number
  opacity: number
  position: PosicaoMarcaDagua
  marginX: number
  marginY: number
  updatedAt: string | null
}

/** The typing sound of a channel. */
export interface ChannelKeyboardSfxProfile {
  channelId: string
  assetPath: string | null
  originalFilename: string | null
  updatedAt: string | null
}
