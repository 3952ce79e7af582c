import { ateCancelar } from '@/lib/base/com-limite'
import { atualizarJob, cancelarJob, concluirJob, criarJob, sinalDoJob } from '@/lib/storage/jobs'

/** Creates the page's job for a task, and ends it as the task ends. `contarCenas` reads the result. */
export async function comJob<T>(
  jobId: string | undefined,
  cenasAlvo: number,
  contarCenas: (resultado: T) => number,
  tarefa: () => Promise<T>,
): Promise<T> {
  if (!jobId) return tarefa()
  criarJob(jobId, cenasAlvo)
  try {
    const resultado = await ateCancelar(tarefa(), sinalDoJob(jobId))
    concluirJob(jobId, contarCenas(resultado))
    return resultado
  } catch (erro) {
    cancelarJob(jobId)
    throw erro
  }
}

/** Raises the job's percentage while a long call of a model runs. */
export async function executarComProgresso<T>(
  jobId: string | undefined,
  inicio: number,
  teto: number,
  tarefa: () => Promise<T>,
): Promise<T> {
  if (!jobId) return tarefa()
  let percentual = inicio
  const relogio = setInterval(() => {
    percentual = Math.min(teto, percentual + 2)
    atualizarJob(jobId, { percentual })
  }, 3_000)
  try {
    return await tarefa()
  } finally {
    clearInterval(relogio)
  }
}
