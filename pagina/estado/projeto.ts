import type { Episodio } from '@/comum/episodio'
import type { ProvedorNarracao } from '@/comum/narracao'
import { type ChaveVozDoreRavizov, type PerfilNarracao, VOZ_PADRAO } from '@/comum/vozes'
import { lojaDoProjeto } from './projeto-aberto'

/** The work in hand. Opening or beginning another project replaces all of it. */
export interface EstadoProjeto {
  /** Empty until the project was saved for the first time; it stays when the name changes. */
  slugSalvo: string
  nomeProjeto: string
  /** How this work was entered: a new one is asked about before it is left unsaved. */
  origemFluxo: 'create_new' | 'continue_existing' | null

  temaDocumentario: string
  roteiro: string
  episodio: Episodio | null

  /** The narration that exists: its length, the length that was planned, and what was narrated with which voice. */
  duracaoAudioSeg: number | null
  duracaoPlanejadaSeg: number | null
  roteiroNarrado: string | null
  vozNarrada: string | null
  provedorNarrado: ProvedorNarracao | null
  perfilNarrado: PerfilNarracao | null

  /** The narrator chosen for the next narration. */
  provedorNarracao: ProvedorNarracao
  vozAzure: string
  perfilAzure: PerfilNarracao
  vozDoreRavizov: ChaveVozDoreRavizov

  /** The script is being edited again although a narration exists. */
  roteiroReaberto: boolean
  segmentacaoFalhou: boolean
}

const INICIAL: EstadoProjeto = {
  slugSalvo: '',
  nomeProjeto: '',
  origemFluxo: null,
  temaDocumentario: '',
  roteiro: '',
  episodio: null,
  duracaoAudioSeg: null,
  duracaoPlanejadaSeg: null,
  roteiroNarrado: null,
  vozNarrada: null,
  provedorNarrado: null,
  perfilNarrado: null,
  provedorNarracao: 'azureSpeech',
  vozAzure: '',
  perfilAzure: 'documental-natural',
  vozDoreRavizov: VOZ_PADRAO,
  roteiroReaberto: false,
  segmentacaoFalhou: false,
}

export const useProjeto = lojaDoProjeto<EstadoProjeto>(() => INICIAL)

export const mudarProjeto = (mudanca: Partial<EstadoProjeto>) => useProjeto.setState(mudanca)

/** Whether leaving would lose something that was never saved. */
export const temRascunho = ({ slugSalvo, roteiro, episodio }: EstadoProjeto): boolean =>
  !slugSalvo && (roteiro.trim() !== '' || episodio !== null)
