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
import { acompanhar } from './acompanhar'

const LARGADA = 'largada'

/** What long work belongs to, and where the page speaks of it. */
export interface Dono {
  /** Its tasks are kept under this name. With a "/" in it, it is never that of a project. */
  id: string
  /** Whether the page shows it, still or again. */
  naPagina: () => boolean
  limparMensagens: () => void
  mostrarErro: (erro: unknown) => void
}

function doProjeto(slug = useProjeto.getState().slugSalvo): Dono {
  const numero = numeroDoProjeto()
  return {
    id: slug,
    // One that is not saved yet may be by then.
    naPagina: () => (slug ? slug === useProjeto.getState().slugSalvo : numero === numeroDoProjeto()),
    limparMensagens,
    mostrarErro: (erro) => mostrarErro(textoDoErro(erro)),
  }
}

interface Opcoes {
  tipo: NomeTarefa
  /** The project that it works for; the open one unless given. */
  slug?: string
  /** What it works for in place of a project. */
  dono?: Dono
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
  /** Changes the page, unless the user has cancelled or it shows something else by now. Tells whether it did. */
  aplicar: (mudanca: () => void) => boolean
}

export const gerarIdJob = (): string => `job-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`

/**
 * The only way to start a long action. It keeps the banner, the progress, the cancel and the error message, and
 * runs one task of a kind at a time: a second click does nothing. A cancelled task is silent, whatever comes late.
 * Gives what the work gave, or undefined when it failed, was cancelled or did not start.
 */
export async function executarTarefa<T>(
  opcoes: Opcoes,
  trabalhar: (contexto: Contexto) => Promise<T>,
): Promise<T | undefined> {
  const { tipo, dono = doProjeto(opcoes.slug), mensagem = '', comJob, cancelar, aoCancelar } = opcoes
  const { aoFalhar = dono.mostrarErro } = opcoes
  if (tarefaDoTipo(tipo, dono.id)) return undefined
  const controle = new AbortController()
  const terminou = new AbortController()
  const jobId = comJob === true ? gerarIdJob() : comJob || ''
  const tarefa = { dono: dono.id, tipo }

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
    const vale = !controle.signal.aborted && dono.naPagina()
    if (vale) mudanca()
    return vale
  }

  if (!opcoes.retomada) dono.limparMensagens()
  comecarTarefa({ ...tarefa, mensagem, percentual: null, ...(cancelar !== false && { cancelar: encerrar, largar }) })
  if (comJob) {
    // Some jobs count back between their stages: the bar only moves on.
    let maior = 0
    const ler = () => api('GET /api/progresso/<id>', { id: jobId, sinal: terminou.signal })
    const contar = ({ status, percentual, mensagem }: ProgressoJob) => {
      maior = Math.max(maior, percentual)
      relatar(mensagem, maior)
      return status !== 'processando' || undefined
    }
    acompanhar(ler, contar, terminou.signal).catch(() => {}) // the work itself has ended
  }
  try {
    return await Promise.race([trabalhar({ sinal: controle.signal, jobId, relatar, aplicar }), abortada])
  } catch (erro) {
    if (controle.signal.aborted) {
      if (controle.signal.reason !== LARGADA && dono.naPagina()) aoCancelar?.()
    } else aoFalhar(erro, aplicar)
    return undefined
  } finally {
    terminou.abort()
    terminarTarefa(tarefa)
  }
}

/** Frees the page from a generation that does not end; what the server has finished stays there. */
export const largarGeracao = (): void => geracaoEmAndamento(useTarefas.getState())?.largar?.()
