/** How many seconds of video Agnes may make in a day, as the user has it with her: agnes-cota-config.json. */
export interface ConfiguracaoCotaAgnes {
  limiteDiarioSeg: number
  videosPlanejados: number
  fusoHorario: string
  atualizadoEm: string
}

export type EstadoConsumoAgnes = 'reservado' | 'concluido' | 'incerto' | 'falhou_sem_consumo'

/** What one clip has taken of the day's seconds, or may still take. */
export interface RegistroConsumoAgnes {
  /** Writes under the same key are one record. */
  idempotencyKey: string
  operationId: string
  batchId?: string
  projectId: string
  itemId: string
  duracaoSolicitadaSeg: number
  segundosConfirmados?: number | null
  segundosReservados?: number | null
  segundosIncertos?: number | null
  duracaoCobravelSeg?: number | null
  estado: EstadoConsumoAgnes
  horario: string
  createdAt?: string
  updatedAt: string
  /** The day on which it counts: that of its last write. */
  dataCota: string
  videoId?: string
  origem?: string
  motivoFallback?: string
}

/** In seconds. The service tells nothing: these figures are our own count. */
export interface ResumoCotaAgnes {
  limite: number
  confirmados: number
  reservados: number
  incertos: number
  disponiveis: number
  origem: string
}

export interface ConsumoPorOrigemAgnes {
  origem: string
  confirmadoSeg: number
  incertoSeg: number
  operacoes: number
}
