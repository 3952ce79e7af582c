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
}
