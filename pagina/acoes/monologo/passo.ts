import { explicarFalha } from '@/comum/erro-amigavel'
import { type Contexto, type Dono, executarTarefa } from '@/pagina/acoes/executar-tarefa'
import { SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { carregarHistoricoBRV } from '@/pagina/api/monologo'
import { donoDoEpisodio, type MudancaMonologo, mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import type { NomeTarefa } from '@/pagina/estado/tarefas'

/** Says beside the steps what went wrong. */
export function mostrarErroBRV(erro: unknown, padrao?: string): void {
  mudarMonologo({ erro: explicarFalha(textoDoErro(erro, padrao, SEM_CONEXAO)) })
}

export const naPagina = (slug: string | null): boolean => useMonologo.getState().slug === slug

const donoDe = (slug: string | null): Dono => ({
  id: donoDoEpisodio(slug),
  naPagina: () => naPagina(slug),
  limparMensagens: () => mudarMonologo({ erro: null, mensagem: '', progressoFechado: false }),
  mostrarErro: (erro) => naPagina(slug) && mostrarErroBRV(erro),
})

export const gerarIdBRV = (passo: 'audio' | 'cenas' | 'imagens' | 'animar'): string =>
  `brv-${passo}-${Date.now()}-${Math.random().toString(36).slice(2, 6)}`

interface Passo {
  tipo: NomeTarefa
  /** None before the script, which gives it one. */
  slug: string | null
  mensagem?: string
  /** By which the server tells how far it is. */
  jobId?: string
  /** What to say of a failure for which the server gives no reason. */
  falha?: string
  /** Nobody has clicked: this work was begun by an earlier page. */
  retomada?: boolean
  aoFalhar?: (erro: unknown) => void
}

/**
 * One step of an episode. Its answer reaches this very episode: when the page shows another one by then, it waits on the
 * disk. No step can be ended before its time.
 */
export async function darPasso(
  { tipo, slug, mensagem, jobId, falha, retomada, aoFalhar = (erro) => mostrarErroBRV(erro, falha) }: Passo,
  trabalhar: (contexto: Contexto) => Promise<MudancaMonologo>,
): Promise<void> {
  await executarTarefa(
    {
      ...{ tipo, mensagem, retomada, dono: donoDe(slug), comJob: jobId, cancelar: false },
      aoFalhar: (erro, aplicar) => aplicar(() => aoFalhar(erro)),
    },
    async (contexto) => {
      const mudanca = await trabalhar(contexto)
      contexto.aplicar(() => mudarMonologo(mudanca))
    },
  )
  carregarHistoricoBRV()
}
