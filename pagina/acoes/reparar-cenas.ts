import { mudarTomadas } from '@/comum/edicoes-de-prompt'
import type { Episodio } from '@/comum/episodio'
import { chaveImagem } from '@/comum/imagens/chave'
import { MODOS_GERACAO_CENAS } from '@/comum/storyboard'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { estadoDaNarracao, mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { tarefaDoTipo } from '@/pagina/estado/tarefas'
import { type AcaoDeMensagem, mostrarErro, mostrarSucesso, recusar, useTela } from '@/pagina/estado/tela'
import { executarTarefa } from './executar-tarefa'
import { relerProjeto } from './ler-projeto'
import { alterarEpisodio } from './projeto'
import { receberCenas } from './receber-cenas'
import { mudancasDasCenas } from './salvar'

const TITULO = 'Episódio Quorvel'
const DESVIO_ACEITAVEL_PCT = 5

/** What both requests to the pipeline say of the open project. */
function pedidoDoPipeline(jobId: string) {
  const { slugSalvo: slug, roteiro, nomeProjeto } = useProjeto.getState()
  const { pedido } = MODOS_GERACAO_CENAS[useTela.getState().modoGeracaoCenas]
  return { slug, roteiro: roteiro.trim(), titulo: nomeProjeto.trim() || TITULO, jobId, ...pedido }
}

/** Beside a failure of the scenes: goes on from what the server has finished. */
export const acaoContinuar = (): AcaoDeMensagem => ({ rotulo: '↺ Continuar geração', fazer: executarPipelineQuorvel })

/** Beside a message of shots without a prompt. */
export const acaoShotsComFalha = (): AcaoDeMensagem => ({
  rotulo:
    useTela.getState().modoGeracaoCenas === 'emergency'
      ? '↻ Preencher falhas (local)'
      : '↻ Gerar somente shots com falha',
  fazer: regenerarShotsComFalha,
})

/** Takes the project from its narration to its prompts in one request. Nothing is narrated. */
export async function executarPipelineQuorvel(): Promise<void> {
  const projeto = useProjeto.getState()
  if (!projeto.roteiro.trim()) return void recusar('Cole o roteiro completo do Quorvel.')
  if (!projeto.slugSalvo || estadoDaNarracao(projeto) !== 'atual') return void recusar('Gere a dublagem primeiro.')
  if (tarefaDoTipo('imagens')) {
    return void recusar('Espere as imagens terminarem, ou cancele a geração delas, antes.')
  }
  await executarTarefa(
    {
      tipo: 'cenas',
      mensagem: 'Gerando cenas e prompts...',
      comJob: true,
      aoFalhar: (erro, aplicar) =>
        aplicar(() => mostrarErro(textoDoErro(erro, 'Erro no pipeline QV.', 'Erro inesperado.'), acaoContinuar())),
    },
    async (contexto) => {
      const corpo = { ...pedidoDoPipeline(contexto.jobId), vozId: projeto.vozDoreRavizov, reusarAudio: true }
      const resposta = await api('POST /api/quorvel/pipeline', { corpo, sinal: contexto.sinal })
      if (!('storyboardMode' in resposta) || !(await receberCenas(resposta.slug, resposta.episodio, contexto))) return
      if (!useProjeto.getState().nomeProjeto.trim()) mudarProjeto({ nomeProjeto: corpo.titulo })

      const { totalShots, shotsComErro, totalDurationSec, storyboardMode, diagnosticoShots } = resposta
      const audio = ` · áudio ${totalDurationSec.toFixed(1)}s`
      const modo = storyboardMode ? 'storyboard' : 'clássico'
      const { imagensEstimadas = 0, imagensGeradas = 0, desvioPct = 0 } = diagnosticoShots ?? {}
      // Further pictures are meant to come; only lost ones are worth a warning.
      if (desvioPct > DESVIO_ACEITAVEL_PCT && imagensGeradas < imagensEstimadas) {
        const numeros = `Imagens estimadas (${imagensEstimadas}) e geradas (${imagensGeradas}) divergem ${desvioPct}%`
        mostrarSucesso(`⚠ ${numeros} — veja o console do servidor para a trilha de diagnóstico.`)
      } else if (shotsComErro) {
        const prontos = `${totalShots - shotsComErro}/${totalShots} micro-shots prontos`
        mostrarSucesso(`Pipeline concluído: ${prontos}${audio} · modo ${modo}.`, acaoShotsComFalha())
      } else mostrarSucesso(`${totalShots} micro-shots prontos${audio} (modo ${modo}) — gere as imagens.`)
    },
  )
}

/**
 * Gives the shots that have no prompt one from the project's timeline, also when another project is open by now. All
 * others stay as the user has them. False: they could not be stored, and the user has been told.
 */
async function completarPrompts(slug: string): Promise<boolean> {
  const { timeline } = await api('GET /api/quorvel/pipeline', { consulta: { slug } })
  const prompts = new Map(timeline?.shots.map((shot) => [chaveImagem(shot.globalIndex, 0), shot.imagePrompt]))
  const completar = (episodio: Episodio) =>
    mudarTomadas(episodio, (tomada, chave) =>
      tomada.prompt.trim() ? tomada : { ...tomada, prompt: prompts.get(chave) ?? '' },
    )
  if (slug === useProjeto.getState().slugSalvo) return alterarEpisodio(completar)
  const { episodio } = (await api('GET /api/projetos/<slug>', { slug })).projeto
  const mudancas = mudancasDasCenas(episodio, episodio && completar(episodio))
  await api('POST /api/projetos', { corpo: { projetoAberto: slug, mudancas } })
  return true
}

/** Has the prompts written that are missing; no other is touched. */
export async function regenerarShotsComFalha(): Promise<void> {
  const { roteiro, slugSalvo: slug } = useProjeto.getState()
  if (!roteiro.trim()) return void recusar('Cole o roteiro para que o sistema recrie o contexto dos shots.')
  if (!slug) return void recusar('Abra o projeto que contém os shots com falha.')
  await executarTarefa(
    {
      tipo: 'cenas',
      mensagem: 'Regenerando shots com falha...',
      comJob: true,
      aoFalhar: (erro, aplicar) =>
        aplicar(() => mostrarErro(textoDoErro(erro, 'Erro ao regenerar shots.', 'Erro inesperado.'))),
    },
    async ({ jobId, sinal, aplicar }) => {
      const corpo = { ...pedidoDoPipeline(jobId), somenteShotsComErro: true }
      const resposta = await api('POST /api/quorvel/pipeline', { corpo, sinal })
      if (!(await completarPrompts(slug))) return
      const refeitos = 'shotsRegenerados' in resposta ? resposta.shotsRegenerados : 0
      const { shotsComErro } = resposta
      aplicar(() =>
        shotsComErro
          ? mostrarSucesso(
              `${refeitos} shots regenerados com sucesso · ${shotsComErro} shots ainda com erro`,
              acaoShotsComFalha(),
            )
          : mostrarSucesso(`${refeitos} shots regenerados — todos prontos.`),
      )
    },
  )
}

/** A project that was never generated scene by scene has no checkpoint: its prompts are only repaired. */
const doCheckpoint = (slug: string, sinal: AbortSignal) =>
  api('POST /api/restaurar-de-checkpoint', { corpo: { slug }, sinal }).catch((erro) => {
    if (erro instanceof ErroApi) return null
    throw erro
  })

/** Brings back the prompts that the server still has, and has the others written anew. */
export async function restaurarDoCheckpoint(): Promise<void> {
  const { episodio, slugSalvo: slug } = useProjeto.getState()
  if (!episodio || !slug) return void recusar('Salve o projeto antes de restaurar.')
  await executarTarefa(
    {
      tipo: 'restauracao',
      mensagem: 'Procurando prompts já prontos...',
      comJob: true,
      aoFalhar: (erro, aplicar) =>
        aplicar(() => mostrarErro(textoDoErro(erro, 'Erro na restauração.', 'Erro ao restaurar prompts.'))),
    },
    async (contexto) => {
      const { jobId, sinal, aplicar, relatar } = contexto
      const restaurado = await doCheckpoint(slug, sinal)
      if (restaurado) {
        const { cenasConcluidas, cenasComErro } = restaurado
        await receberCenas(slug, restaurado.episodio, contexto)
        if (!cenasComErro.length) {
          const todas = `✓ Todas as ${cenasConcluidas} cenas recuperadas do checkpoint sem chamar IA.`
          return void aplicar(() => mostrarSucesso(todas))
        }
        relatar(`✓ ${cenasConcluidas} cenas do checkpoint ok — gerando ${cenasComErro.length} cenas com erro via IA...`)
      }
      const corpo = { slug, jobId, cenesPorlote: 1 }
      const { tomadasRestauradas } = await api('POST /api/restaurar-prompts-qv', { corpo, sinal })
      await relerProjeto(slug)
      aplicar(() => mostrarSucesso(`✓ ${tomadasRestauradas} prompts restaurados.`))
    },
  )
}
