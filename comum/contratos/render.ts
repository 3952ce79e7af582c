import type { JobPrevia60s } from '../previa'
import type { RelatorioVideoFinal, SituacaoVideoFinal, SynchronizationDiagnosis } from '../video-final'

interface PedidoVideoFinal {
  slug: string
  /** Only measures how far pictures and narration are apart; nothing is written. */
  diagnoseOnly?: boolean
  /** Computes the new times without storing them. */
  dryRun?: boolean
  /** Stores the new times but makes no video. */
  skipCompilation?: boolean
  skipValidation?: boolean
}

/** A finished video from elsewhere, and what it shall get. */
export interface PedidoEdicaoVideoPronto {
  /** MP4 or MOV. */
  videoPath: string
  /** SubRip subtitles to write into the picture. */
  srtPath?: string | null
  /** Takes the place of the video's sound. */
  narracaoPath?: string | null
  /** Whose settings hold: the project's, else the channel's. */
  projetoVinculado?: string | null
  canalId?: string | null
  /** Changes nothing. */
  preservarMontagem?: boolean
  aplicarMarcaDagua?: boolean
  aplicarMusica?: boolean
  aplicarLegendas?: boolean
}

export type ResultadoEdicaoVideoPronto = {
  /** What was left out, and why. */
  avisos: string[]
} & ({ ok: true; videoPath: string } | { ok: false; erro: string })

interface PedidoPrevia {
  slug: string
  /** How much of the film is wanted; a minute unless told. */
  janelaSeg?: number
  /** A film whose black screens give the preview effects. */
  referenciaCaminho?: string
}

export interface RotasRender {
  /** Answers at once; the job tells how far the work is. */
  'POST /api/quorvel/preview-60s': { corpo: PedidoPrevia; resposta: { jobId: string; slug: string } }
  /** 404 {status: "nao_encontrado"} for a job that nobody knows any more. */
  'GET /api/quorvel/preview-60s/progresso/<jobId>': { resposta: Omit<JobPrevia60s, 'timestampInicio'> }
  /** A preview itself, for players. */
  'GET /api/projetos/<slug>/preview-60s': { consulta: { arquivo: string }; resposta: Blob }
  /** Two previews of earlier versions, which every preview holds by now. */
  'POST /api/motor-semantico/preview-ab': { resposta: never }
  'POST /api/transicoes-identidade/preview-ab': { resposta: never }
  /** Answers when the film is finished; 409 while another run of the project goes on. */
  'POST /api/quorvel/rebuild-timeline': {
    corpo: PedidoVideoFinal
    /** The diagnosis only for `diagnoseOnly`. */
    resposta: RelatorioVideoFinal | ({ slug: string } & SynchronizationDiagnosis)
  }
  'GET /api/projetos/<slug>/video-final': { resposta: SituacaoVideoFinal }
  /** The final video itself, for players. */
  'GET /api/projetos/<slug>/video-final/arquivo': { consulta: { v?: string }; resposta: Blob }
  /** Answers when the new video is finished, 500 when it failed. */
  'POST /api/finalizar-video/editar-video-pronto/compilar': {
    corpo: PedidoEdicaoVideoPronto
    resposta: ResultadoEdicaoVideoPronto
  }
}
