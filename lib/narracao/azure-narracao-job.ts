import type { ProgressoNarracaoLonga } from '@/comum/contratos/narracao'
import type { JobNarracaoAzure } from '@/comum/narracao'
import type { PerfilNarracao } from '@/comum/vozes'
import { registroGlobal } from '@/lib/base/processo-global'

const GUARDAR_MS = 900_000

const jobs = () => registroGlobal('__lumoraJobsNarracaoAzure', () => new Map<string, JobNarracaoAzure>())
/** Wakes a job that waits before its next try. */
const cancelamentos = () => registroGlobal('__lumoraCancelamentosNarracao', () => new Map<string, AbortController>())

export const obterJobNarracao = (id: string): JobNarracaoAzure | undefined => jobs().get(id)

export function criarJobNarracao(
  id: string,
  slug: string,
  totalBlocos: number,
  vozShortName: string,
  perfil: PerfilNarracao,
): void {
  jobs().set(id, {
    status: 'processando',
    slug,
    totalBlocos,
    blocosConcluidos: 0,
    blocoAtual: Math.min(1, totalBlocos),
    percentual: 0,
    mensagem: `Iniciando — ${totalBlocos} bloco(s)`,
    vozShortName,
    perfil,
    timestampInicio: Date.now(),
  })
  cancelamentos().set(id, new AbortController())
}

export function atualizarJobNarracao(id: string, mudanca: Partial<JobNarracaoAzure>): void {
  const job = obterJobNarracao(id)
  if (!job) return
  jobs().set(id, { ...job, ...mudanca })
  if (!mudanca.status || mudanca.status === 'processando') return
  cancelamentos().delete(id)
  setTimeout(() => jobs().delete(id), GUARDAR_MS).unref()
}

/** Asks a running job to stop before its next block. */
export function sinalizarCancelamento(id: string): void {
  if (obterJobNarracao(id)?.status !== 'processando') return
  atualizarJobNarracao(id, { cancelar: true, mensagem: 'Cancelando...' })
  cancelamentos().get(id)?.abort()
}

/** Whoever asks again for a narration that is about to stop wants it after all. */
export function desfazerCancelamento(id: string): void {
  const job = obterJobNarracao(id)
  if (job?.status !== 'processando' || !job.cancelar) return
  cancelamentos().set(id, new AbortController())
  atualizarJobNarracao(id, {
    cancelar: false,
    mensagem: `Gerando narração — bloco ${job.blocoAtual} de ${job.totalBlocos}`,
  })
}

export const sinalDeCancelamento = (id: string): AbortSignal | undefined => cancelamentos().get(id)?.signal

/** A job as the page reads it, or null for an unknown one. */
export function progressoDaNarracao(id: string): ProgressoNarracaoLonga | null {
  const job = obterJobNarracao(id)
  if (!job) return null
  const { timestampInicio: _, cancelar: __, ...progresso } = job
  return progresso
}
