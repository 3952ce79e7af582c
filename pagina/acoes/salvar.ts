import { create } from 'zustand'
import type { Episodio } from '@/comum/episodio'
import type { TipoConteudo } from '@/comum/projeto'
import { api, ErroApi, SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos, recarregarProjetos } from '@/pagina/api/projetos'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { recusar } from '@/pagina/estado/tela'
import { guardarCanal } from './canal'
import { guardarModoAnimacao } from './modo-animacao'
import { trazerCenasNovas } from './receber-cenas'

/** What a save stores beside the script, which always goes along. */
interface Mudanca {
  nome?: string
  tipoConteudo?: TipoConteudo
  /** Applied to the latest episode: of two changes at once, both hold. */
  episodio?: (episodio: Episodio) => Episodio
}

export const useSalvamento = create(() => ({ emAndamento: 0 }))

/** Saves run one after the other: each sends what the page holds by then, and knows the slug that the last one got. */
let ultimo: Promise<unknown> = Promise.resolve()

function emOrdem<T>(fazer: () => Promise<T>): Promise<T> {
  const contar = (passo: 1 | -1) => useSalvamento.setState(({ emAndamento }) => ({ emAndamento: emAndamento + passo }))
  contar(1)
  const este = ultimo.then(fazer).finally(() => contar(-1))
  ultimo = este.catch(() => {})
  return este
}

/** For a project without a name: the one it has on the disk, or the "Novo Projeto" after the highest in use. */
async function nomeQueFalta(slug: string): Promise<string> {
  const projetos = await consultas.fetchQuery(consultaProjetos).catch(() => [])
  const guardado = projetos.find((projeto) => projeto.slug === slug)
  if (guardado) return guardado.nome
  const numeros = projetos.map(({ nome }) => Number(/^Novo Projeto (\d+)$/.exec(nome)?.[1] ?? 0))
  return `Novo Projeto ${String(Math.max(0, ...numeros) + 1).padStart(2, '0')}`
}

/** What only the first save tells: later these are chosen in the project itself. */
function escolhasDoNovo() {
  const { tipoConteudo, channelId } = usePreferencias.getState()
  return { tipoConteudo, ...(channelId && { channelId }) }
}

async function guardarEscolhasDoNovo(slug: string): Promise<void> {
  const { politicaAnimacao, channelId } = usePreferencias.getState()
  if (politicaAnimacao !== 'ffmpeg') await guardarModoAnimacao(slug, politicaAnimacao) // a new one animates locally
  if (channelId) await guardarCanal(slug, channelId)
}

/** Sends the open project and keeps what the server answers; a late answer never reaches another project. */
async function enviar({ nome, tipoConteudo }: Mudanca, episodio: Episodio | null | undefined): Promise<string> {
  const numero = numeroDoProjeto()
  const { slugSalvo, roteiro, nomeProjeto } = useProjeto.getState()
  const corpo = {
    nome: (nome ?? nomeProjeto).trim() || (await nomeQueFalta(slugSalvo)),
    roteiro,
    projetoAberto: slugSalvo || null,
    ...(!slugSalvo && escolhasDoNovo()),
    ...(tipoConteudo && { tipoConteudo }),
    ...(episodio && { episodio }),
  }
  const { projeto } = await api('POST /api/projetos', { corpo })
  if (!slugSalvo) await guardarEscolhasDoNovo(projeto.slug)
  if (numero === numeroDoProjeto()) {
    const digitado = useProjeto.getState().nomeProjeto
    // A name typed meanwhile is newer than the answer, and so is a blank at its end.
    const vale = digitado !== nomeProjeto || digitado.trim() === projeto.nome
    mudarProjeto({ slugSalvo: projeto.slug, roteiroSalvo: roteiro, nomeProjeto: vale ? digitado : projeto.nome })
  }
  recarregarProjetos()
  return projeto.slug
}

const jaGuardado = (mudanca: Mudanca): boolean => {
  const projeto = useProjeto.getState()
  return projeto.slugSalvo !== '' && !temEdicaoPorSalvar(projeto) && !Object.keys(mudanca).length
}

const FALHOU = 'Erro ao salvar.'

const cenasNaPagina = () => useProjeto.getState().episodio?.feitoDe

/**
 * Stores the open project; every save is this one. Gives its slug, or nothing when it could not be stored: the page then
 * shows the episode as it was, or the scenes that another window has made since, and the user has been told why, with the
 * way to try again.
 */
export async function salvar(mudanca: Mudanca = {}, numero = numeroDoProjeto()): Promise<string | undefined> {
  const vistas = cenasNaPagina()
  return emOrdem(async () => {
    if (numero !== numeroDoProjeto()) return undefined // the project that this was meant for is no longer open
    if (mudanca.episodio && vistas !== cenasNaPagina()) return undefined // nor are the scenes, as the user reads by now
    const { episodio: antes, slugSalvo } = useProjeto.getState()
    if (jaGuardado(mudanca)) return slugSalvo
    const mudado = antes && mudanca.episodio?.(antes)
    if (mudado) mudarProjeto({ episodio: mudado })
    try {
      return await enviar(mudanca, mudado)
    } catch (erro) {
      if (numero !== numeroDoProjeto()) return undefined
      if (mudado) mudarProjeto({ episodio: antes })
      // Whoever reads that there are new scenes sees them, and the next click is meant for them.
      const deOutrasCenas = erro instanceof ErroApi && erro.status === 409
      const falha = deOutrasCenas ? await trazerCenasNovas(slugSalvo).catch((outra) => outra) : erro
      if (numero !== numeroDoProjeto()) return undefined
      const inesperado = `${FALHOU} O servidor não respondeu como esperado.`
      const texto = textoDoErro(falha ?? erro, inesperado, `${FALHOU} ${SEM_CONEXAO}`)
      const tentar = { rotulo: 'Tentar novamente', fazer: () => void salvar(mudanca, numero) }
      recusar(texto, ...(falha ? [tentar] : []))
      return undefined
    }
  })
}
