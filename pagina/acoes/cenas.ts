import { foraDaDuracao } from '@/comum/duracao'
import { MODOS_GERACAO_CENAS } from '@/comum/storyboard'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { api, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { tarefaDoTipo } from '@/pagina/estado/tarefas'
import { acaoConfigurar, mostrarErro, mostrarSucesso, recusar, useTela } from '@/pagina/estado/tela'
import { executarTarefa, largarGeracao } from './executar-tarefa'
import { prepararDublagem } from './narracao'
import { confirmarDesatualizar } from './narrador'
import { receberCenas } from './receber-cenas'
import { acaoContinuar, acaoShotsComFalha } from './reparar-cenas'

/**
 * Cuts the narrated script into timed shots with their image prompts. A run that was cancelled or failed is taken up
 * where it stood; `recriar` discards what exists and begins anew. Nothing is narrated again.
 */
export async function gerarCenasDaDublagem({ recriar = false } = {}): Promise<boolean> {
  const { slugSalvo: slug, roteiro, nomeProjeto, duracaoPlanejadaSeg, duracaoAudioSeg } = useProjeto.getState()
  if (!slug || duracaoAudioSeg === null) return recusar('Gere a dublagem primeiro.')
  if (!roteiro.trim()) return recusar('Roteiro ausente.')
  // The picture under way would end up in the place of another scene.
  if (tarefaDoTipo('imagens')) return recusar('Espere as imagens terminarem, ou cancele a geração delas, antes.')
  const { pedido } = MODOS_GERACAO_CENAS[useTela.getState().modoGeracaoCenas]
  const titulo = nomeProjeto.trim() || 'Episódio'

  const feitas = await executarTarefa(
    {
      tipo: 'cenas',
      mensagem: 'Gerando cenas e prompts...',
      comJob: true,
      aoCancelar: () =>
        mostrarSucesso(
          'Segmentação cancelada. Roteiro, áudio e SRT foram preservados — clique em "Tentar novamente" quando quiser continuar (retoma do que já ficou pronto, sem redublar).',
          { rotulo: 'Tentar novamente', fazer: retomar },
        ),
      aoFalhar: (erro, aplicar) => {
        const quorvel = usePreferencias.getState().tipoConteudo === 'quorvel'
        const inesperado = 'Erro inesperado. Áudio preservado — tente gerar as cenas de novo.'
        aplicar(() => {
          mudarProjeto({ segmentacaoFalhou: true })
          mostrarErro(textoDoErro(erro, 'Erro ao gerar cenas.', inesperado), ...(quorvel ? [acaoContinuar()] : []))
        })
      },
    },
    async (contexto) => {
      const { sinal, jobId } = contexto
      const corpo = {
        slug,
        roteiro,
        titulo,
        jobId,
        recriar,
        ...pedido,
        duracaoSolicitadaSeg: duracaoPlanejadaSeg ?? undefined,
      }
      const resposta = await api('POST /api/roteiro-pipeline/cenas', { corpo, sinal })
      const { totalShots, shotsComErro, promptsLocais, storyboardMode } = resposta
      if (!(await receberCenas(slug, resposta.episodio, contexto))) return false
      const modo = storyboardMode ? 'storyboard' : 'clássico'
      const prontos = shotsComErro
        ? `⚠️ ${totalShots - shotsComErro}/${totalShots} micro-shots prontos · ${shotsComErro} com erro · modo ${modo}`
        : `${totalShots} micro-shots prontos (modo ${modo}) — revise antes de gerar imagens.`
      const semIA = promptsLocais > 0 && !corpo.emergencyMode
      // Only Gemini writes prompts, and better ones are worth having before the pictures are paid for.
      const semChave = semIA && consultas.getQueryData(consultaMotoresRoteiro.queryKey)?.gemini === false
      mostrarSucesso(
        [
          prontos,
          semIA && `Prompts compostos sem a IA de texto: ${promptsLocais}.`,
          semChave && 'Para que ela os escreva, configure a chave do Gemini e recrie a segmentação.',
        ]
          .filter(Boolean)
          .join(' '),
        ...(shotsComErro ? [acaoShotsComFalha(), { rotulo: '↺ Retomar geração de cenas', fazer: retomar }] : []),
        ...(semChave ? [acaoConfigurar('gemini')] : []),
      )
      return true
    },
  )
  return feitas ?? false
}

const retomar = () => void gerarCenasDaDublagem()

/** Frees the page from a generation that does not end, with the way to take it up again. */
export function destravarGeracao(): void {
  largarGeracao()
  const narrado = useProjeto.getState().duracaoAudioSeg !== null
  mostrarSucesso(
    "Geração pausada. Prompts já gerados foram salvos. Use 'Continuar geração' para retomar.",
    ...(narrado ? [{ rotulo: '↺ Continuar geração', fazer: retomar }] : []),
  )
}

/** Discards the scenes and makes others of the same narration, once the user has agreed. */
export async function recriarCenas(): Promise<void> {
  const total = useProjeto.getState().episodio?.cenas.length ?? 0
  const aviso = `Isso descarta as cenas e prompts visuais atuais (${total} micro-shots) e recria a segmentação do zero — reaproveitando o MESMO roteiro, narrador, áudio e SRT já prontos. Nenhuma nova dublagem é feita. Continuar?`
  if (await confirmarDesatualizar(aviso)) await gerarCenasDaDublagem({ recriar: true })
}

/** The narration is cut into scenes at once, unless its length needs a decision first. */
export async function segmentarNarracao(): Promise<void> {
  const { duracaoAudioSeg, duracaoPlanejadaSeg } = useProjeto.getState()
  if (!foraDaDuracao(duracaoAudioSeg, duracaoPlanejadaSeg)) await gerarCenasDaDublagem()
}

/** Turns the script into a narration with its scenes. */
export async function narrarESegmentar(aviso?: string): Promise<void> {
  if (await prepararDublagem(aviso)) await segmentarNarracao()
}
