import type { ProgressoJob } from '@/comum/contratos/progresso'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import {
  comecarTarefa,
  geracaoEmAndamento,
  mudarTarefa,
  type NomeTarefa,
  tarefaDoTipo,
  terminarTarefa,
  useTarefas,
} from '@/pagina/estado/tarefas'
import { limparMensagens, mostrarErro } from '@/pagina/estado/tela'

const INTERVALO_MS = 2000
const MAXIMO_DE_FALHAS = 15

const LARGADA = 'largada'

interface Opcoes {
  tipo: NomeTarefa
  /** The project that it works for; the open one unless given. */
  slug?: string
  mensagem?: string
  /** The server reports the progress of this request under an id of ours, or of work that it does already under this one. */
  comJob?: boolean | string
  /** Nobody has clicked: what the page says stays. */
  retomada?: boolean
  /** False: the work can't be ended. A function ends it in its own way, and the task stays until the work says that it has ended. */
  cancelar?: false | (() => void)
  /** Says what the cancel has kept, while its project is open; without it a cancelled task is silent. */
  aoCancelar?: () => void
  /** Tells a failure in another way than the common message. */
  aoFalhar?: (erro: unknown, aplicar: Contexto['aplicar']) => void
}

export type Relatar = (mensagem: string, percentual?: number, feito?: string) => void

export interface Contexto {
  /** Ends every request that it is given to. */
  sinal: AbortSignal
  /** Empty without `comJob`. */
  jobId: string
  relatar: Relatar
  /** Changes the page, unless the user has cancelled or another project is open by now. Tells whether it did. */
  aplicar: (mudanca: () => void) => boolean
}

export const gerarIdJob = (): string => `job-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`

/** Follows a job until it or the signal ends; gives up when the server has long ceased to know it. */
async function acompanharJob(id: string, sinal: AbortSignal, aoMudar: (job: ProgressoJob) => void): Promise<void> {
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
  opcoes: Opcoes,
  trabalhar: (contexto: Contexto) => Promise<T>,
): Promise<T | undefined> {
  const { tipo, slug = useProjeto.getState().slugSalvo, mensagem = '', comJob, cancelar, aoCancelar, aoFalhar } = opcoes
  if (tarefaDoTipo(tipo, slug)) return undefined
  const controle = new AbortController()
  const terminou = new AbortController()
  const jobId = comJob === true ? gerarIdJob() : comJob || ''
  const tarefa = { slug, tipo }
  const numero = numeroDoProjeto()
  const naPagina = () => numero === numeroDoProjeto() || (slug !== '' && slug === useProjeto.getState().slugSalvo)

  const abortar = (motivo?: string) => {
    controle.abort(motivo)
    if (comJob) api('DELETE /api/progresso/<id>', { id: jobId }).catch(() => {})
  }
  const encerrar = () => {
    mudarTarefa(tarefa, { cancelando: true })
    if (cancelar) cancelar()
    else abortar()
  }
  const largar = () => {
    if (cancelar) cancelar()
    abortar(LARGADA)
  }
  // Work that does not heed the signal must not hold the page.
  const abortada = new Promise<never>((_, recusar) => controle.signal.addEventListener('abort', recusar))
  const relatar: Relatar = (texto, percentual, feito) => {
    if (controle.signal.aborted) return
    mudarTarefa(tarefa, { mensagem: texto, feito, ...(percentual !== undefined && { percentual }) })
  }
  const aplicar = (mudanca: () => void) => {
    const vale = !controle.signal.aborted && naPagina()
    if (vale) mudanca()
    return vale
  }

  if (!opcoes.retomada) limparMensagens()
  comecarTarefa({ ...tarefa, mensagem, percentual: null, ...(cancelar !== false && { cancelar: encerrar, largar }) })
  if (comJob) {
    // Some jobs count back between their stages: the bar only moves on.
    let maior = 0
    acompanharJob(jobId, terminou.signal, (job) => {
      maior = Math.max(maior, job.percentual)
      relatar(job.mensagem, maior)
    })
  }
  try {
    return await Promise.race([trabalhar({ sinal: controle.signal, jobId, relatar, aplicar }), abortada])
  } catch (erro) {
    if (controle.signal.aborted) {
      if (controle.signal.reason !== LARGADA && naPagina()) aoCancelar?.()
    } else {
      const contar = aoFalhar ?? ((falha: unknown) => mostrarErro(textoDoErro(falha)))
      contar(erro, aplicar)
    }
    return undefined
  } finally {
    terminou.abort()
    terminarTarefa(tarefa)
  }
}

/** Frees the page from a generation that does not end; what the server has finished stays there. */
export const largarGeracao = (): void => geracaoEmAndamento(useTarefas.getState())?.largar?.()
