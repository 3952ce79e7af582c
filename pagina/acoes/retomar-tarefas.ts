import type { ResumoProjeto, TarefaDoProjeto, TipoDeTarefa } from '@/comum/projeto'
import { SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos } from '@/pagina/api/projetos'
import { cenasDesatualizadas } from '@/pagina/estado/derivados'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { tarefaDoTipo } from '@/pagina/estado/tarefas'
import { mostrarErro } from '@/pagina/estado/tela'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'
import { acompanhar } from './acompanhar'
import { segmentarNarracao } from './cenas'
import { mostrarErroRoteiro } from './erro-roteiro'
import { executarTarefa } from './executar-tarefa'
import { relerProjeto } from './ler-projeto'
import { acompanharLote } from './lote-hibrido'
import { acompanharNarracao } from './narracao-azure'
import { acompanharPrevia } from './previa'
import { trazerCenasNovas } from './receber-cenas'
import { acompanharMontagem } from './video-final'

const MENSAGENS: Partial<Record<TipoDeTarefa, string>> = {
  narracao: 'Retomando geração de narração...',
  cenas: 'Gerando cenas e prompts...',
}

/** Waits until the server no longer does this work; fails with what it failed of. */
async function esperarFim(slug: string, tipo: TipoDeTarefa, sinal: AbortSignal): Promise<void> {
  const lerFim = (projetos: ResumoProjeto[]) => {
    const tarefa = projetos.find((projeto) => projeto.slug === slug)?.tarefas?.find((uma) => uma.tipo === tipo)
    if (tarefa?.falha) throw new Error(tarefa.falha)
    return !tarefa || undefined
  }
  const ler = () => consultas.fetchQuery({ ...consultaProjetos, staleTime: 0 })
  if (!(await acompanhar(ler, lerFim, sinal))) throw new Error(SEM_CONEXAO)
}

/** Follows work that a page before this one, or another window, has begun; its end brings what was made. */
function retomar(slug: string, { tipo, jobId, quem }: TarefaDoProjeto) {
  const cancelamento = new AbortController()
  const emBlocos = quem?.provedor === 'azureSpeech' && jobId
  return executarTarefa(
    {
      tipo,
      slug,
      retomada: true,
      mensagem: MENSAGENS[tipo],
      comJob: tipo === 'roteiro' || tipo === 'cenas' ? jobId : undefined,
      ...(emBlocos && { cancelar: () => cancelamento.abort() }),
      aoFalhar: (erro, aplicar) => aplicar(() => mostrarErro(textoDoErro(erro))),
    },
    async ({ sinal, relatar }) => {
      let feita = true
      if (emBlocos) feita = await acompanharNarracao(jobId, { sinal, relatar, cancelamento: cancelamento.signal })
      else await esperarFim(slug, tipo, sinal)
      await relerProjeto(slug)
      await consultas.invalidateQueries()
      return feita && !cancelamento.signal.aborted
    },
  )
}

/**
 * In the wizard one click makes the narration and its scenes, also when the page was loaded anew between them. A window
 * that has only looked on may come late: the one that was clicked has cut the scenes, and they may be approved by now.
 */
async function seguir(slug: string, tarefa: TarefaDoProjeto): Promise<void> {
  const terminou = await retomar(slug, tarefa)
  const { modoSimples, tipoConteudo } = usePreferencias.getState()
  const projeto = useProjeto.getState()
  const noWizard = modoSimples && cabeNoWizard(tipoConteudo) && slug === projeto.slugSalvo
  const cortada = projeto.episodio?.feitoDe && !cenasDesatualizadas(projeto)
  if (terminou && noWizard && tarefa.tipo === 'narracao' && !cortada) await segmentarNarracao()
}

/** What the server tells of as the making of a film may also be a repair, which leaves other scenes. */
const seguirMontagem = (slug: string) =>
  acompanharMontagem(slug)
    .then(() => trazerCenasNovas(slug))
    .catch((erro) => mostrarErro(textoDoErro(erro)))

/** A project is opened: what runs for it goes on in sight, and what has failed is told where it can be tried again. */
export function retomarTarefas(slug: string, tarefas: TarefaDoProjeto[]): void {
  for (const tarefa of tarefas) {
    const { tipo, falha } = tarefa
    if (tipo === 'cenas' && tarefaDoTipo('restauracao', slug)) continue // this page's own work, under another name
    if (!falha) {
      if (tipo === 'video-final') seguirMontagem(slug)
      else if (tipo === 'previa') acompanharPrevia(slug, tarefa.jobId ?? '')
      else if (tipo === 'animacao' && tarefa.jobId) acompanharLote(slug)
      else seguir(slug, tarefa)
    } else if (tipo === 'narracao') mudarProjeto({ narracaoFalhada: tarefa })
    else if (tipo === 'cenas') mudarProjeto({ segmentacaoFalhou: true })
    else if (tipo === 'previa') mudarProjeto({ erroPrevia: falha })
    else if (tipo === 'roteiro' && !useProjeto.getState().roteiro.trim()) {
      mostrarErroRoteiro(new Error(falha), (mostrar) => mostrar())
    }
  }
}
