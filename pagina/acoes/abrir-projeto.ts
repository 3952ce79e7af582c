import type { Projeto, TipoConteudo } from '@/comum/projeto'
import { ehChaveVozDoreRavizov, ehPerfilNarracao } from '@/comum/vozes'
import { api } from '@/pagina/api/cliente'
import { recarregarProjetos } from '@/pagina/api/projetos'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { type EstadoProjeto, mudarProjeto, temRascunho, useProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { irParaInicio, limparMensagens, mostrarErro, mostrarSucesso, perguntar, useTela } from '@/pagina/estado/tela'
import { narradorGuardado, prepararNarrador } from './narrador'
import { salvamentosEmAndamento, textoDoErro } from './projeto'

/** Asks before a draft that was never saved would be lost. */
const podeLargarRascunho = async (): Promise<boolean> =>
  !temRascunho(useProjeto.getState()) ||
  perguntar({
    titulo: 'Você ainda não salvou este projeto.',
    mensagem:
      'Este rascunho ainda não virou um projeto salvo. Se você sair agora sem salvar, o que foi digitado aqui se perde.',
    confirmar: 'Descartar rascunho',
    cancelar: 'Continuar editando',
    perigo: true,
  })

/** Begins a new project and leaves the home screen. */
export async function comecarProjeto(tipoConteudo: TipoConteudo): Promise<void> {
  if (!(await podeLargarRascunho())) return
  await salvamentosEmAndamento()
  const { temaDocumentario } = useProjeto.getState()
  limparMensagens()
  trocarDeProjeto()
  mudarProjeto({ ...narradorGuardado(), origemFluxo: 'create_new', temaDocumentario })
  prepararNarrador(true)
  mudarPreferencias({ tipoConteudo, channelId: null })
  useTela.setState({ noInicio: false })
}

/** The narration as the server's own record has it: that a project is narrated never depends on its episode. */
async function lerNarracao(slug: string, projeto: Projeto): Promise<Partial<EstadoProjeto>> {
  const estado = await api('GET /api/projetos/<slug>/qv-state', { slug }).catch(() => null)
  if (!estado) return {}
  const { duracaoSolicitadaSeg } = projeto.episodio ?? {}
  const comAzure = estado.ttsProvider === 'azureSpeech'
  return {
    duracaoAudioSeg: estado.totalDurationSec || null,
    duracaoPlanejadaSeg: duracaoSolicitadaSeg || null,
    roteiroNarrado: estado.roteiro ?? projeto.roteiro,
    vozNarrada: estado.voiceId || null,
    provedorNarrado: comAzure ? 'azureSpeech' : 'doreravizov',
    perfilNarrado: ehPerfilNarracao(estado.perfilNarracaoAzure) ? estado.perfilNarracaoAzure : null,
    // The next narration keeps the voice of this one, unless the user changes it.
    provedorNarracao: comAzure ? 'azureSpeech' : 'doreravizov',
    ...(comAzure && estado.voiceId && { vozAzure: estado.voiceId }),
    ...(ehChaveVozDoreRavizov(estado.voiceId) && { vozDoreRavizov: estado.voiceId }),
  }
}

const CANAL_POR_TIPO: Partial<Record<TipoConteudo, string>> = { quorvel: 'quorvel', whiteboard: 'lunedra' }

let ultimaAbertura = 0

/** Opens a saved project in the place of the work in hand. Of two clicks the last one wins; a failure changes nothing. */
export async function abrirProjeto(slug: string): Promise<void> {
  if (slug !== useProjeto.getState().slugSalvo && !(await podeLargarRascunho())) return
  const abertura = ++ultimaAbertura
  limparMensagens()
  try {
    await salvamentosEmAndamento()
    const { projeto } = await api('GET /api/projetos/<slug>', { slug })
    if (abertura !== ultimaAbertura) return
    const narracao = await lerNarracao(slug, projeto)
    if (abertura !== ultimaAbertura) return
    const { nome, roteiro = '', episodio, tipoConteudo, channelId } = projeto
    trocarDeProjeto()
    mudarProjeto({
      ...narradorGuardado(),
      ...narracao,
      slugSalvo: slug,
      nomeProjeto: nome,
      roteiro,
      episodio,
      origemFluxo: 'continue_existing',
    })
    prepararNarrador(!narracao.provedorNarrado)
    mudarPreferencias({ tipoConteudo, channelId: channelId ?? CANAL_POR_TIPO[tipoConteudo] ?? null })
    useTela.setState({ noInicio: false })
    mostrarSucesso(`Projeto "${nome}" aberto.`)
    scrollTo({ top: 0, behavior: 'smooth' })
  } catch (erro) {
    if (abertura === ultimaAbertura) mostrarErro(textoDoErro(erro, 'Erro ao abrir.'))
  }
}

/** Back to the home screen; what is in hand stays in hand. */
export function voltarParaHome(): void {
  irParaInicio()
  recarregarProjetos()
}
