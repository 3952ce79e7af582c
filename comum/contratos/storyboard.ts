import type { Episodio } from '../episodio'
import type { FeitoDe } from '../situacao'

/** What the scenes are to be made from, and how. */
export interface PedidoCenas {
  slug: string
  roteiro: string
  titulo?: string
  /** Id of the progress job that the request opens and keeps up to date. */
  jobId?: string
  /** Speech-recognition model of the alignment; "base" unless given. */
  whisperModel?: string
  /** True (the default) for timed blocks with micro-shots, false for the flat timeline. */
  storyboardMode?: boolean
  /** Flat timeline only: short shots with a fixed camera role each. On unless given. */
  qualityMode?: boolean
  /** Flat timeline only: larger batches, shorter instructions. */
  fastMode?: boolean
  /** Every prompt is composed on this machine; the text model is not asked. */
  emergencyMode?: boolean
  /** Discards the stored storyboard and everything written for it. */
  recriar?: boolean
  duracaoSolicitadaSeg?: number
}

export interface RespostaCenas {
  /** One scene with one shot per image; the page saves it. */
  episodio: Episodio
  slug: string
  totalDurationSec: number
  totalShots: number
  /** Shots that were left without a prompt. */
  shotsComErro: number
  /** Prompts composed on this machine, where the text model gave none that could be used. */
  promptsLocais: number
  alignmentMethod: 'whisper' | 'proportional'
  /** File name of the narration in the project's folder. */
  audioPath: string
  storyboardMode: boolean
}

export interface PedidoRegenerarPrompt {
  slug: string
  roteiro: string
  titulo?: string
  /** The shot's position among all shots, from 1: the number of its scene. */
  globalIndex: number
}

export interface RespostaRegenerarPrompt {
  globalIndex: number
  promptAnterior: string
  prompt: string
  negativePrompt: string
  /** "gemini": written by the text model; "fallback": composed on this machine. */
  promptSource: 'gemini' | 'fallback'
}

/** How far a documentary project has come, as its files tell. */
export interface EstadoPipeline {
  existe: true
  slug: string
  totalDurationSec: number
  voiceId: string
  ttsProvider: string
  perfilNarracaoAzure: string
  /** The script that the narration was made of, and when that was. */
  feitoDe?: FeitoDe
  generatedAt: string
  duracaoPlanejadaSeg: number | null
  /** What scenes of this narration and storyboard are made of; null without a storyboard. */
  cenasDe: string | null
  totalShots: number
  prontos: number
  erros: number
  pendentes: number
  /** The script that the scenes were made from; null before that. */
  roteiro: string | null
  /** Address of the narration for the player. */
  audioPath: string
}

export interface RotasStoryboard {
  'POST /api/roteiro-pipeline/cenas': { corpo: PedidoCenas; resposta: RespostaCenas }
  'POST /api/roteiro-pipeline/regenerar-prompt': { corpo: PedidoRegenerarPrompt; resposta: RespostaRegenerarPrompt }
  /** A project without narration answers 404 with `{existe: false}`. */
  'GET /api/projetos/<slug>/qv-state': { resposta: EstadoPipeline }
}
