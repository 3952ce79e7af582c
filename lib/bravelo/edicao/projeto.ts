import type { CenaComImagemBRV, PersonagemBRV } from '@/comum/bravelo'
import type { MarcaDaguaConfig, MusicaConfig } from '@/comum/edicao'
import type { LegendaConfig } from '@/comum/legendas'
import type { PapelVisual } from '@/comum/storyboard'
import type { TransicaoModo } from '@/comum/transicoes'
import type { Ambiente } from './ambientes'

export type Emocao = 'comica' | 'dramatica' | 'tensa' | 'melancolica' | 'neutra'

export interface CenaCanonica {
  sceneId: string
  /** From 1 on. */
  order: number
  narrationText: string
  /** On the clock of the narration; null where the episode does not tell. */
  narrationStartMs: number | null
  narrationEndMs: number | null
  /** How long the film shows it. */
  durationMs: number
  imagePath: string | null
  /** A clip that was made before the edit; the others are made of their image. */
  animatedClipPath: string | null
  prompt: string | null
  /** What is seen, then "wardrobe:…" and "humor:…". */
  semanticTags: string[]
  environment: Ambiente
  emotion: Emocao
  narrativeFunction: PapelVisual
  /** From 0 to 1. */
  intensity: number
  characterContinuityData: PersonagemBRV | null
  /** Where the character is, as shares of the picture. */
  protectedSubjectArea: {
    xMin: number
    xMax: number
    yMin: number
    yMax: number
    focalPointX: number
    focalPointY: number
    /** "default-heuristic" where nobody has looked at the picture. */
    source: string
  }
  movementRestrictions: {
    maxZoomIntensity?: number
    allowAggressiveZoom: boolean
    preferredDirection: string
    neverCrop: string[]
  }
  sourceMetadata: {
    origemArquivo: string
    estagioCorrespondente: string | null
    cameraMoveOriginal: number | null
    seed: number | null
    qcStatus: CenaComImagemBRV['qcStatus'] | null
    clipePreProduzido: boolean
  }
}

/** A monologue episode as its professional edit sees it: all that the edit needs, so that it reads no further record. */
export interface ProjetoCanonico {
  projectId: string
  productionMode: 'bravelo'
  title: string
  script: string
  narration: {
    audioPath: string | null
    provider: string | null
    voiceId: string | null
    voiceName: string | null
  }
  narrationAlignment: { word: string; startMs: number; endMs: number }[]
  durationMs: number
  scenes: CenaCanonica[]
  assets: { totalImages: number; totalClips: number }
  branding: {
    watermarkAtivado: boolean
    watermarkPath: string | null
    watermarkPosicao: MarcaDaguaConfig['posicao']
    watermarkOpacidade: number
    watermarkTamanho: number
    logoAtivado: boolean
    logoPath: null
    origem: 'projeto' | 'nenhuma'
  }
  captions: Pick<LegendaConfig, 'ativado' | 'estilo' | 'modo'>
  musicSettings: Pick<MusicaConfig, 'volume' | 'duckingIntensidade'> & { modoMixagem: 'ducking'; mood: string | null }
  editingSettings: {
    profileId: string
    ritmo: string
    humorVisualPermitido: boolean
    overlaysIntensidade: string | null
    atmosferaAmbiente: Ambiente | null
    sfxIntensidade: string
    transicoesModo: TransicaoModo
    debug: boolean
  }
  outputSettings: { larguraPx: number; alturaPx: number; fps: number; debug: boolean }
  generatedAt: string
  adapterId: string
}

/** When a scene is spoken. */
export function falaDaCena({ narrationStartMs, narrationEndMs, durationMs }: CenaCanonica) {
  const inicioMs = narrationStartMs ?? 0
  const fimMs = narrationEndMs ?? inicioMs + durationMs
  return { inicioMs, fimMs, meioMs: (inicioMs + fimMs) / 2 }
}
