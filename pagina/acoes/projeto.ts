import type { Episodio } from '@/comum/episodio'
import type { Projeto, TipoConteudo } from '@/comum/projeto'
import { ehChaveVozDoreRavizov, ehPerfilNarracao } from '@/comum/vozes'
import { api, ErroApi } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos, recarregarProjetos } from '@/pagina/api/projetos'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { type EstadoProjeto, mudarProjeto, temRascunho, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto, trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { irParaInicio, limparMensagens, mostrarErro, mostrarSucesso, perguntar, useTela } from '@/pagina/estado/tela'
import { narradorGuardado, prepararNarrador } from './narrador'

const textoDoErro = (erro: unknown, padrao: string) => (erro instanceof ErroApi ? erro.message : padrao)

/** "Novo Projeto 01", or the first such name that is free. */
async function proximoNome(): Promise<string> {
  const projetos = await consultas.fetchQuery(consultaProjetos).catch(() => [])
  const usados = new Set(projetos.map(({ nome }) => nome))
  for (let n = 1; ; n++) {
    const nome = `Novo Projeto ${String(n).padStart(2, '0')}`
    if (!usados.has(nome)) return nome
  }
}

/** Saves run one after the other: each sends what the page holds by then, and knows the slug that the last one got. */
let salvamentos: Promise<unknown> = Promise.resolve()

function emOrdem<T>(salvar: () => Promise<T>): Promise<T> {
  const meu = salvamentos.then(salvar)
  salvamentos = meu.catch(() => {})
  return meu
}

/** Sends the open project to the server and keeps what it answers; a late answer never reaches another project. */
async function enviarProjeto(nome: string, episodio?: Episodio | null): Promise<string> {
  const numero = numeroDoProjeto()
  const { slugSalvo, roteiro } = useProjeto.getState()
  const { tipoConteudo, channelId } = usePreferencias.getState()
  const primeiro = !slugSalvo && {
    tipoConteudo: tipoConteudo === 'fila' ? ('documentario' as const) : tipoConteudo,
    ...(channelId && { channelId }),
  }
  const corpo = {
    nome,
    roteiro,
    projetoAberto: slugSalvo || null,
    ...(episodio !== undefined && { episodio }),
    ...primeiro,
  }
  const { projeto } = await api('POST /api/projetos', { corpo })
  if (numero === numeroDoProjeto()) mudarProjeto({ slugSalvo: projeto.slug, nomeProjeto: projeto.nome })
  recarregarProjetos()
  return projeto.slug
}

/** Saves the open project, under another name when one is given. Tells whether it was saved. */
export function salvarProjetoAtual(novoNome?: string): Promise<boolean> {
  limparMensagens()
  return emOrdem(async () => {
    const { nomeProjeto, episodio } = useProjeto.getState()
    const nome = (novoNome ?? nomeProjeto).trim()
    if (!nome) {
      mostrarErro('Dê um nome ao projeto antes de salvar.')
      return false
    }
    try {
      await enviarProjeto(nome, episodio)
      mostrarSucesso(`Projeto "${nome}" salvo! ✅`)
      return true
    } catch (erro) {
      mostrarErro(textoDoErro(erro, 'Erro ao salvar.'))
      return false
    }
  })
}

/** Gives the open project's slug; one without a name is saved under the next free "Novo Projeto". Fails when it can't be saved. */
export function garantirProjetoSalvo(): Promise<string> {
  return emOrdem(async () => {
    const { nomeProjeto, episodio } = useProjeto.getState()
    return enviarProjeto(nomeProjeto.trim() || (await proximoNome()), episodio)
  })
}

/**
 * Applies a change to the latest episode and stores it; of two changes at once, both hold.
 * When it can't be stored the page takes it back, says why, and the answer is false.
 */
export function alterarEpisodio(fn: (episodio: Episodio) => Episodio): Promise<boolean> {
  const numero = numeroDoProjeto()
  return emOrdem(async () => {
    const { episodio: antes, nomeProjeto } = useProjeto.getState()
    if (!antes || numero !== numeroDoProjeto()) return false
    const depois = fn(antes)
    mudarProjeto({ episodio: depois })
    try {
      await enviarProjeto(nomeProjeto.trim() || depois.titulo, depois)
      return true
    } catch (erro) {
      if (numero === numeroDoProjeto()) mudarProjeto({ episodio: antes })
      mostrarErro(textoDoErro(erro, 'Erro ao salvar.'))
      return false
    }
  })
}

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
  await salvamentos // a save under way still belongs to the project that is left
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
    await salvamentos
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

export async function renomearProjetoSalvo(slug: string, novoNome: string): Promise<void> {
  const nome = novoNome.trim()
  if (!nome) return
  try {
    await api('PATCH /api/projetos/<slug>', { slug, corpo: { nome } })
    if (slug === useProjeto.getState().slugSalvo) mudarProjeto({ nomeProjeto: nome })
  } catch (erro) {
    mostrarErro(textoDoErro(erro, 'Erro ao renomear.'))
  }
  await recarregarProjetos()
}

export async function confirmarExclusaoProjeto(slug: string, nome: string): Promise<void> {
  const titulo = `Excluir o projeto "${nome}"?`
  const mensagem = 'O roteiro, a narração, as imagens e os vídeos deste projeto serão apagados do disco.'
  if (!(await perguntar({ titulo, mensagem, confirmar: 'Excluir', perigo: true }))) return
  await api('DELETE /api/projetos/<slug>', { slug }).catch(() => {})
  // The server answers in any case: only the list tells whether the project is gone.
  await recarregarProjetos()
  const projetos = await consultas.fetchQuery({ ...consultaProjetos, staleTime: 0 }).catch(() => null)
  if (!projetos || projetos.some((projeto) => projeto.slug === slug)) mostrarErro('Erro ao excluir.')
  else {
    // What is still in hand of it can be saved again, as a new project.
    if (slug === useProjeto.getState().slugSalvo) mudarProjeto({ slugSalvo: '' })
    mostrarSucesso(`Projeto "${nome}" excluído.`)
  }
}
