import { create } from 'zustand'
import type { Episodio } from '@/comum/episodio'
import { mudancasEntre } from '@/comum/mudancas'
import type { PedidoSalvarProjeto, TipoConteudo } from '@/comum/projeto'
import { api, aVezDepoisDe, ErroApi, SEM_CONEXAO, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaProjetos, recarregarProjetos } from '@/pagina/api/projetos'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { mudarProjeto, temEdicaoPorSalvar, useProjeto } from '@/pagina/estado/projeto'
import { numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { type AcaoDeMensagem, recusar } from '@/pagina/estado/tela'
import { guardarCanal } from './canal'
import { guardarModoAnimacao } from './modo-animacao'
import { trazerCenasNovas } from './receber-cenas'

/** What a save stores beside what was typed into name and script, which always goes along. */
interface Mudanca {
  nome?: string
  tipoConteudo?: TipoConteudo
  /** Applied to the latest episode: of two changes at once, both hold. */
  episodio?: (episodio: Episodio) => Episodio
  /** What follows is done with the script that shows here: it must be the stored one, changed or not. */
  roteiroVisto?: true
}

export const useSalvamento = create(() => ({ emAndamento: 0, falhou: false }))

/** Saves run one after the other: each sends what the page holds by then, and knows the slug that the last one got. */
let ultimo: Promise<unknown> = Promise.resolve()

function emOrdem<T>(fazer: () => Promise<T>): Promise<T> {
  const contar = (passo: 1 | -1) => useSalvamento.setState(({ emAndamento }) => ({ emAndamento: emAndamento + passo }))
  contar(1)
  const este = aVezDepoisDe(ultimo)
    .then(fazer)
    .finally(() => contar(-1))
  ultimo = este.catch(() => {})
  return este
}

/** For a new project without a name: the "Novo Projeto" after the highest in use. */
async function nomeQueFalta(): Promise<string> {
  const projetos = await consultas.fetchQuery(consultaProjetos).catch(() => [])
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

/** Name and script as they are being sent. A closing page hears no answer: what it sends next was typed over these. */
let aCaminho: { nome: string; roteiro: string } | null = null

/** Name and script of a saved project as they show here; one without a name keeps that on the disk. */
function textosNaPagina({ nome }: Mudanca) {
  const { nomeProjeto, nomeSalvo, roteiro } = useProjeto.getState()
  return { nome: (nome ?? nomeProjeto).trim() || nomeSalvo, roteiro }
}

/** What was changed in them. */
function mudancasDoTexto(mudanca: Mudanca) {
  const { nomeSalvo, roteiroSalvo } = useProjeto.getState()
  const antes = aCaminho ?? { nome: nomeSalvo, roteiro: roteiroSalvo }
  const depois = textosNaPagina(mudanca)
  const visto = { onde: ['roteiro'], de: antes.roteiro, para: depois.roteiro }
  return [...mudancasEntre(antes, depois), ...(mudanca.roteiroVisto ? [visto] : [])]
}

/** What was changed in an episode. It is meant for these scenes: in others, the same places are none of its business. */
export function mudancasDasCenas(antes: Episodio | null, depois: Episodio | null | undefined) {
  if (!antes || !depois) return []
  const { feitoDe } = antes
  return [{ onde: ['episodio', 'feitoDe'], de: feitoDe, para: feitoDe }, ...mudancasEntre(antes, depois, ['episodio'])]
}

async function projetoNovo(nome: string, episodio: Episodio | null | undefined): Promise<PedidoSalvarProjeto> {
  const { roteiro } = useProjeto.getState()
  const escolhas = { ...escolhasDoNovo(), ...(episodio && { episodio }) }
  return { nome: nome.trim() || (await nomeQueFalta()), roteiro, projetoAberto: null, ...escolhas }
}

/**
 * Sends the open project, of a saved one only what was changed here, and keeps what the server answers; a late answer
 * never reaches another project.
 */
async function enviar(mudanca: Mudanca, antes: Episodio | null, episodio: Episodio | null | undefined) {
  const numero = numeroDoProjeto()
  const { nome, tipoConteudo } = mudanca
  const { slugSalvo, roteiro, nomeProjeto } = useProjeto.getState()
  const pedido = slugSalvo
    ? { projetoAberto: slugSalvo, mudancas: [...mudancasDoTexto(mudanca), ...mudancasDasCenas(antes, episodio)] }
    : await projetoNovo(nome ?? nomeProjeto, episodio)
  aCaminho = textosNaPagina(mudanca)
  const corpo = { ...pedido, ...(tipoConteudo && { tipoConteudo }) }
  const { projeto } = await api('POST /api/projetos', { corpo }).finally(() => {
    aCaminho = null
  })
  if (!slugSalvo) await guardarEscolhasDoNovo(projeto.slug)
  if (numero === numeroDoProjeto()) {
    const digitado = useProjeto.getState().nomeProjeto
    // A name typed meanwhile is newer than the answer, and so is a blank at its end.
    const vale = digitado !== nomeProjeto || digitado.trim() === projeto.nome
    const { slug, nome: nomeSalvo } = projeto
    mudarProjeto({ slugSalvo: slug, roteiroSalvo: roteiro, nomeSalvo, nomeProjeto: vale ? digitado : nomeSalvo })
  }
  recarregarProjetos()
  return projeto.slug
}

const jaGuardado = (mudanca: Mudanca): boolean => {
  const projeto = useProjeto.getState()
  return projeto.slugSalvo !== '' && !mudancasDoTexto({}).length && !Object.keys(mudanca).length
}

const FALHOU = 'Erro ao salvar.'

/** Two windows have changed the script: neither text goes before the user has said which one stays. */
function escolherRoteiro(guardado: string): AcaoDeMensagem[] {
  const projeto = useProjeto.getState()
  if (!temEdicaoPorSalvar(projeto) || guardado === projeto.roteiroSalvo) return []
  const manter = () => {
    mudarProjeto({ roteiroSalvo: guardado })
    salvar()
  }
  return [
    { rotulo: 'Manter o texto desta janela', fazer: manter },
    { rotulo: 'Usar o da outra janela', fazer: () => mudarProjeto({ roteiro: guardado, roteiroSalvo: guardado }) },
  ]
}

const cenasNaPagina = () => useProjeto.getState().episodio?.feitoDe

/**
 * Stores the open project; every save is this one. Gives its slug, or nothing when it could not be stored: the page then
 * shows the episode as it was, or what another window has stored since, and the user has been told why, with the way to
 * try again.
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
      const slug = await enviar(mudanca, antes, mudado)
      useSalvamento.setState({ falhou: false })
      return slug
    } catch (erro) {
      useSalvamento.setState({ falhou: true })
      if (numero !== numeroDoProjeto()) return undefined
      if (mudado) mudarProjeto({ episodio: antes })
      const dizer = (falha: unknown, acoes: AcaoDeMensagem[]) => {
        const inesperado = `${FALHOU} O servidor não respondeu como esperado.`
        if (numero === numeroDoProjeto()) recusar(textoDoErro(falha, inesperado, `${FALHOU} ${SEM_CONEXAO}`), ...acoes)
        return undefined
      }
      const tentar = { rotulo: 'Tentar novamente', fazer: () => void salvar(mudanca, numero) }
      if (!(erro instanceof ErroApi && erro.status === 409)) return dizer(erro, [tentar])
      // Whoever reads that another window was faster sees what it has stored, and the next click is meant for that.
      return trazerCenasNovas(slugSalvo).then(
        (guardado) => dizer(erro, guardado ? escolherRoteiro(guardado.roteiro) : []),
        (falha) => dizer(falha, [tentar]),
      )
    }
  })
}

/** Shows what other windows have stored since, once this one has sent what is its own. */
export function trazerDeOutrasJanelas(slug: string): Promise<unknown> {
  ultimo = ultimo.then(() => trazerCenasNovas(slug)).catch(() => {})
  return ultimo
}
