import type { RelatorioVideoFinal } from '@/comum/video-final'

/** What the page is told under the same names. */
type Relatado = Omit<
  RelatorioVideoFinal,
  | 'dryRun'
  | 'encoderDelayRemovedMs'
  | 'audioDurationMpBefore'
  | 'avisoLogoDesatualizadaNoSnapshot'
  | 'audioMasterWav'
  | 'visualMasterMp4'
  | 'visualMasterWithAudio'
  | 'visualMasterWithSubtitles'
  | 'visualMasterWithMusic'
  | 'visualMasterFinal'
  | 'srtExportado'
  | 'reportPath'
  | 'isValid'
  | 'differenceMs'
  | 'differenceFrames'
>

/** What one run of the render chain did; the whole record is kept as the project's sync_report.json. */
export interface SynchronizationRepairResult extends Relatado {
  originalAudioPath: string
  audioMasterWavPath: string
  audioDurationMsBefore: number
  differenceMsBefore: number
  visualMasterPath: string | null
  visualMasterWithAudioPath: string | null
  visualMasterWithSubtitlesPath: string | null
  visualMasterWithMusicPath: string | null
  srtExportadoPath: string | null
  /** The last master that a stage completed: the final video. */
  visualMasterFinalPath: string | null
}

/** The fields of the finishing stages before any of them has run. */
export const SEM_ACABAMENTO = {
  visualMasterWithSubtitlesPath: null,
  srtExportadoPath: null,
  legendaErro: null,
  visualMasterWithMusicPath: null,
  musicaFaixaUsada: null,
  musicaMotivo: null,
  musicaAproximada: false,
  musicaAviso: null,
  aberturaAplicada: false,
  aberturaDuracaoSeg: null,
  aberturaAviso: null,
  assinaturaAplicada: false,
  assinaturaDuracaoSeg: null,
  assinaturaAviso: null,
  ganchosColdOpen: null,
  offsetMsIntro: 0,
  sfxAplicado: false,
  sfxEventos: [],
  sfxAviso: null,
  marcaDaguaAplicada: false,
  marcaDaguaAviso: null,
  stemsExportados: null,
} satisfies Partial<SynchronizationRepairResult>
