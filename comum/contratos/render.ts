import type { RelatorioVideoFinal, SituacaoVideoFinal, SynchronizationDiagnosis } from '../video-final'

export interface PedidoVideoFinal {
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

export interface RotasRender {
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
