/** A shot whose prompt shows what its narration does not justify. */
export interface IncoherentShot {
  shotId: string
  blockId: string
  blockText: string
  reason: string[]
  severity: 'high' | 'medium' | 'low'
  currentPrompt: string
}

export interface RespostaReprocessar {
  slug: string
  message: string
  resetCount: number
  totalShots: number
  incoherentShots: IncoherentShot[]
  /** These stand only where there are incoherent shots. */
  dryRun?: boolean
  highSeverity?: number
  mediumSeverity?: number
  lowSeverity?: number
}

/** How a documentary's pictures lie on its narration. */
export interface RelatorioSincronia {
  slug: string
  /** As the file of the narration states it. */
  audioDurationMs: number
  audioDurationSec: number
  audioSource: 'ffprobe_container_mp3'
  /** The decoded narration, which every film leaves beside it; null without one. */
  wavAvailable: boolean
  wavDurationMs: number | null
  wavSamples: number | null
  wavSampleRate: number | null
  encoderDelayMs: number | null
  isSynchronized: boolean
  differenceMs: number
  maxAllowedMs: number
  visualDurationMs: number
  visualDurationSec: number
  storyboardVersion: string
  totalBlocks: number
  totalShots: number
  imgsGenerated: number
  imgsTotal: number
  timelineGaps: { after: string; gapMs: number }[]
  shotsAboveMax: { shotId: string; durationMs: number }[]
  continuityErrors: string[]
  firstGapAt: string | null
  visualMasterWithAudioExists: boolean
  visualMasterPath: string | null
  diagLog: string[]
  blocks: {
    blockId: string
    startMs: number
    endMs: number
    durationMs: number
    activeSpeechMs: number
    shotCount: number
    shotsGenerated: number
    status: string
    text: string
  }[]
}

/** How well one shot covers the words that it stands for. */
export interface ShotTimingValidation {
  shotId: string
  isValid: boolean
  /** 0 to 1. */
  timingScore: number
  expectedText: string
  activeTextDuringShot: string
  reason: string
  startDriftMs: number
  endDriftMs: number
}

interface PictureAndSound {
  averageSyncScore: number
  audioDurationMs: number
  visualDurationMs: number
  differenceMs: number
  differenceFrames: number
  validations: ShotTimingValidation[]
}

export interface WordLockedValidation extends PictureAndSound {
  isValid: boolean
  shotsBelowThreshold: number
  totalShots: number
}

export interface SemanticSyncRepairResult extends PictureAndSound {
  slug: string
  totalShotsProcessed: number
  shotsRepositioned: number
  shotsDurationChanged: number
  shotsNeedNewImage: number
  shotsBeyondThreshold: number
  alignmentMethod: string
  log: string[]
  backupPath: string
}

/** A block that shows too few pictures. */
export interface LowDensityRange {
  blockId: string
  startMs: number
  endMs: number
  reason: string
  currentShotCount: number
  suggestedAdditionalShots: number
}

export interface HighRetentionValidation {
  averageShotDurationMs: number
  maximumShotDurationMs: number
  minimumShotDurationMs: number
  /** Ids of shots, as in the next list. */
  shotsAboveFiveSeconds: string[]
  shotsBelowOneEight: string[]
  uncoveredVisualBeats: string[]
  repeatedShotGroups: string[][]
  /** The share of shots of a good length. */
  semanticSyncScore: number
  isValid: boolean
  totalShots: number
}

export interface DensityMetrics {
  totalShots: number
  totalDurationMs: number
  avgShotDurationMs: number
  shotsAbove5s: number
  shotsAbove4s: number
  shotsBelow2s: number
  /** How many shots a video of 8 and of 9 minutes should have. */
  recommendedTarget8m: [number, number]
  recommendedTarget9m: [number, number]
}

export interface DensityExpansionResult {
  slug: string
  originalShotCount: number
  expandedShotCount: number
  newShotsCreated: number
  shotsPreserved: number
  averageDurationMsBefore: number
  averageDurationMsAfter: number
  maxDurationMsBefore: number
  maxDurationMsAfter: number
  lowDensityRanges: LowDensityRange[]
  validationReport: HighRetentionValidation
  log: string[]
  backupPath: string
}

interface Previa {
  slug: string
  mode: 'preview'
  /** The film's path on this machine. */
  previewPath: string
  previewSeconds: number
}

interface TemposOuvidos {
  slug: string
  mode: 'heard'
  /** Whether pictures and subtitles that had been timed by an estimate lie on their words now. */
  moved: boolean
}

interface AnaliseDensidade {
  slug: string
  mode: 'analyze'
  lowDensityRanges: LowDensityRange[]
  validation: HighRetentionValidation
  metrics: DensityMetrics
  needsExpansion: boolean
}

export interface DensidadeAmpliada extends Omit<DensityExpansionResult, 'validationReport'> {
  mode: 'expand'
  ok: true
  lowDensityRangesCount: number
  validation: HighRetentionValidation
}

interface SincroniaConferida extends WordLockedValidation {
  slug: string
  mode: 'validate'
}

/** `validations` holds the first 50. */
export interface SincroniaReparada extends SemanticSyncRepairResult {
  mode: 'repair'
  ok: true
}

interface PedidoDePrevia {
  slug: string
  /** Makes a film of the first seconds and changes nothing. */
  previewOnly?: boolean
  /** 60 unless given. */
  previewSeconds?: number
}

/** What changes when pictures are shown. After a change the page reads the project, its pictures and their plan again. */
export interface RotasLinhaDoTempo {
  'POST /api/quorvel/reprocess-incoherent': {
    corpo: { slug: string; dryRun?: boolean }
    resposta: RespostaReprocessar
  }
  'POST /api/quorvel/validate-sync': { corpo: { slug: string }; resposta: RelatorioSincronia }
  'POST /api/quorvel/repair-semantic-sync': {
    corpo: PedidoDePrevia & { validateOnly?: boolean; heardOnly?: boolean }
    resposta: SincroniaConferida | Previa | TemposOuvidos | SincroniaReparada
  }
  'POST /api/quorvel/expand-visual-density': {
    corpo: PedidoDePrevia & { analyzeOnly?: boolean }
    resposta: AnaliseDensidade | Previa | DensidadeAmpliada
  }
}
