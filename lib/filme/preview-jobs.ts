import { randomUUID } from 'node:crypto'
import { ETAPAS_PREVIA, type JobPrevia60s } from '@/comum/previa'
import type { Registro } from '@/comum/registro'
import { aparar } from '@/comum/texto'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { registroGlobal } from '@/lib/base/processo-global'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import { tarefaDoProjeto } from '@/lib/storage/tarefas'
import { renderizarPrevia60s } from './preview-60s'

const FICA_MS = 900_000

const jobs = () => registroGlobal('__lumoraJobsPreview60s', () => new Map<string, JobPrevia60s>())

export function criarJobPreview60s(jobId: string, slug: string): void {
  const etapa = 'preparando-cenas'
  const mensagem = ETAPAS_PREVIA[etapa]
  jobs().set(jobId, { status: 'processando', slug, etapa, mensagem, timestampInicio: Date.now() })
}

/** Changes a job that is known. One that has ended can be read for a quarter of an hour. */
export function atualizarJobPreview60s(jobId: string, mudanca: Partial<JobPrevia60s>): void {
  const atual = jobs().get(jobId)
  if (!atual) return
  const novo = { ...atual, ...mudanca }
  jobs().set(jobId, novo)
  if (novo.status !== 'processando') setTimeout(() => jobs().delete(jobId), FICA_MS).unref()
}

export const obterJobPreview60s = (jobId: string): JobPrevia60s | undefined => jobs().get(jobId)

export function responderJobPreview60s(jobId: string): Response | Omit<JobPrevia60s, 'timestampInicio'> {
  const job = obterJobPreview60s(jobId)
  if (!job) return Response.json({ status: 'nao_encontrado' }, { status: 404 })
  const { timestampInicio: _, ...resto } = job
  return resto
}

/** Begins a preview and answers at once. Whoever asks for the same meanwhile follows the one that is being made. */
export async function iniciarPrevia60s(pedido: Registro): Promise<{ jobId: string; slug: string }> {
  const slug = slugDoPedido(pedido.slug)
  const janelaSeg = Number.isFinite(pedido.janelaSeg) ? (pedido.janelaSeg as number) : 60
  const referencia = aparar(pedido.referenciaCaminho) || null
  const jobId = randomUUID()
  return tarefaDoProjeto(slug, { tipo: 'previa', jobId }, { janelaSeg, referencia }, async ({ responder }) => {
    criarJobPreview60s(jobId, slug)
    responder({ jobId, slug })
    try {
      const resultado = await renderizarPrevia60s(slug, janelaSeg, referencia, (etapa, mensagem) =>
        atualizarJobPreview60s(jobId, { etapa, mensagem }),
      )
      const etapa = 'concluida'
      atualizarJobPreview60s(jobId, { status: 'concluido', resultado, etapa, mensagem: ETAPAS_PREVIA[etapa] })
    } catch (falha) {
      const erro = mensagemDe(falha)
      console.error(`[preview-60s] job ${jobId} falhou: ${erro}`)
      atualizarJobPreview60s(jobId, { status: 'erro', erro })
      throw falha
    }
  })
}

/** For callers of earlier versions, which made a preview of each of these by itself. */
export function recusarPreviaAB(oQue: string): never {
  throw new ErroApp(
    410,
    `Rota obsoleta: ${oQue} automaticamente em toda prévia (SCRIPT EDIT 1) — gere uma prévia normal via POST /api/quorvel/preview-60s.`,
  )
}
