import type { ProgressoJob } from '@/comum/contratos/progresso'
import { api } from '@/pagina/api/cliente'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { comecarTarefa, mudarTarefa, type NomeTarefa, tarefaDoTipo, terminarTarefa } from '@/pagina/estado/tarefas'
import { limparMensagens, mostrarErro } from '@/pagina/estado/tela'

const INTERVALO_MS = 2000
const MAXIMO_DE_FALHAS = 15

interface Opcoes {
  tipo: NomeTarefa
  mensagem?: string
  /** The server reports the progress of this request under an id of ours. */
  comJob?: boolean
  /** False: the work can't be ended. A function ends it in its own way, and the task stays until the work says that it has ended. */
  cancelar?: false | (() => void)
  /** Says what the cancel has kept; without it a cancelled task is silent. */
  aoCancelar?: () => void
  /** Tells a failure in another way than the common message. */
  aoFalhar?: (erro: unknown) => void
}

interface Contexto {
  /** Ends every request that it is given to. */
  sinal: AbortSignal
  /** Empty without `comJob`. */
  jobId: string
  relatar: (mensagem: string, percentual?: number) => void
  /** Changes the page, unless the user has cancelled or opened another project meanwhile. Tells whether it did. */
  aplicar: (mudanca: () => void) => boolean
}

export const gerarIdJob = (): string => `job-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`

/** Follows a job until it or the signal ends; gives up when the server has long ceased to know it. */
export async function acompanharJob(
  id: string,
  sinal: AbortSignal,
  aoMudar: (job: ProgressoJob) => void,
): Promise<void> {
  for (let falhas = 0; falhas < MAXIMO_DE_FALHAS; ) {
    await new Promise((passar) => setTimeout(passar, INTERVALO_MS))
    if (sinal.aborted) return
    const job = await api('GET /api/progresso/<id>', { id, sinal }).catch(() => null)
    if (sinal.aborted) return
    falhas = job ? 0 : falhas + 1
    if (!job) continue
    aoMudar(job)
    if (job.status !== 'processando') return
  }
}

/**
 * The only way to start a long action. It keeps the banner, the progress, the cancel and the error message, and
 * runs one task of a kind at a time: a second click does nothing. A cancelled task is silent, whatever comes late.
 * Gives what the work gave, or undefined when it failed, was cancelled or did not start.
 */
export async function executarTarefa<T>(
  { tipo, mensagem = '', comJob, cancelar, aoCancelar, aoFalhar }: Opcoes,
  trabalhar: (contexto: Contexto) => Promise<T>,
): Promise<T | undefined> {
  if (tarefaDoTipo(tipo)) return undefined
  const controle = new AbortController()
  const terminou = new AbortController()
  const jobId = comJob ? gerarIdJob() : ''
  const projeto = numeroDoProjeto()

  const encerrar = () => {
    mudarTarefa(tipo, { cancelando: true })
    if (cancelar) return cancelar()
    controle.abort()
    if (comJob) api('DELETE /api/progresso/<id>', { id: jobId }).catch(() => {})
  }
  const relatar = (texto: string, percentual?: number) =>
    mudarTarefa(tipo, { mensagem: texto, ...(percentual !== undefined && { percentual }) })
  const aplicar = (mudanca: () => void) => {
    const vale = !controle.signal.aborted && projeto === numeroDoProjeto()
    if (vale) mudanca()
    return vale
  }

  limparMensagens()
  comecarTarefa({ tipo, mensagem, percentual: null, cancelar: cancelar === false ? undefined : encerrar })
  if (comJob) {
    // Some jobs count back between their stages: the bar only moves on.
    let maior = 0
    acompanharJob(jobId, terminou.signal, (job) => {
      maior = Math.max(maior, job.percentual)
      relatar(job.mensagem, maior)
    })
  }
  try {
    return await trabalhar({ sinal: controle.signal, jobId, relatar, aplicar })
  } catch (erro) {
    if (controle.signal.aborted) aoCancelar?.()
    else {
      const contar = aoFalhar ?? ((falha) => mostrarErro(falha instanceof Error ? falha.message : String(falha)))
      contar(erro)
    }
    return undefined
  } finally {
    terminou.abort()
    terminarTarefa(tipo)
  }
}
