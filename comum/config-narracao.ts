import type { ProvedorNarracao } from './narracao'

/** How voice lists, profiles and costs name the service. Narration records and settings write "doreravizov". */
export type ProvedorVoz = 'azureSpeech' | 'doreRavizov'

/** The channel whose default voice applies where no channel is named. */
export const PERFIL_QUORVEL = 'Quorvel'

/** The user's general default voice is kept like that of a channel, under this name. */
export const ESCOPO_VOZ_PADRAO_GERAL = '__padrao_geral_usuario__'

/** Settings of Azure Speech, for the whole application. */
export interface ConfigAzureSpeech {
  regiao: string
  /** Prefer voices of the free tier; only the page's voice lists go by it. */
  modoF0: boolean
  provedorNarracao: ProvedorNarracao
}

/** What this application sent to Azure Speech in the current month. */
export interface EstimativaUsoAzure {
  mes: string
  caracteresNoMes: number
  limiarAviso: number
  proximoDoLimite: boolean
  aviso: string
}

export interface StatusNarracao {
  /** The user says so: the service has no request that would tell. */
  doreravizovAssinaturaInativa: boolean
  atualizadoEm?: string
}

/** The default voice of a channel. */
export interface PerfilNarracaoCanal {
  channel: string
  provider: string
  /** An Azure voice's short name or a key of the premium catalogue. */
  defaultVoiceId: string
  defaultModel: string | null
  defaultRate: number
  defaultPitch: number
  defaultStyle: string | null
  emotionalIntensity: number
  updatedAt: string
}

/** The narration settings of one project. */
export interface ConfigNarracaoProjeto {
  selectedVoiceId: string | null
  provider: string | null
  model: string | null
  /** Relative speaking rate and pitch: 0.05 is five percent more. */
  rate: number | null
  pitch: number | null
  style: string | null
  useChannelDefault: boolean | null
  generatedAudioVoiceId: string | null
  generatedAudioHash: string | null
  generatedAudioProvider: string | null
  generatedAudioVoiceName: string | null
  generatedAudioModel: string | null
  generatedAudioDurationMs: number | null
  generatedAudioCreatedAt: string | null
  generatedAudioSource: string | null
  emotionalDirectionEnabled: boolean | null
  narrationProfile: string | null
}

/**
 * The voice that narrates a project, and which setting decided it: "perfil" is that of its channel, "canal" the user's
 * general default.
 */
export interface VozNarracaoResolvida {
  voiceId: string
  provider: string
  model: string | null
  rate: number
  pitch: number
  style: string | null
  emotionalIntensity: number
  origem: 'projeto' | 'perfil' | 'canal' | 'fallback'
}

export type CategoriaCusto = 'franquia-configurada' | 'motor-local' | 'provedor-pago' | 'disponivel-provedor-atual'

/** One voice of the list from which the user chooses. */
export interface VozParaSelecao {
  voiceId: string
  nomeAmigavel: string
  genero: 'male' | 'female' | 'other'
  locale: string
  perfilSugerido: string | null
  isPadraoDoCanal: boolean
  custoCategoria: CategoriaCusto
  provider: ProvedorVoz
}

/** What a voice can do. */
export interface CapacidadesVoz {
  supportsSSML: boolean
  supportsPitch: boolean
  supportsRate: boolean
  supportsVolume: boolean
  supportsStyles: boolean
  supportsVoiceCloning: boolean
  maxCharactersPerRequest: number
  maxAudioDurationSec: number
  audioFormat: string
  locale: string | null
}
