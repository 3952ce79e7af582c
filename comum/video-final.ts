import type { PreviaDoProjeto } from './previa'

/** The span of one shot on the decoded narration, in samples. */
export interface ShotSampleRange {
  shotId: string
  startSample: number
  endSample: number
  durationSamples: number
}

/** Whether sound and picture of the finished film are equally long. */
export interface SynchronizationValidation {
  audioSamples: number
  audioDurationMs: number
  visualFrames: number
  visualDurationMs: number
  differenceMs: number
  differenceFrames: number
  gaps: never[]
  overlaps: never[]
  isValid: boolean
  tolerance: '1-frame'
}

/** A sound effect in the final video. */
export interface EventoSfx {
  tipo: string
  /** On the clock of the video, intro included. */
  atMs: number
  nome: string
  motivo: string
  caminho: string
  duracaoOriginalSeg: number | null
  duracaoRecortadaSeg: number | null
  margemAntesProximaPalavraMs: number | null
}

/** A file of the editing library that is seen over the film for a while. */
export interface EventoVisual {
  /** On the clock of the video, intro included. */
  atMs: number
  duracaoSeg: number
  caminho: string
  /** How it is laid over the picture. */
  tecnica: string
  motivo: string
}

/** One of the channel's own transitions, where the film reveals something or turns to something else. */
export interface EventoTransicaoIdentidade extends EventoVisual {
  categoria: 'revelacao' | 'mudancaBloco'
  /** How far it was moved to fall into a pause; null: not at all. */
  reposicionadoMs: number | null
}

/** What the library has for a thing that the film speaks of. */
export interface EventoOverlaySemantico extends EventoVisual {
  padrao: string
  categoria: string
  /** From 0 to 1. */
  opacidade: number
  confianca: number
}

export interface ExportedAudioStems {
  narracao: string
  musicaMixada: string | null
  sfxMixados: string | null
  masterFinal: string | null
}

/**
 * What one run for the final video did: the body of the project's sync_report.json. Each path names a file or folder of
 * the project. The page gets the same report, with some fields under names of its own.
 */
export interface SynchronizationRepairResult {
  slug: string
  originalAudioPath: string
  audioMasterWavPath: string
  audioDurationMsBefore: number
  audioDurationMsAfter: number
  /** The length that the narration's file states, less the length of its decoded sound. */
  differenceMsBefore: number
  storyboardUpdated: boolean
  /** Shots that have a clip. */
  clipsNormalized: number
  /** Shots without one: black in the film. */
  clipsSkipped: number
  /** Why no video was made; null when one was to be made. */
  compilacaoPulada: string | null
  visualMasterPath: string | null
  visualMasterWithAudioPath: string | null
  cenasCortadasDir: string | null
  validation: SynchronizationValidation | null
  backupPath: string
  shotSampleRanges: ShotSampleRange[]
  log: string[]
  transicoesUsadas: string
  aberturaAplicada: boolean
  aberturaDuracaoSeg: number | null
  aberturaAviso: string | null
  assinaturaAplicada: boolean
  assinaturaDuracaoSeg: number | null
  assinaturaAviso: string | null
  ganchosColdOpen: { duracaoSeg: number; ganchosCount: number } | null
  offsetMsIntro: number
  transicoesIdentidadeAplicadas: EventoTransicaoIdentidade[]
  motorSemanticoAplicados: EventoOverlaySemantico[]
  editingPlanAviso: string | null
  visualMasterWithMusicPath: string | null
  musicaFaixaUsada: string | null
  musicaMotivo: string | null
  musicaAproximada: boolean
  musicaAviso: string | null
  sfxAplicado: boolean
  sfxEventos: EventoSfx[]
  sfxAviso: string | null
  visualMasterWithSubtitlesPath: string | null
  srtExportadoPath: string | null
  legendaErro: string | null
  marcaDaguaAplicada: boolean
  marcaDaguaAviso: string | null
  /** No channel has a part in the settings: whoever chose no logo did not ask for one either. */
  semCanal?: boolean
  stemsExportados: ExportedAudioStems | null
  /** The final video: the last file that a stage completed. */
  visualMasterFinalPath: string | null
}

/** The fields that the page knows by another name. Stored reports and the page's callers rely on both. */
export const NOMES_NA_PAGINA = {
  differenceMsBefore: 'encoderDelayRemovedMs',
  audioDurationMsBefore: 'audioDurationMpBefore',
  audioMasterWavPath: 'audioMasterWav',
  visualMasterPath: 'visualMasterMp4',
  visualMasterWithAudioPath: 'visualMasterWithAudio',
  visualMasterWithMusicPath: 'visualMasterWithMusic',
  visualMasterWithSubtitlesPath: 'visualMasterWithSubtitles',
  visualMasterFinalPath: 'visualMasterFinal',
  srtExportadoPath: 'srtExportado',
} as const satisfies Partial<Record<keyof SynchronizationRepairResult, string>>

type NomesNaPagina = typeof NOMES_NA_PAGINA

/** What the page is not told. */
type SoNoRelatorio =
  'originalAudioPath' | 'transicoesIdentidadeAplicadas' | 'motorSemanticoAplicados' | 'editingPlanAviso'

export type RelatadoNaPagina = {
  [Campo in Exclude<keyof SynchronizationRepairResult, SoNoRelatorio> as Campo extends keyof NomesNaPagina
    ? NomesNaPagina[Campo]
    : Campo]: SynchronizationRepairResult[Campo]
}

/** What a run for the final video reports to the page. */
export interface RelatorioVideoFinal extends RelatadoNaPagina {
  dryRun: boolean
  avisoLogoDesatualizadaNoSnapshot: string | null
  reportPath: string | null
  isValid: boolean | null
  differenceMs: number | null
  differenceFrames: number | null
}

/** What a project has of its final video and of a look at it, for a page that was not there when it was made. */
export interface SituacaoVideoFinal {
  /** A run for it goes on. */
  emAndamento: boolean
  /** Why the last run did not come to its end. */
  falha: string | null
  /** Of the last run that did; null while another one goes on, or after one that failed. */
  relatorio: RelatorioVideoFinal | null
  /** The film that stands, also when the last run made none. */
  filme: FilmeDoProjeto | null
  previa: PreviaDoProjeto | null
}

export interface FilmeDoProjeto {
  feitoEm: string
  caminho: string
  /** What has changed in the project since, a sentence for each; none while the film shows what there is. */
  mudancas: string[]
}

/** How far a project's storyboard is from its narration. */
export interface SynchronizationDiagnosis {
  originalAudioMs: number
  sampleRate: number
  totalSamples: number
  decodedMs: number
  encoderDelayMs: number
  storyboardTotalMs: number
  differenceMs: number
  shots: { shotId: string; durationMs: number; durationFrames: number }[]
  log: string[]
}
