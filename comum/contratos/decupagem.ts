import type { Episodio } from '../episodio'
import type { MotorRoteiro } from '../roteiro'

export interface PedidoDecupagem {
  roteiro: string
  /** The look of every picture; by default that of `modo`. */
  estilo?: string
  segPorImagem?: 2.5 | 5
  modo?: '2d' | '3d' | 'foto'
  /** "whiteboard" for a long story; a documentary channel's own id for its scripts. */
  tipoConteudo?: string
  /** Asked before the others. */
  motorRoteiro?: MotorRoteiro
  jobId?: string
}

export interface RotasDecupagem {
  /** Cuts a finished script into scenes and keeps its words. */
  'POST /api/decupar': { corpo: PedidoDecupagem; resposta: { episodio: Episodio } }
}
