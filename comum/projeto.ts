import type { SnapshotPerfilCanal } from './canais/perfil-operacional'
import type { Episodio } from './episodio'

export const TIPOS_CONTEUDO = ['documentario', 'whiteboard', 'financas', 'quorvel', 'bravelo'] as const
export type TipoConteudo = (typeof TIPOS_CONTEUDO)[number]

export const ehTipoConteudo = (valor: unknown): valor is TipoConteudo => TIPOS_CONTEUDO.includes(valor as TipoConteudo)

const ROTULOS_TIPO_CONTEUDO: Record<string, string> = {
  documentario: 'Documentário',
  bravelo: 'Bravelo',
  financas: 'Finanças',
  quorvel: 'Documentário (Quorvel)',
  roteiro: 'Roteiro pronto',
  whiteboard: 'Lunedra',
}

export const rotuloDoTipoConteudo = (tipo: string): string => ROTULOS_TIPO_CONTEUDO[tipo] ?? tipo

/** The record of one video, `projeto.json` in its folder. */
export interface Projeto {
  slug: string
  nome: string
  roteiro: string
  episodio: Episodio | null
  atualizadoEm: string
  tipoConteudo: TipoConteudo
  channelId?: string
  /** The user wants no channel. Records of earlier versions lack it, and get theirs from what lies in their folder. */
  semCanal?: true
  /** Absent means "normal"; the other values hide the project from the list. */
  visibility?: string
  /** The frozen settings of the project's channel. */
  channelProfileSnapshot?: SnapshotPerfilCanal
  temImagens?: true
  reconstruidoDeCheckpointEm?: string
  projeto?: { visualPromptSchemaVersion?: string; ultimaRestauracaoQV?: string }
}

/** One row of the project list. */
export interface ResumoProjeto {
  slug: string
  nome: string
  atualizadoEm: string
  totalCenas: number
  tipoConteudo: TipoConteudo
  channelId?: string
  temChannelSnapshot: boolean
}

/** What a save of the page carries. */
export interface PedidoSalvarProjeto {
  nome: string
  roteiro?: string
  episodio?: Episodio | null
  tipoConteudo?: TipoConteudo
  channelId?: string
  /** A slug changes that project in place, null makes a new one; without it the record of the name is replaced whole. */
  projetoAberto?: string | null
}
