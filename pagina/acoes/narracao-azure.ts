import type { ProgressoNarracaoLonga } from '@/comum/contratos/narracao'
import type { PerfilNarracao } from '@/comum/vozes'
import { api, ErroApi } from '@/pagina/api/cliente'
import { registrarEventoRenderer } from '@/pagina/api/eventos'
import { vozesAzureConhecidas } from '@/pagina/api/vozes'
import { acompanhar } from './acompanhar'
import type { Relatar } from './executar-tarefa'

/** What is to be spoken, and how. */
export interface Fala {
  slug: string
  roteiro: string
  voz: string
  perfil: PerfilNarracao | null
  duracaoPlanejadaSeg: number
  /** Take one that the server may have made meanwhile. */
  reusarAudio: boolean
}

export interface Andamento {
  relatar: Relatar
  /** The page no longer waits. */
  sinal: AbortSignal
  /** The user has cancelled: the server is to stop, and the page waits until it has. */
  cancelamento: AbortSignal
}

/** Asks the server for a narration, which it makes block by block. */
async function iniciar({ voz, perfil, ...fala }: Fala) {
  const endpoint = '/api/azure-speech/narracao-longa/iniciar'
  const registrar = (statusHttp: number) =>
    registrarEventoRenderer({
      acao: 'gerar_narracao_request',
      endpoint,
      statusHttp,
      depois: { provider: 'azureSpeech', voz },
    })
  const vozes = vozesAzureConhecidas()
  const locale = vozes.find(({ shortName }) => shortName === voz)?.locale ?? 'pt-BR'
  try {
    const inicio = await api('POST /api/azure-speech/narracao-longa/iniciar', {
      corpo: {
        ...fala,
        vozShortName: voz,
        locale,
        perfil: perfil ?? 'documental-natural',
      },
    })
    registrar(200)
    return inicio
  } catch (erro) {
    if (erro instanceof ErroApi) registrar(erro.status)
    throw erro
  }
}

/** Follows a narration to its end. False: it was cancelled. */
export async function acompanharNarracao(jobId: string, { relatar, sinal, cancelamento }: Andamento): Promise<boolean> {
  // One that gets lost is repeated with the next look at the job.
  const pedirFim = () => api('DELETE /api/azure-speech/narracao-longa/progresso/<jobId>', { jobId }).catch(() => null)
  cancelamento.addEventListener('abort', pedirFim)
  const ler = async () => {
    if (cancelamento.aborted) await pedirFim()
    return api('GET /api/azure-speech/narracao-longa/progresso/<jobId>', { jobId, sinal })
  }
  const lerFim = (job: ProgressoNarracaoLonga) => {
    const { status, blocoAtual, blocosConcluidos, totalBlocos, percentual } = job
    if (status === 'cancelado') return false
    if (status === 'erro') throw new Error(job.erro || 'Falha ao gerar a narração via Azure Speech.')
    if (status === 'concluido') return true
    relatar(
      job.mensagem || `Gerando narração — bloco ${blocoAtual} de ${totalBlocos}`,
      percentual,
      `${blocosConcluidos} de ${totalBlocos} bloco(s) concluído(s) · ${percentual}%`,
    )
    return undefined
  }
  const terminou = await acompanhar(ler, lerFim, sinal)
  if (terminou !== undefined) return terminou
  throw new Error('Não foi possível confirmar o status da geração da narração — tente novamente.')
}

/** Narrates with Azure. False: the user has cancelled. */
export async function narrarComAzure(pedido: Fala, andamento: Andamento): Promise<boolean> {
  if (andamento.cancelamento.aborted) return false
  const inicio = await iniciar(pedido)
  if (inicio.reaproveitado) return true
  andamento.relatar(`Gerando narração — bloco 1 de ${inicio.totalBlocos}`, 0)
  return acompanharNarracao(inicio.jobId, andamento)
}
