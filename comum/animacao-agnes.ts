const JOB_EM_CURSO = ['pending', 'submitted', 'processing', 'downloading'] as const

export type StatusJobAnimacaoAgnes =
  | (typeof JOB_EM_CURSO)[number]
  | 'completed'
  | 'failed'
  | 'cancelled'
  | 'expired'
  /** The service was busy and gave no number: nobody knows whether it has begun. */
  | 'uncertain_provider_response'

/** Why Agnes takes no order just now, though nothing is wrong: her queue is full, or the key may order one a minute. */
export interface EsperaAgnes {
  motivo: 'fila' | 'ritmo'
  ate: string
}

export const TEXTO_DA_ESPERA: Record<EsperaAgnes['motivo'], string> = {
  fila: 'A fila da Agnes está cheia.',
  ritmo: 'Esta chave da Agnes faz um pedido por minuto.',
}

/** One clip ordered from Agnes, from before its order leaves until it is stored: agnes/animacao-jobs.json. */
export interface JobAnimacaoAgnes {
  sceneId: string
  provider: string
  model: string
  status: StatusJobAnimacaoAgnes
  createdAt: string
  updatedAt: string
  /** Orders so far. */
  tentativas: number
  duracaoSolicitadaSeg: number
  resolucaoSolicitada: string
  /** Inside the folder that holds "agnes". */
  caminhoLocalEsperado: string
  /** What the clip is made of. */
  assinaturaEntrada?: string
  /** Which picture it shows. */
  assinaturaImagem?: string
  /** By which the service knows it: as long as it stands here, the clip is fetched and not ordered again. */
  jobId?: string
  /** When the service gave that number. */
  enviadoEm?: string
  /** An order may have arrived that was never answered. With `ultimoErro` its user has been told. */
  emDuvida?: boolean
  /** Nothing was ordered, and nothing is before then. */
  espera?: EsperaAgnes
  imageId?: string
  inputUrl?: string
  promptAnimacao?: string
  ultimoErro?: string
  /** What the last order held. */
  requestContract?: Record<string, unknown>
  providerResponse?: { statusHttp: number; horario: string; retryAfter?: string; corpoSanitizado: string; tentativa: 1 }
  resultadoRemoto?: { seconds?: number; size?: string }
}

export interface JobsAnimacaoAgnes {
  versao: 1
  jobs: Record<string, JobAnimacaoAgnes>
}

export const jobEmCurso = ({ status }: Pick<JobAnimacaoAgnes, 'status'>): boolean =>
  (JOB_EM_CURSO as readonly string[]).includes(status)
