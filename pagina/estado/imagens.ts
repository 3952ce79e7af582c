import type { ResolutionId } from '@/comum/imagens/modelos'
import type { ResumoOperacaoImagemAgnes } from '@/comum/imagens/operacao-agnes'
import type { Ritmo } from '@/comum/imagens/ritmo'
import type { ImagemGuardada } from '@/pagina/api/imagens'
import type { ImagemPedida } from './imagens-pedidas'
import { lojaDoProjeto } from './projeto-aberto'

/** What the user has confirmed together with its price. */
export interface EscolhaGeracaoImagens {
  modelId: string
  resolutionId: ResolutionId
  pace: Ritmo
  quantity: number
  totalUsd: number
}

export interface ImagemDaPagina {
  /** A data URL. */
  imagem: string
  /** What its shot was when it was begun. */
  feitoDe: string
}

/** What the page knows of the pictures of the open project beyond the files on the disk, most of it by their keys. */
interface EstadoImagens {
  /** The scenes show their pictures. */
  exibindo: boolean
  /** Why the last try at a picture failed. */
  falhas: Record<string, string>
  /** How often a picture was asked for again: each time it gets another seed. */
  tentativas: Record<string, number>
  /** Prompts typed at a picture. They count for the next ones made of it; the episode keeps its own. */
  prompts: Record<string, string>
  ocultas: Record<string, boolean>
  /** The prompt that is being typed at a picture. */
  edicao: { chave: string; texto: string } | null
  /** Pictures made on this page that could not be stored. */
  naoGuardadas: Record<string, ImagemDaPagina>
}

export const useImagens = lojaDoProjeto<EstadoImagens>(() => ({
  exibindo: true,
  falhas: {},
  tentativas: {},
  prompts: {},
  ocultas: {},
  edicao: null,
  naoGuardadas: {},
}))

/** Other scenes have come: what was known of the old ones' pictures would be taken for theirs. */
export const limparEstadoImagens = () => useImagens.setState(useImagens.getInitialState(), true)

type PorChave = 'falhas' | 'tentativas' | 'prompts' | 'ocultas' | 'naoGuardadas'

/** Changes what is known of one picture; undefined forgets it. */
export const anotarImagem = <C extends PorChave>(campo: C, chave: string, valor?: EstadoImagens[C][string]) =>
  useImagens.setState((estado) => {
    const { [chave]: _, ...outras } = estado[campo]
    return { [campo]: valor === undefined ? outras : { ...outras, [chave]: valor } }
  })

/** What stands in the place of a shot's picture. */
export interface SituacaoImagem {
  estado: 'planejada' | 'gerando' | 'pronta' | 'falhou'
  /** The picture that exists, also while another one is made or after that one has failed. */
  endereco?: string
  /** What is going on, or what went wrong and what a new try means. */
  texto?: string
  operacao?: ResumoOperacaoImagemAgnes
}

/** All that is known of one picture, from wherever it comes. */
export interface FontesDaImagem {
  imagem?: ImagemGuardada
  pedido?: ImagemPedida
  falha?: string
  operacao?: ResumoOperacaoImagemAgnes
  /** Why an earlier page did not get it; empty where nobody knows any more. */
  falhaAnterior?: string
}

const EM_ANDAMENTO: string[] = ['aguardando', 'enviando', 'processando'] satisfies ResumoOperacaoImagemAgnes['status'][]

/** Whether Agnes is still at it. */
export const agnesTrabalha = ({ status }: ResumoOperacaoImagemAgnes): boolean => EM_ANDAMENTO.includes(status)

const FALHOU_ANTES = 'A última tentativa desta imagem falhou.'

/**
 * Agnes was to replace a picture and has not: the user must know why. Either that one is good and still stands, or its
 * file can't be read. An operation that is older than the file does not know of it yet.
 */
const trocaParada = (operacao: ResumoOperacaoImagemAgnes, { versao }: ImagemGuardada): boolean => {
  const { imagemDisponivel, podeNovaTentativa, status, atualizadaEm } = operacao
  if (imagemDisponivel) return podeNovaTentativa || status === 'verificar'
  return status !== 'concluida' && Date.parse(atualizadaEm) > versao
}

export function situacaoDaImagem(fontes: FontesDaImagem): SituacaoImagem {
  const { imagem, pedido, falha, operacao, falhaAnterior } = fontes
  const endereco = imagem?.endereco
  const trabalha = operacao && agnesTrabalha(operacao)
  if (trabalha || pedido) {
    return { estado: 'gerando', endereco, texto: trabalha ? operacao.mensagem : undefined, operacao }
  }
  if (falha) return { estado: 'falhou', endereco, texto: falha }
  if (operacao && (imagem ? trocaParada(operacao, imagem) : operacao.status !== 'concluida')) {
    return { estado: 'falhou', endereco, texto: operacao.mensagem, operacao }
  }
  if (imagem?.estado === 'antiga' && falhaAnterior) return { estado: 'falhou', endereco, texto: falhaAnterior }
  if (endereco) return { estado: 'pronta', endereco, operacao }
  return falhaAnterior === undefined
    ? { estado: 'planejada' }
    : { estado: 'falhou', texto: falhaAnterior || FALHOU_ANTES }
}

/** What lists of pictures can be narrowed to. */
export const FILTROS_IMAGEM = [
  { valor: 'todas', rotulo: 'Todas' },
  { valor: 'aprovadas', rotulo: 'Aprovadas' },
  { valor: 'pendentes', rotulo: 'Pendentes' },
  { valor: 'erro', rotulo: 'Erro' },
] as const

export type FiltroImagem = (typeof FILTROS_IMAGEM)[number]['valor']

const ESTADOS_DO_FILTRO: Record<FiltroImagem, SituacaoImagem['estado'][]> = {
  todas: ['planejada', 'gerando', 'pronta', 'falhou'],
  aprovadas: ['pronta'],
  pendentes: ['planejada', 'gerando'],
  erro: ['falhou'],
}

export const passaNoFiltro = ({ estado }: SituacaoImagem, filtro: FiltroImagem): boolean =>
  ESTADOS_DO_FILTRO[filtro].includes(estado)
