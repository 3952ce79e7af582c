import type { Episodio } from '@/comum/episodio'
import type { ProvedorNarracao } from '@/comum/narracao'
import type { TarefaDoProjeto } from '@/comum/projeto'
import { type Estado, estadoDe, type FeitoDe, origemDaNarracao } from '@/comum/situacao'
import { type ChaveVozDoreRavizov, type PerfilNarracao, VOZ_PADRAO } from '@/comum/vozes'
import { lojaDoProjeto, numeroDoProjeto } from './projeto-aberto'

/** The work in hand. Opening or beginning another project replaces all of it. */
export interface EstadoProjeto {
  /** Empty until the project was saved for the first time; it stays when the name changes. */
  slugSalvo: string
  nomeProjeto: string
  /** The name as the disk has it. */
  nomeSalvo: string
  /** How this work was entered: a new one is asked about before it is left unsaved. */
  origemFluxo: 'create_new' | 'continue_existing' | null

  temaDocumentario: string
  roteiro: string
  /** The script as the disk has it. */
  roteiroSalvo: string
  episodio: Episodio | null
  /** The length that the script was written for, in seconds; null for a text that the user brought. */
  duracaoPedidaSeg: number | null

  /** The narration that exists: its length, the length that was planned, the script it was made of, and its voice. */
  duracaoAudioSeg: number | null
  duracaoPlanejadaSeg: number | null
  narracaoFeitaDe?: FeitoDe
  vozNarrada: string | null
  provedorNarrado: ProvedorNarracao | null
  perfilNarrado: PerfilNarracao | null

  /** What scenes of this narration are made of by now; null where nothing tells. */
  cenasDe: string | null

  /** The narrator chosen for the next narration. */
  provedorNarracao: ProvedorNarracao
  vozAzure: string
  perfilAzure: PerfilNarracao
  vozDoreRavizov: ChaveVozDoreRavizov

  /** How the last narration failed, as the server told when the project was opened. */
  narracaoFalhada: TarefaDoProjeto | null
  /** The script is being edited again although a narration exists. */
  roteiroReaberto: boolean
  /** The page found this narration again after a restart. */
  narracaoRecuperada: boolean
  segmentacaoFalhou: boolean

  /** The final video was asked for, but clips are missing. */
  avisoAnimacaoPendente: boolean
  /** How the last preview failed. */
  erroPrevia: string
  /** The film whose black screens give previews their effects, empty for none; null: that of the last preview. */
  referenciaPrevia: string | null
  /** Where the last export of scene by scene lies; empty for none. */
  pastaFinal: string
  /** 4 once the animation has handed over to editing. */
  etapaSolicitada: 3 | 4
}

const INICIAL: EstadoProjeto = {
  slugSalvo: '',
  nomeProjeto: '',
  nomeSalvo: '',
  origemFluxo: null,
  temaDocumentario: '',
  roteiro: '',
  roteiroSalvo: '',
  episodio: null,
  duracaoPedidaSeg: null,
  duracaoAudioSeg: null,
  duracaoPlanejadaSeg: null,
  narracaoFeitaDe: undefined,
  vozNarrada: null,
  provedorNarrado: null,
  perfilNarrado: null,
  cenasDe: null,
  provedorNarracao: 'azureSpeech',
  vozAzure: '',
  perfilAzure: 'documental-natural',
  vozDoreRavizov: VOZ_PADRAO,
  narracaoFalhada: null,
  roteiroReaberto: false,
  narracaoRecuperada: false,
  segmentacaoFalhou: false,
  avisoAnimacaoPendente: false,
  erroPrevia: '',
  referenciaPrevia: null,
  pastaFinal: '',
  etapaSolicitada: 3,
}

export const useProjeto = lojaDoProjeto<EstadoProjeto>(() => INICIAL)

export const mudarProjeto = (mudanca: Partial<EstadoProjeto>) => useProjeto.setState(mudanca)

/** For what is said of work that begins now: it names its project where another one is open by then. */
export function nomearSeFechado(): (texto: string) => string {
  const [numero, { nomeProjeto }] = [numeroDoProjeto(), useProjeto.getState()]
  return (texto) => (numero === numeroDoProjeto() ? texto : `${nomeProjeto}: ${texto}`)
}

/** Whether there is a narration, and of the script as it is now. */
export const estadoDaNarracao = ({ duracaoAudioSeg, narracaoFeitaDe, roteiro }: EstadoProjeto): Estado =>
  estadoDe(duracaoAudioSeg !== null, narracaoFeitaDe, origemDaNarracao(roteiro))

/**
 * The user changes the script. Without scenes, what comes next is a new narration, and the old one again once the text
 * is as it was narrated. A narration that was found again stays: its own script may be what is being pasted.
 */
export function editarRoteiro(roteiro: string): void {
  const projeto = useProjeto.getState()
  const { duracaoAudioSeg, episodio, narracaoRecuperada } = projeto
  const reabre = duracaoAudioSeg !== null && !episodio && !narracaoRecuperada
  const reaberto = reabre && estadoDaNarracao({ ...projeto, roteiro }) === 'antiga'
  mudarProjeto({ roteiro, narracaoFalhada: null, ...(reabre && { roteiroReaberto: reaberto }) })
}

/** A saved project whose script has been changed since. */
export const temEdicaoPorSalvar = ({ slugSalvo, roteiro, roteiroSalvo }: EstadoProjeto): boolean =>
  slugSalvo !== '' && roteiro !== roteiroSalvo

/** Whether leaving would lose something that was never saved. */
export const temRascunho = ({ slugSalvo, roteiro, episodio }: EstadoProjeto): boolean =>
  !slugSalvo && (roteiro.trim() !== '' || episodio !== null)
