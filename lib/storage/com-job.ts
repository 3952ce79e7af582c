import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJob, cancelarJob, concluirJob, criarJob, obterJob, sinalDoJob } from './jobs'
import { tarefaDaPagina } from './tarefas'

interface Trabalho<T> {
  /** The job by which a page follows the work; without one nobody does. */
  jobId?: string
  cenasAlvo: number
  /** How many scenes there are in the end; undefined when the page's next request goes on with the same job. */
  contarCenas: (resultado: T) => number | undefined
  /** Aborted once the page has gone away. Work that outlives its page has none. */
  pagina?: AbortSignal
  /** The first thing that is reported. */
  inicio?: [percentual: number, mensagem: string]
  /** Begins each line of the log; without it nothing is logged. */
  log?: string
}

/** What long work on scenes is given to report, to end and to be the only one by. */
export interface Andamento {
  relatar: (percentual: number, mensagem: string) => void
  /** Aborted with the page, or with its job, which another window may end too. */
  sinal: AbortSignal
  /**
   * Runs a project's only work on its scenes: whoever asks for the same meanwhile gets its answer, any other is refused.
   * `retomada` tells that another page had begun it.
   */
  noProjeto: <R extends object>(
    slug: string,
    identidade: unknown,
    trabalhar: (retomada: boolean) => Promise<R>,
  ) => Promise<R>
}

/** Does long work behind a page's job, which shows how far it is and ends as the work ends. */
export async function comJob<T>(trabalho: Trabalho<T>, fazer: (andamento: Andamento) => Promise<T>): Promise<T> {
  const { jobId, cenasAlvo, contarCenas, pagina, inicio, log } = trabalho
  const relatar: Andamento['relatar'] = (percentual, mensagem) => {
    if (log) console.log(`${log} ${mensagem}`)
    if (jobId) atualizarJob(jobId, { percentual, mensagem })
  }
  const continua = jobId && obterJob(jobId)?.status === 'processando'
  if (jobId && !continua) criarJob(jobId, cenasAlvo)
  if (inicio && !continua) relatar(...inicio)

  const sinal = AbortSignal.any([pagina, sinalDoJob(jobId ?? '')].filter((um) => um !== undefined))
  const tarefa = { tipo: 'cenas' as const, ...(jobId && { jobId }) }
  try {
    const resultado = await fazer({
      relatar,
      sinal,
      noProjeto: (slug, identidade, trabalhar) => tarefaDaPagina(slug, tarefa, identidade, sinal, trabalhar),
    })
    const cenas = contarCenas(resultado)
    if (jobId && cenas !== undefined) concluirJob(jobId, cenas)
    return resultado
  } catch (erro) {
    if (jobId) cancelarJob(jobId)
    if (log) console.error(`${log} Erro:`, mensagemDe(erro).slice(0, 300))
    throw erro
  }
}

/** Raises the job's percentage while a long call of a model runs. */
export async function executarComProgresso<T>(
  jobId: string | undefined,
  inicio: number,
  teto: number,
  tarefa: () => Promise<T>,
  { passo = 2, cadaMs = 3_000, ...mudanca }: { passo?: number; cadaMs?: number; mensagem?: string } = {},
): Promise<T> {
  if (!jobId) return tarefa()
  let percentual = inicio
  const relogio = setInterval(() => {
    percentual = Math.min(teto, percentual + passo)
    atualizarJob(jobId, { ...mudanca, percentual })
  }, cadaMs)
  try {
    return await tarefa()
  } finally {
    clearInterval(relogio)
  }
}
