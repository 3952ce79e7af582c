/*
 * Makes an episode's film in the background and keeps its state in a JSON record inside the
 * episode's folder. A start request reads that record in a queue of its folder and either hands
 * back the job under way or opens a task, whose work acompanhar wraps with regular signs of life
 * and a final result or error. A status request reads the same record, reports work that has
 * evidently stopped as failed, and adds live progress where the job is known here.
 */
import path from 'node:path'
import type { JobAnimacaoLoteBRV, PedidoAnimacaoBRV, ResultadoAnimacaoBRV } from '@/comum/bravelo-animacao'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { comoTexto, type Registro } from '@/comum/registro'
import { mensagemDe } from '@/lib/base/erro-app'
import { estaVivo } from '@/lib/base/esta-vivo'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { emFila } from '@/lib/base/processo-global'
import { comJob } from '@/lib/storage/com-job'
import { obterJob } from '@/lib/storage/jobs'
import { tarefaDoProjeto, tarefasDe } from '@/lib/storage/tarefas'
import { episodioPedido } from '../episodio-pedido'
import { executarAnimacaoBRV } from './animar'

/**
 * Nine pulses fit into the silence that is allowed, 20 s against 180 s, so a few lost writes don't
 * make running work look dead.
 */
const PULSO_MS = 20_000
const SEM_PULSO_MS = 180_000
const INTERROMPIDA = 'A animação foi interrompida antes do fim. Comece de novo: o que já está pago é aproveitado.'

const arquivoDe = (pasta: string) => path.join(pasta, 'agnes', 'animacao-lote-job.json')

const lerJob = (pasta: string) => lerJsonSeguro<JobAnimacaoLoteBRV | null>(arquivoDe(pasta), null)

/** Whether the work still goes on: in this server, or in another one that has been heard of lately. */
function estaAtivo(pasta: string, { status, jobId, atualizadoEm, pid }: JobAnimacaoLoteBRV): boolean {
  if (status !== 'executando') return false
  // A task in this server's memory is proof enough, however old the record is. One that has failed
  // doesn't count, so it can't hold up a new start.
  if (tarefasDe({ pasta }).some((tarefa) => tarefa.jobId === jobId && !tarefa.falha)) return true
  // With no such task, a record bearing this process's own pid is a leftover and counts as
  // stopped. A record without a pid could be anyone's, so its age alone decides.
  const deOutro = pid === undefined || (pid !== process.pid && estaVivo(pid))
  return deOutro && Date.now() - Date.parse(atualizadoEm) < SEM_PULSO_MS
}

/** Does the work behind its record, which shows how far it is and how it ended. */
async function acompanhar(
  pasta: string,
  jobId: string,
  trabalhar: (relatar: (percentual: number, mensagem: string) => void) => Promise<ResultadoAnimacaoBRV>,
  comecou: () => void,
): Promise<void> {
  const iniciadoEm = new Date().toISOString()
  let mensagem = 'Iniciando animação...'
  // Each write builds the whole record anew instead of merging it with the stored one: a field
  // that isn't passed, such as mensagem on failure, is gone afterwards.
  const anotar = (mudanca: Partial<JobAnimacaoLoteBRV> & Pick<JobAnimacaoLoteBRV, 'status'>) => {
    const job = { jobId, iniciadoEm, atualizadoEm: new Date().toISOString(), pid: process.pid, ...mudanca }
    return atualizarJson<JobAnimacaoLoteBRV | null>(arquivoDe(pasta), null, () => job)
  }
  // A pulse that can't be written is let go, since the next one may succeed and the film shouldn't
  // fail for it.
  const pulsar = () => void anotar({ status: 'executando', mensagem }).catch(() => {})
  // Awaited before comecou answers the caller, so whoever asks for the status right after the
  // answer finds a record.
  await anotar({ status: 'executando', mensagem })
  const pulso = setInterval(pulsar, PULSO_MS)
  comecou()
  try {
    const job = { jobId, cenasAlvo: 1, contarCenas: ({ totalCenas }: ResultadoAnimacaoBRV) => totalCenas }
    const resultado = await comJob({ ...job, inicio: [3, mensagem] }, ({ relatar }) =>
      trabalhar((percentual, nova) => {
        mensagem = nova
        relatar(percentual, nova)
        pulsar()
      }),
    )
    // The timer has to stop before the last write, or a later pulse would put executando back over
    // the result.
    clearInterval(pulso)
    await anotar({ status: 'concluido', mensagem: 'Vídeo pronto.', resultado })
  } catch (erro) {
    clearInterval(pulso)
    console.error('[BRV-video][animar] ERRO:', mensagemDe(erro))
    // If even this write fails, the error of the work itself is still the one that is thrown on.
    await anotar({ status: 'falhou', erro: mensagemDe(erro) }).catch(() => {})
    throw erro
  }
}

/** Begins to make an episode's film, and answers at once. While that goes on nobody can begin it a second time. */
export function iniciarAnimacaoBRV(campos: Registro): Promise<RespostaDe<'POST /api/bravelo/animar-cenas-video'>> {
  const { slug, pasta } = episodioPedido(campos.slug)
  // Only an exact true turns gerarPreviewComTransicoes on and only an exact false turns legendas
  // off, so missing fields mean off and on.
  const pedido: PedidoAnimacaoBRV = {
    gerarPreviewComTransicoes: campos.gerarPreviewComTransicoes === true,
    legendas: campos.legendas !== false,
    canal: comoTexto(campos.canal),
  }
  // Looking at the record and starting belong together: two requests at once could otherwise both
  // find nothing active and both begin.
  return emFila(`animar:${pasta}`, async () => {
    const atual = await lerJob(pasta)
    if (atual && estaAtivo(pasta, atual)) {
      return { ok: true, jobId: atual.jobId, status: 'executando', reaproveitado: true }
    }
    const jobId = comoTexto(campos.jobId) || `brv-animar-${Date.now()}`
    return tarefaDoProjeto({ pasta }, { tipo: 'animacao', jobId }, undefined, ({ responder }) =>
      acompanhar(
        pasta,
        jobId,
        (relatar) => executarAnimacaoBRV(slug, pasta, pedido, relatar),
        () => responder({ ok: true, jobId, status: 'executando' }),
      ),
    )
  })
}

export async function consultarAnimacaoBRV(nome: unknown): Promise<RespostaDe<'GET /api/bravelo/animar-cenas-video'>> {
  const { pasta } = episodioPedido(nome)
  const guardado = await lerJob(pasta)
  if (!guardado) return { ok: true, job: null }
  const { pid: _, ...job } = guardado
  if (job.status !== 'executando') return { ok: true, job }
  // The failure exists in the answer alone. The file keeps executando until a new start overwrites
  // it, so this is worked out again at each request.
  if (!estaAtivo(pasta, guardado)) return { ok: true, job: { ...job, status: 'falhou', erro: INTERROMPIDA } }
  const vivo = obterJob(job.jobId)
  if (vivo?.status !== 'processando') return { ok: true, job }
  return { ok: true, job: { ...job, percentual: vivo.percentual, mensagemAoVivo: vivo.mensagem } }
}
