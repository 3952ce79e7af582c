import type { Projeto, TarefaDoProjeto } from '@/comum/projeto'
import { ehChaveVozDoreRavizov } from '@/comum/vozes'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { recarregarManifesto } from '@/pagina/api/imagens'
import { consultaProjetos, recarregarProjetos } from '@/pagina/api/projetos'
import { obterCanal } from '@/pagina/estado/canais'
import {
  comoTipoDocumentario,
  mudarPreferencias,
  type TipoDocumentario,
  usePreferencias,
} from '@/pagina/estado/preferencias'
import { type EstadoProjeto, mudarProjeto, temRascunho, useProjeto } from '@/pagina/estado/projeto'
import { trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { documentarioGuardado, esquecerDocumentario } from '@/pagina/estado/retomada'
import {
  type Area,
  irParaArea,
  irParaInicio,
  limparMensagens,
  mostrarErro,
  mostrarSucesso,
  useTela,
} from '@/pagina/estado/tela'
import { trabalharComCanal } from './canal'
import { lerProjeto } from './ler-projeto'
import { narradorGuardado, prepararNarrador } from './narrador'
import { garantirProjetoSalvo, guardarEdicao, salvarProjetoAtual } from './projeto'
import { decidirRascunho } from './rascunho'
import { retomarTarefas } from './retomar-tarefas'
import { trazerDeOutrasJanelas } from './salvar'

const ficarNoRascunho = async () => (await decidirRascunho(async () => !!(await garantirProjetoSalvo()))) === 'ficar'

let ultimaAbertura = 0
let retomada = Promise.resolve()

/** Empties the page for another project; one that is just being opened no longer comes. */
function recomecar(): void {
  ultimaAbertura++
  limparMensagens()
  trocarDeProjeto()
  esquecerDocumentario()
}

/** The open project is gone from the disk: nothing of it stays to be saved again. */
export function fecharProjeto(): void {
  recomecar()
  irParaInicio()
}

/** Begins a new project and leaves the home screen. */
export async function comecarProjeto(tipoConteudo: TipoDocumentario): Promise<void> {
  if ((await ficarNoRascunho()) || !(await guardarEdicao())) return
  const { temaDocumentario } = useProjeto.getState()
  recomecar()
  mudarProjeto({ ...narradorGuardado(), origemFluxo: 'create_new', temaDocumentario })
  mudarPreferencias({ tipoConteudo })
  trabalharComCanal(null)
  prepararNarrador(true)
  irParaArea('documentario')
}

/**
 * Leaves the home screen for what is in hand. After a restart that is still being read: coming later, it would take the
 * place of what the user has begun. Where nothing is in hand, what is begun has its narrator all the same.
 */
export async function sairDoInicio(area?: Area): Promise<void> {
  await retomada
  const projeto = useProjeto.getState()
  if (!projeto.slugSalvo && !temRascunho(projeto)) {
    mudarProjeto(narradorGuardado())
    prepararNarrador(true)
  }
  irParaArea(area ?? useTela.getState().area)
}

/** Empties the screen for a new project. Theme, narrator and settings stay, and so does everything on the disk. */
export async function limparProjeto(): Promise<void> {
  if (!(await guardarEdicao())) return
  const { temaDocumentario, provedorNarracao, vozAzure, perfilAzure, vozDoreRavizov } = useProjeto.getState()
  recomecar()
  const narrador = { provedorNarracao, vozAzure, perfilAzure, vozDoreRavizov }
  mudarProjeto({ ...narrador, origemFluxo: 'create_new', temaDocumentario })
  if (!obterCanal(usePreferencias.getState().channelId)) trabalharComCanal(null) // deleted since
}

/** The next narration keeps the voice of the last one, also of one that never came, unless the user changes it. */
function narradorDe({ provedorNarrado, vozNarrada }: Partial<EstadoProjeto>, tarefas: TarefaDoProjeto[]) {
  const { provedor = provedorNarrado, voz = vozNarrada } = tarefas.find(({ tipo }) => tipo === 'narracao')?.quem ?? {}
  return {
    ...(provedor && { provedorNarracao: provedor }),
    ...(provedor === 'azureSpeech' && voz && { vozAzure: voz }),
    ...(ehChaveVozDoreRavizov(voz) && { vozDoreRavizov: voz }),
  }
}

/** The channel of a project that names none. One of an earlier version keeps its type when the user takes its channel away. */
function canalPeloTipo({ tipoConteudo, semCanal }: Projeto): string | null {
  if (tipoConteudo === 'whiteboard') return 'lunedra'
  return tipoConteudo === 'quorvel' && !semCanal ? 'quorvel' : null
}

/** Puts a stored project in the place of the work in hand. */
function porNaPagina(slug: string, lido: Awaited<ReturnType<typeof lerProjeto>>, recuperada = false) {
  const { projeto, tarefas, narracao, copiaDoRoteiro } = lido
  const { nome, roteiro = '', duracaoPedidaSeg = null, episodio, tipoConteudo, channelId } = projeto
  const narrador = narradorDe(narracao, tarefas)
  trocarDeProjeto()
  mudarProjeto({
    ...narradorGuardado(),
    ...narracao,
    ...narrador,
    slugSalvo: slug,
    nomeProjeto: nome,
    nomeSalvo: nome,
    roteiro: roteiro || copiaDoRoteiro,
    roteiroSalvo: roteiro,
    duracaoPedidaSeg,
    episodio,
    origemFluxo: 'continue_existing',
    narracaoRecuperada: recuperada,
  })
  prepararNarrador(!narrador.provedorNarracao)
  mudarPreferencias({ tipoConteudo: comoTipoDocumentario(tipoConteudo) })
  trabalharComCanal(channelId ?? canalPeloTipo(projeto))
  retomarTarefas(slug, tarefas)
}

/**
 * Opens a saved project in the place of the work in hand. Of two clicks the last one wins; a failure changes nothing.
 * `recuperada`: the user took up a narration that had been interrupted.
 */
export async function abrirProjeto(slug: string, { recuperada = false } = {}): Promise<void> {
  if (slug !== useProjeto.getState().slugSalvo && (await ficarNoRascunho())) return
  const abertura = ++ultimaAbertura
  limparMensagens()
  try {
    if (!(await guardarEdicao())) return
    const lido = await lerProjeto(slug)
    if (abertura !== ultimaAbertura) return
    porNaPagina(slug, lido, recuperada)
    irParaArea('documentario')
    mostrarSucesso(`Projeto "${lido.projeto.nome}" aberto.`)
    scrollTo({ top: 0, behavior: 'smooth' })
  } catch (erro) {
    if (abertura === ultimaAbertura) mostrarErro(textoDoErro(erro, 'Erro ao abrir.'))
  }
}

/** Whoever comes back to this window sees what another one has stored and begun for the open project. */
export async function notarTrabalho(): Promise<void> {
  const { slugSalvo: slug } = useProjeto.getState()
  if (!slug) return
  recarregarManifesto(slug)
  trazerDeOutrasJanelas(slug)
  const projetos = await consultas.fetchQuery({ ...consultaProjetos, staleTime: 0 }).catch(() => [])
  const { tarefas = [] } = projetos.find((projeto) => projeto.slug === slug) ?? {}
  const correndo = tarefas.filter(({ falha }) => !falha)
  if (slug === useProjeto.getState().slugSalvo) retomarTarefas(slug, correndo)
}

async function retomar(slug: string): Promise<void> {
  const abertura = ultimaAbertura
  const lido = await lerProjeto(slug)
  const emObra = lido.tarefas.some(({ tipo, falha }) => !falha && (tipo === 'roteiro' || tipo === 'narracao'))
  if (!emObra && !lido.narracao.duracaoAudioSeg) return
  if (abertura !== ultimaAbertura || temRascunho(useProjeto.getState())) return
  porNaPagina(slug, lido, !emObra)
  if (emObra && !useTela.getState().finalizando) irParaArea('documentario')
}

/**
 * After a restart: the documentary that was last in hand waits behind the home screen. One whose script or narration is
 * still being made is shown at once.
 */
export function retomarDocumentario(): void {
  const slug = documentarioGuardado()
  if (slug) retomada = retomar(slug).catch(() => {}) // it may be gone from the disk
}

/** Back to the home screen; what is in hand stays in hand. */
export function voltarParaHome(): void {
  irParaInicio()
  recarregarProjetos()
}

/** The same from the advanced screen, which asks about a new draft and saves a new project once more. */
export async function sairParaHome(): Promise<void> {
  const { origemFluxo, roteiro, episodio, nomeProjeto } = useProjeto.getState()
  if (origemFluxo === 'create_new') {
    const decisao = await decidirRascunho(salvarProjetoAtual)
    if (decisao === 'ficar') return
    if (decisao === 'descartar') await limparProjeto()
    const temTrabalho = (roteiro.trim() || episodio) && nomeProjeto.trim()
    if (!decisao && temTrabalho && !(await salvarProjetoAtual())) return
  }
  voltarParaHome()
}
