import type { PedidoCenas } from '@/comum/contratos/storyboard'
import type { TimelineVisual } from '@/comum/storyboard'

/** One run of the scenes step: what was asked for, and how it reports. */
export interface ScenesRun extends Required<Omit<PedidoCenas, 'jobId' | 'duracaoSolicitadaSeg'>> {
  report: (percentual: number, mensagem: string) => void
  /** Aborted once the page has gone away. */
  signal: AbortSignal
}

/** What either way of cutting the narration ends in. */
export interface Scenes {
  timeline: TimelineVisual
  shotsComErro: number
  promptsLocais: number
}
