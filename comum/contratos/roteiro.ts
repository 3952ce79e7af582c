import type { Episodio, EstiloPrompt } from '../episodio'
import type { MotorRoteiro, RevisaoHeuristicaRoteiro } from '../roteiro'

/** The model of each paid service that is used when nobody names another. */
export interface ModelPreferences {
  openrouterText: string
  openrouterImage: string
  togetherImage: string
}

/** What a service offers for one purpose. */
export type OfertaDeModelos =
  { provider: 'openrouter'; modality: 'text' | 'image' } | { provider: 'together'; modality: 'image' }

export type PreferenciaDeModelo = { modelId: string } & OfertaDeModelos

export interface PedidoDocumentario {
  tema: string
  /** From 4 to 90, one for each 15 seconds of the wanted length. */
  numCenas?: number
  segPorImagem?: 2.5 | 5
  modo?: '2d' | '3d' | 'foto'
  /** Only this service then writes; without it, each configured one is tried in turn. */
  motorRoteiro?: MotorRoteiro
  estiloPrompt?: Extract<EstiloPrompt, 'padrao' | 'sticks'>
  jobId?: string
  /** The project that the script is for: it is stored there, whether or not the page still waits. */
  slug?: string
  /** What the user asked for, in seconds; it is stored with the script. */
  duracaoPedidaSeg?: number
}

export interface RespostaDocumentario {
  episodio: Episodio
  /** Null when the script could not be reviewed. */
  qualidade: RevisaoHeuristicaRoteiro | null
  /** What the user should know of how it was written. */
  aviso?: string
  /** With `slug`: false when the project's text changed meanwhile, and was kept. */
  guardado?: boolean
}

/** What a refused script request answers. The last three are there when a chosen service failed. */
export interface FalhaRoteiro {
  erro: string
  provider?: MotorRoteiro
  statusHttp?: number | null
  retryAfterSeconds?: number | null
}

export interface RotasRoteiro {
  'POST /api/gerar-documentario': { corpo: PedidoDocumentario; resposta: RespostaDocumentario }
  /** Which services that write scripts have a key. */
  'GET /api/config/motores-roteiro': { resposta: { ok: true; motores: Record<MotorRoteiro, boolean> } }
  /** Keeps a copy of a script as a text file. */
  'POST /api/salvar-roteiro': {
    corpo: { nome?: string; titulo?: string; texto: string }
    resposta: { ok: true; caminho: string }
  }
  /** A refusal says why in `error`. */
  'PUT /api/model-preferences': { corpo: PreferenciaDeModelo; resposta: ModelPreferences }
  'GET /api/model-preferences': { resposta: ModelPreferences }
}
