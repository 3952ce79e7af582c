import type { PedidoCenas } from '@/comum/contratos/storyboard'
import type { TimelineVisual } from '@/comum/storyboard'

/** One run of the scenes step: what was asked for, and how it reports. */
export interface ScenesRun extends Required<Omit<PedidoCenas, 'jobId' | 'duracaoSolicitadaSeg'>> {
  /** The project has scenes to live by until these are finished, which are therefore made beside them. */
  inWork: boolean
  /** When the narration was made. */
  narratedAt: string
  report: (percentual: number, mensagem: string) => void
  /** Aborted once the page has gone away. */
  signal: AbortSignal
}

/** What either way of cutting the narration ends in. */
export interface Scenes {
  timeline: TimelineVisual
  /** When their storyboard was begun. */
  createdAt: string
  shotsComErro: number
  promptsLocais: number
}
