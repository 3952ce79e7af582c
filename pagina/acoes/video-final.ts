import type { RelatorioVideoFinal, SituacaoVideoFinal } from '@/comum/video-final'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { ajustesProntos } from '@/pagina/api/edicao'
import { consultaVideoFinal, guardarVideoFinal } from '@/pagina/api/video-final'
import { mudarProjeto, nomearSeFechado, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { abrirSobreposicao, mostrarErro, recusar } from '@/pagina/estado/tela'
import { lerAnimacoes } from './animacao-local'
import { executarTarefa } from './executar-tarefa'
import { modoAnimacaoDe } from './modo-animacao'
import { porNasPalavras } from './tempos-ouvidos'

/** Asks for the final video: scenes that still lack their clips come first, then the user confirms how it is made. */
export async function abrirConfirmacaoVideoFinal(): Promise<void> {
  const numero = numeroDoProjeto()
  const { slugSalvo: slug } = useProjeto.getState()
  const local = (await modoAnimacaoDe(slug)) === 'ffmpeg'
  if (local && slug) await porNasPalavras(slug)
  const animacoes = local ? await lerAnimacoes(slug) : null
  if (numero !== numeroDoProjeto()) return
  const avisoAnimacaoPendente = local && !animacoes?.completo
  mudarProjeto({ avisoAnimacaoPendente })
  if (local && !animacoes) mostrarErro('Não foi possível verificar as animações salvas. Tente de novo.')
  if (!avisoAnimacaoPendente && (await ajustesProntos())) abrirSobreposicao('video-final')
}

const SEM_FILME: SituacaoVideoFinal = { emAndamento: false, falha: null, relatorio: null, filme: null, previa: null }

/** Runs one making of a final video at a time, and keeps what came of it. Tells whether it came to an end. */
function montar(slug: string, trabalhar: () => Promise<SituacaoVideoFinal>): Promise<boolean | undefined> {
  const nomear = nomearSeFechado()
  const contar = (erro: unknown) => {
    const motivo =
      erro instanceof ErroApi
        ? textoDoErro(erro, 'Erro ao reconstruir timeline.')
        : `Erro ao reconstruir: ${textoDoErro(erro)}`
    mostrarErro(nomear(motivo))
  }
  return executarTarefa({ tipo: 'video-final', cancelar: false, aoFalhar: contar }, async () => {
    const antes = consultas.getQueryData(consultaVideoFinal(slug).queryKey) ?? SEM_FILME
    guardarVideoFinal(slug, { ...antes, falha: null, relatorio: null, emAndamento: true })
    let situacao: SituacaoVideoFinal | undefined
    try {
      situacao = await trabalhar()
    } finally {
      // After a run that failed, or whose server is gone, the film before it still stands, but that film's good report
      // is none of this run.
      situacao ??= { ...(await lerSituacao(slug).catch(() => antes)), relatorio: null }
      guardarVideoFinal(slug, { ...situacao, emAndamento: false })
    }
    return true
  })
}

const lerSituacao = (slug: string) => api('GET /api/projetos/<slug>/video-final', { slug })

const INTERVALO_MS = 3000

/** Waits for what the server is still making, as after a reload or a lost connection. */
export async function acompanharMontagem(slug: string): Promise<void> {
  const antes = await lerSituacao(slug).catch(() => null)
  if (!antes?.emAndamento || slug !== useProjeto.getState().slugSalvo) return
  await montar(slug, async () => {
    let agora = antes
    while (agora.emAndamento) {
      await new Promise((passar) => setTimeout(passar, INTERVALO_MS))
      agora = await lerSituacao(slug)
    }
    if (agora.falha) throw new Error(agora.falha)
    return agora
  })
}

/**
 * Makes the final video, in one request that lasts as long as the work. With `skipCompilation` it only spreads the
 * scenes over the narration anew.
 */
export async function gerarVideoFinal({ skipCompilation = false } = {}): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) {
    recusar('Nenhum projeto ativo. Gere o storyboard primeiro.')
    return
  }
  const terminou = await montar(slug, async () => {
    const relatorio = await api('POST /api/quorvel/rebuild-timeline', { corpo: { slug, skipCompilation } })
    const situacao = await lerSituacao(slug).catch(() => SEM_FILME)
    return { ...situacao, relatorio: relatorio as RelatorioVideoFinal }
  })
  if (!terminou) acompanharMontagem(slug)
}
