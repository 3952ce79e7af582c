/** What a shot shows of its block. A block with many shots takes further roles in this order. */
export const VISUAL_ROLES = [
  'establishing_context',
  'geographic_location',
  'aerial_overview',
  'medium_action',
  'close_detail',
  'scientific_evidence',
  'archival_document',
  'strategic_map',
  'underground_cutaway',
  'technical_explanation',
  'human_reaction',
  'consequence',
  'tension_build',
  'secret_reveal',
  'cliffhanger',
  'transition',
] as const

export type PapelVisual = (typeof VISUAL_ROLES)[number]

type StoryboardVersion =
  | 'professional-visual-director-v1'
  | 'professional-visual-director-v2'
  /** Its shots have been timed anew, on words or decoded sound. */
  | 'professional-visual-director-v3-sample-accurate-timeline'

/** One frame at 30 frames per second, rounded up: as far as pictures and sound may lie apart. */
export const TOLERANCE_MS = 34

/** A span on the narration's clock. The whole milliseconds count; the seconds are the same to three decimals. */
export interface TimedSpan {
  startMs: number
  endMs: number
  durationMs: number
  startTime: number
  endTime: number
  duration: number
}

/** A documentary's pictures: the narration cut into timed blocks, each with its micro-shots. */
export interface StoryboardProfissional {
  /** The project's slug. */
  projectId: string
  version: StoryboardVersion
  scriptHash: string
  /** "Setting: <biome> | …": what every picture keeps to; empty until the shots are directed. */
  visualLock: string
  totalDurationSec: number
  totalDurationMs: number
  blocks: BlocoStoryboard[]
  totalBlocks: number
  totalShots: number
  visualMemory: MemoriaVisual
  continuityEntities: Record<string, unknown>
  createdAt: string
  updatedAt: string
  /** Only of one that discards the scenes before it: the narration that it was begun for, by its `generatedAt`. */
  recreatedFor?: string
  /** Some of its prompts were taken away to be written anew: the narration that its scenes lie on, by its `generatedAt`. */
  resetFor?: string
}

export type BlockImportance = 'climax' | 'important' | 'simple' | 'normal'

/** Blocks tile the narration from 0 to its end, and shots tile their block. */
export interface BlocoStoryboard extends TimedSpan {
  blockId: string
  text: string
  /** From the block's first spoken word to its last. */
  activeSpeechMs: number
  shotCount: number
  sentenceCount: number
  visualIdeaCount: number
  importance: BlockImportance
  narrativePurpose: string
  /** Done when every shot is. */
  status: 'pending' | 'done'
  shots: ShotStoryboard[]
}

/** One still image on the narration's clock. */
export interface ShotStoryboard extends TimedSpan {
  shotId: string
  role: PapelVisual
  /** The words spoken during the shot, and where its sentence lies. */
  sourceTextSpan: { text: string; startMs: number; endMs: number }
  motionHint: string
  /** Whether the shot has its prompt. */
  status: 'pending' | 'done'
  imageStatus: string
  imagePath: string | null
  attempts: number

  /** Both hold the same English prompt; readers prefer `promptFinalEn`. */
  prompt?: string
  promptFinalEn?: string
  /** The Portuguese text that the prompt was made from. */
  promptPtDebug?: string
  narrativePurpose?: string
  visualTechnique?: string
  negativePrompt?: string
  coherenceScore?: 'high' | 'low'
  informationGain?: 'high' | 'medium' | 'low'
  /** "fallback" for a prompt composed without the model. */
  promptSource?: 'gemini' | 'fallback'
  /** Why; the text before the first colon names the kind. */
  fallbackReason?: string
  visualType?: string

  /** From 1, over the whole storyboard. */
  globalShotNumber?: number
  /** The words of the alignment that the shot illustrates, and when they are spoken. */
  sourceWordStartIndex?: number
  sourceWordEndIndex?: number
  semanticAnchorStartMs?: number
  semanticAnchorEndMs?: number
  /** Overlap of shot and spoken words, 0 to 1. */
  semanticSyncScore?: number
  wordLocked?: boolean
  visualCertainty?: string
  informationAdded?: string
}

/** What a picture shows, as a letter; `VISUAL_CATEGORY_LABELS` names them. */
export type VisualCategory = 'A' | 'B' | 'C' | 'D' | 'E' | 'F' | 'G' | 'H' | 'I' | 'J' | 'K' | 'L' | 'M' | 'N' | 'O'

export type CameraAngle =
  | 'aerial'
  | 'wide_establishing'
  | 'medium'
  | 'close_up'
  | 'macro'
  | 'ground_level'
  | 'behind_character'
  | 'first_person_pov'
  | 'underground_cutaway'
  | 'lateral'
  | 'asymmetric'
  | 'foreground_depth'

/** What the current group of ten prompts has used. */
export interface GroupOf10Counters {
  total: number
  aerialCount: number
  duneCount: number
  circularCount: number
  humanCount: number
  closeupCount: number
  scienceCount: number
  reconstrCount: number
  groundCount: number
}

/** What recent shots have shown, so that the next ones show something else. The lists end with the newest entry. */
export interface MemoriaVisual {
  recentRoles: string[]
  /** Motion hints, whatever the name says. */
  recentCameraAngles: string[]
  recentPrompts: string[]
  recentCategories: VisualCategory[]
  recentAngleTypes: CameraAngle[]
  recentVisualTypes: string[]
  recentSubjects: string[]
  recentLocations: string[]
  humanUsageCount: number
  weaponUsageCount: number
  genericIceLandscapeCount: number
  mapUsageCount: number
  radarUsageCount: number
  tunnelUsageCount: number
  blueprintUsageCount: number
  documentUsageCount: number
  groupOf10Counters: GroupOf10Counters
  groupOf10Position: number
}

/** The flat list of shots that every way of cutting a narration ends in. */
export interface TimelineVisual {
  totalDurationSec: number
  totalShots: number
  alignmentMethod: 'whisper' | 'proportional'
  createdAt: string
  shots: TimelineShot[]
}

export interface TimelineShot {
  /** From 1; the key by which one shot is updated. */
  globalIndex: number
  sceneNumber: number
  startSec: number
  endSec: number
  durationSec: number
  narrationExcerpt: string
  /** A `PapelVisual`, or "establishing", "medium", "closeup" or "reveal". */
  visualRole: string
  status: 'pending' | 'prompt_ready' | 'error'
  imagePrompt?: string
  motionPrompt?: string
}

/** How a narration is cut into scenes, with what each way asks of the server. */
export const MODOS_GERACAO_CENAS = {
  quality: {
    rotulo: '🎯 Qualidade',
    dica: '200–240 imagens, roles cinemáticos, batch de 20',
    explicacao:
      'Narrative Storyboard: cada frase vira 1–4 micro-shots cinematográficos (3–7s) · plano aberto → médio → close-up → revelação · prompts em sequência contínua por bloco.',
    botao: '🎯 GERAR CENAS — QUALIDADE MÁXIMA',
    pedido: { storyboardMode: true, qualityMode: true, fastMode: false, emergencyMode: false },
  },
  normal: {
    rotulo: '⚡ Normal',
    dica: 'IA em batch (10 shots/chamada)',
    explicacao: 'Gemini gera 10 shots por chamada — rápido e coerente.',
    botao: '🎬 GERAR CENAS A PARTIR DA DUBLAGEM',
    pedido: { storyboardMode: false, qualityMode: false, fastMode: false, emergencyMode: false },
  },
  fast: {
    rotulo: '🚀 Rápido',
    dica: 'Lotes maiores, prompts curtos',
    explicacao: 'Lotes de 12, prompts mais curtos. Para terminar logo.',
    botao: '🚀 GERAR CENAS — MODO RÁPIDO',
    pedido: { storyboardMode: false, qualityMode: false, fastMode: true, emergencyMode: false },
  },
  emergency: {
    rotulo: '🆘 Emergency',
    dica: 'Zero IA — 100% fallback local',
    explicacao: 'Sem chamadas IA — preenche todos os blocos com fallback narrativo contextual imediatamente.',
    botao: '🆘 PREENCHER SHOTS (FALLBACK LOCAL)',
    pedido: { storyboardMode: true, qualityMode: false, fastMode: false, emergencyMode: true },
  },
} as const

export type ModoGeracaoCenas = keyof typeof MODOS_GERACAO_CENAS
