import type { Episodio } from '../episodio'
import type { MetadadosNarracao } from '../narracao'
import type { FeitoDe } from '../situacao'
import type { TimelineVisual } from '../storyboard'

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
  /** One scene with one shot per image, as it is stored. */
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

interface PedidoRegenerarPrompt {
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

/** From a script to the prompts of its pictures, in one request. */
interface PedidoPipeline
  extends Pick<
    PedidoCenas,
    'roteiro' | 'titulo' | 'jobId' | 'whisperModel' | 'storyboardMode' | 'qualityMode' | 'fastMode' | 'emergencyMode'
  > {
  /** That of the title unless given. */
  slug?: string
  /** The premium voice of a new narration. */
  vozId?: string
  /** False has the script narrated anew, also where a narration exists. */
  reusarAudio?: boolean
  /** Writes only the prompts that the shots on the project's timeline lack. */
  somenteShotsComErro?: boolean
}

/** How many shots were planned, how many there are, and where they got lost. */
export interface DiagnosticoShots {
  imagensEstimadas: number
  imagensGeradas: number
  desvioPct: number
  trilha: string
}

export interface RespostaPipeline extends Omit<RespostaCenas, 'promptsLocais'> {
  /** Of a storyboard only. */
  diagnosticoShots?: DiagnosticoShots
}

export interface RespostaShotsRefeitos {
  /** What the timeline holds by now; the project's own episode stays as it is. */
  episodio: Episodio
  slug: string
  totalShots: number
  shotsRegenerados: number
  shotsComErro: number
}

/** Which of the documentary's files a project has. */
export interface EstadoArquivosPipeline {
  slug: string
  audioReady: boolean
  alignmentReady: boolean
  timelineReady: boolean
  metadata: MetadadosNarracao | null
  timeline: TimelineVisual | null
}

/** A generation scene by scene, which can be taken up again after any interruption. */
interface PedidoGerarQuorvel {
  roteiro: string
  /** The target length in seconds; that of the script's words unless given. */
  totalSeg?: number
  jobId?: string
  /** Without it nothing is stored, and nothing can be taken up again. */
  slug?: string
  /** Goes on from what the project's last run has reached. */
  retomar?: boolean
  /** Writes only the prompts that failed. */
  somenteCenasComErro?: boolean
  /** Ends with the scenes; no prompt is written. */
  somenteCenas?: boolean
  titulo?: string
}

export interface RespostaGerarQuorvel {
  /** It is not stored in the project. */
  episodio: Episodio
  cenasComErro: number[]
  completadoComErros: boolean
  scenesReady: boolean
  /** The stages of the latest run of this server. */
  diagnostico: { ts: string; stage: string; msg: string; sceneCount?: number; erros?: number }[]
}

export interface RespostaRestaurarDeCheckpoint {
  ok: true
  episodio: Episodio
  totalCenas: number
  cenasConcluidas: number
  cenasComErro: number[]
  slug: string
}

/** How far a project's generation has come. */
export type RespostaCheckpoint =
  | { existe: false }
  | {
      existe: true
      status: string
      canal: string
      lotesConcluidos: number
      totalLotes: number
      titulo?: string
      criadoEm: string
      atualizadoEm: string
    }

/** How many shots have a prompt that no picture can be made of. */
export interface RespostaPromptsCorrompidos {
  slug: string
  titulo: string
  totalCenas: number
  totalTomadas: number
  tomadasCorrompidas: number
  cenasAfetadas: number
  percentualCorrompido: number
  precisaRestauracao: boolean
  exemplos: { cena: number; tomada: number; motivo: string }[]
}

export type RespostaRestaurarPrompts =
  | { mensagem: string; tomadasRestauradas: 0 }
  | {
      sucesso: true
      slug: string
      tomadasRestauradas: number
      tomadasPreservadas: number
      cenasAfetadas: number
      relatorioOriginal: { tomadasCorrompidas: number; totalTomadas: number }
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
  'GET /api/quorvel/pipeline': { consulta: { slug: string }; resposta: EstadoArquivosPipeline }
  'POST /api/quorvel/pipeline': {
    corpo: PedidoPipeline
    resposta: RespostaPipeline | RespostaShotsRefeitos | { mensagem: string; totalShots: number; shotsComErro: 0 }
  }
  'POST /api/gerar-quorvel': { corpo: PedidoGerarQuorvel; resposta: RespostaGerarQuorvel }
  'GET /api/checkpoint': { consulta: { slug: string }; resposta: RespostaCheckpoint }
  'DELETE /api/checkpoint': { consulta: { slug: string }; resposta: { ok: true } }
  'POST /api/restaurar-de-checkpoint': { corpo: { slug: string }; resposta: RespostaRestaurarDeCheckpoint }
  'GET /api/restaurar-prompts-qv': { consulta: { slug: string }; resposta: RespostaPromptsCorrompidos }
  'POST /api/restaurar-prompts-qv': {
    /** Scenes for each question to the model: five unless given. */
    corpo: { slug: string; jobId?: string; cenesPorlote?: number }
    resposta: RespostaRestaurarPrompts
  }
  /** A project without narration answers 404 with `{existe: false}`. */
  'GET /api/projetos/<slug>/qv-state': { resposta: EstadoPipeline }
}
