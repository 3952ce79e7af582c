import type { ProgressoJob } from '@/comum/contratos/progresso'
import { registroGlobal } from '@/lib/base/processo-global'

/** The progress of one long request. The server's part of the scale ends at 65; the page adds the images. */
export interface JobGeracao {
  status: 'processando' | 'concluido' | 'cancelado'
  etapa: string
  percentual: number
  cenasGeradas: number
  cenasAlvo: number
  cicloExpansao: number
  totalCiclos: number
  timestampInicio: number
  mensagem: string
  /** Aborted with the job: the work behind it ends. */
  cancelamento: AbortController
}

const PERCENTUAL_INICIAL = 3
const PERCENTUAL_FINAL = 65
const GUARDAR_CONCLUIDO_MS = 600_000
const GUARDAR_CANCELADO_MS = 60_000

const jobs = () => registroGlobal('__lumoraJobs', () => new Map<string, JobGeracao>())

export const obterJob = (id: string): JobGeracao | undefined => jobs().get(id)

export function criarJob(id: string, cenasAlvo: number): void {
  jobs().set(id, {
    status: 'processando',
    etapa: 'roteiro',
    percentual: PERCENTUAL_INICIAL,
    cenasGeradas: 0,
    cenasAlvo,
    cicloExpansao: 0,
    totalCiclos: 0,
    timestampInicio: Date.now(),
    mensagem: 'Gerando roteiro...',
    cancelamento: new AbortController(),
  })
}

export const sinalDoJob = (id: string): AbortSignal | undefined => obterJob(id)?.cancelamento.signal

/** Reports progress; an ended job stays as it ended. */
export function atualizarJob(id: string, mudanca: Partial<JobGeracao>): void {
  const job = obterJob(id)
  if (job?.status === 'processando') jobs().set(id, { ...job, ...mudanca })
}

function encerrarJob(id: string, fim: Partial<JobGeracao>, guardarMs: number): void {
  const job = obterJob(id)
  if (!job) return
  jobs().set(id, { ...job, ...fim })
  const remover = () => {
    // By then a new job may run under the same id.
    if (obterJob(id)?.status !== 'processando') jobs().delete(id)
  }
  setTimeout(remover, guardarMs).unref()
}

export const concluirJob = (id: string, cenasGeradas: number): void =>
  encerrarJob(
    id,
    {
      status: 'concluido',
      etapa: 'concluido',
      percentual: PERCENTUAL_FINAL,
      cenasGeradas,
      mensagem: 'Roteiro pronto — carregando imagens...',
    },
    GUARDAR_CONCLUIDO_MS,
  )

export function cancelarJob(id: string): void {
  encerrarJob(id, { status: 'cancelado', mensagem: 'Cancelado.' }, GUARDAR_CANCELADO_MS)
  obterJob(id)?.cancelamento.abort()
}

/** Estimated seconds until the server's part ends; null while there is nothing to go by. */
export function tempoRestante({ percentual, timestampInicio }: JobGeracao): number | null {
  if (percentual <= PERCENTUAL_INICIAL) return null
  const ritmo = percentual / ((Date.now() - timestampInicio) / 1000)
  return ritmo > 0 ? Math.round((PERCENTUAL_FINAL - percentual) / ritmo) : null
}

/** A job as the page reads it, or null for an unknown one. */
export function progressoDoJob(id: string): ProgressoJob | null {
  const job = obterJob(id)
  if (!job) return null
  return {
    status: job.status,
    etapa_atual: job.etapa,
    percentual: job.percentual,
    cenas_geradas: job.cenasGeradas,
    cenas_alvo: job.cenasAlvo,
    ciclo_expansao: job.cicloExpansao,
    total_ciclos: job.totalCiclos,
    tempo_decorrido_segundos: Math.round((Date.now() - job.timestampInicio) / 1000),
    tempo_estimado_restante_segundos: tempoRestante(job),
    mensagem: job.mensagem,
  }
}
