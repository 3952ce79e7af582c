import type { Projeto, TipoConteudo } from '@/comum/projeto'
import { ehChaveVozDoreRavizov, ehPerfilNarracao } from '@/comum/vozes'
import { api, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { recarregarProjetos } from '@/pagina/api/projetos'
import { mudarPreferencias } from '@/pagina/estado/preferencias'
import { type EstadoProjeto, mudarProjeto, temRascunho, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto, trocarDeProjeto } from '@/pagina/estado/projeto-aberto'
import { documentarioGuardado, duracaoPlanejadaGuardada, esquecerDocumentario } from '@/pagina/estado/retomada'
import { irParaInicio, limparMensagens, mostrarErro, mostrarSucesso, useTela } from '@/pagina/estado/tela'
import { trabalharComCanal } from './canal'
import { narradorGuardado, prepararNarrador } from './narrador'
import { guardarEdicao, salvarProjetoAtual, salvarRascunho } from './projeto'
import { decidirRascunho } from './rascunho'

const ficarNoRascunho = async () => (await decidirRascunho(salvarRascunho)) === 'ficar'

let ultimaAbertura = 0

/** Empties the page for another project; one that is just being opened no longer comes. */
function recomecar(): void {
  ultimaAbertura++
  limparMensagens()
  trocarDeProjeto()
  esquecerDocumentario()
}

/** Begins a new project and leaves the home screen. */
export async function comecarProjeto(tipoConteudo: TipoConteudo): Promise<void> {
  if ((await ficarNoRascunho()) || !(await guardarEdicao())) return
  const { temaDocumentario } = useProjeto.getState()
  recomecar()
  mudarProjeto({ ...narradorGuardado(), origemFluxo: 'create_new', temaDocumentario })
  prepararNarrador(true)
  mudarPreferencias({ tipoConteudo })
  trabalharComCanal(null)
  useTela.setState({ noInicio: false })
}

/** Empties the screen for a new project. Theme, narrator and settings stay, and so does everything on the disk. */
export async function limparProjeto(): Promise<void> {
  if (!(await guardarEdicao())) return
  const { temaDocumentario, provedorNarracao, vozAzure, perfilAzure, vozDoreRavizov } = useProjeto.getState()
  recomecar()
  const narrador = { provedorNarracao, vozAzure, perfilAzure, vozDoreRavizov }
  mudarProjeto({ ...narrador, origemFluxo: 'create_new', temaDocumentario })
}

const soPalavras = (texto: string) =>
  texto
    .normalize('NFC')
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()

/** The script as it was spoken. The server's copy has its signs and blanks tidied, which is no change of the script. */
const roteiroFalado = (roteiro: string, copia: string | null): string | null =>
  copia && soPalavras(copia) !== soPalavras(roteiro) ? copia : roteiro || null

/** The narration as the server's own record has it: that a project is narrated never depends on its episode. */
async function lerNarracao(slug: string, projeto: Projeto): Promise<Partial<EstadoProjeto>> {
  const estado = await api('GET /api/projetos/<slug>/qv-state', { slug }).catch((erro) => {
    if (erro instanceof ErroApi && erro.status === 404) return null
    throw erro // not knowing is no answer: the user would be asked to pay again
  })
  if (!estado) return {}
  const comAzure = estado.ttsProvider === 'azureSpeech'
  const provedor = comAzure ? 'azureSpeech' : 'doreravizov'
  return {
    duracaoAudioSeg: estado.totalDurationSec || null,
    duracaoPlanejadaSeg: projeto.episodio?.duracaoSolicitadaSeg || duracaoPlanejadaGuardada(slug),
    roteiroNarrado: roteiroFalado(projeto.roteiro ?? '', estado.roteiro),
    vozNarrada: estado.voiceId || null,
    provedorNarrado: provedor,
    cenasDe: estado.cenasDe,
    perfilNarrado: ehPerfilNarracao(estado.perfilNarracaoAzure) ? estado.perfilNarracaoAzure : null,
    // The next narration keeps the voice of this one, unless the user changes it.
    provedorNarracao: provedor,
    ...(comAzure && estado.voiceId && { vozAzure: estado.voiceId }),
    ...(ehChaveVozDoreRavizov(estado.voiceId) && { vozDoreRavizov: estado.voiceId }),
  }
}

async function lerProjeto(slug: string) {
  const { projeto } = await api('GET /api/projetos/<slug>', { slug })
  return { projeto, narracao: await lerNarracao(slug, projeto) }
}

/** The channel of a project that names none. One of an earlier version keeps its type when the user takes its channel away. */
function canalPeloTipo({ tipoConteudo, semCanal }: Projeto): string | null {
  if (tipoConteudo === 'whiteboard') return 'lunedra'
  return tipoConteudo === 'quorvel' && !semCanal ? 'quorvel' : null
}

/** Puts a stored project in the place of the work in hand. */
function porNaPagina(slug: string, { projeto, narracao }: Awaited<ReturnType<typeof lerProjeto>>, recuperada = false) {
  const { nome, roteiro = '', episodio, tipoConteudo, channelId } = projeto
  trocarDeProjeto()
  mudarProjeto({
    ...narradorGuardado(),
    ...narracao,
    slugSalvo: slug,
    nomeProjeto: nome,
    roteiro: roteiro || narracao.roteiroNarrado || '',
    roteiroSalvo: roteiro,
    episodio,
    origemFluxo: 'continue_existing',
    narracaoRecuperada: recuperada,
  })
  prepararNarrador(!narracao.provedorNarrado)
  mudarPreferencias({ tipoConteudo })
  trabalharComCanal(channelId ?? canalPeloTipo(projeto))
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
    useTela.setState({ noInicio: false })
    mostrarSucesso(`Projeto "${lido.projeto.nome}" aberto.`)
    scrollTo({ top: 0, behavior: 'smooth' })
  } catch (erro) {
    if (abertura === ultimaAbertura) mostrarErro(textoDoErro(erro, 'Erro ao abrir.'))
  }
}

/** Work for a project has ended after it was opened anew: the page gets its narration and scenes as they are by now. */
export async function relerProjeto(slug: string): Promise<void> {
  const aberto = () => slug === useProjeto.getState().slugSalvo
  if (!aberto()) return
  try {
    const { projeto, narracao } = await lerProjeto(slug)
    if (aberto()) mudarProjeto({ ...narracao, episodio: projeto.episodio })
  } catch (erro) {
    mostrarErro(textoDoErro(erro, 'Erro ao abrir.'))
  }
}

/** After a restart: the narrated documentary that was last in hand waits behind the home screen. */
export async function retomarDocumentario(): Promise<void> {
  const slug = documentarioGuardado()
  if (!slug) return
  const numero = numeroDoProjeto()
  const lido = await lerProjeto(slug).catch(() => null)
  if (!lido?.narracao.duracaoAudioSeg) return
  if (numero === numeroDoProjeto() && !temRascunho(useProjeto.getState())) porNaPagina(slug, lido, true)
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
