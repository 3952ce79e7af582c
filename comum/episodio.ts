import { LN_MIN_DURACAO_CENA_SEG, LN_PALAVRAS_POR_MINUTO, PALAVRAS_POR_MINUTO_NARRADOR } from './constantes'
import type { FeitoDe } from './situacao'
import { contarPalavras } from './texto'

/** The central record of one video: the script cut into scenes, each with its shots. */
export interface Episodio {
  titulo: string
  /** The image style joined to every shot's prompt. */
  estilo: string
  personagem: Personagem
  cenas: Cena[]
  origem: 'ia' | 'demo'
  srt: string
  duracaoSeg: number
  segPorImagem: number
  fontes?: unknown[]
  hashtags?: unknown[]
  palavrasChave?: unknown[]
  estiloPrompt: EstiloPrompt
  channelId?: string

  /** The length that the user asked for. */
  duracaoSolicitadaSeg?: number
  cenasComErro?: number[]
  diagnosticoImagens?: { imagensEstimadas: number; imagensGeradas: number; desvioPct: number }
  scenesReady?: boolean

  /** Built from a narration that existed first: one shot per scene, on the narration's clock. */
  audioFirstPipeline?: boolean
  /** The narration and the storyboard that these scenes were cut from. */
  feitoDe?: FeitoDe
  vozId?: string
  provedorNarracao?: string
  perfilNarracaoAzure?: string
  duracaoRealSeg?: number
  srtCuesCount?: number
  revisao?: { roteiroHash: string; vozHash: string; audioHash: string; srtHash: string }
  /** False until the user has approved the scenes for image generation. */
  aprovadoParaImagens?: boolean
}

/** "quorvel" sends the prompts as they stand; "financas" may draw charts; "sticks" draws stick figures. */
export type EstiloPrompt = 'padrao' | 'sticks' | 'financas' | 'quorvel'

export interface Personagem {
  nome: string
  descricaoVisual: string
}

export interface Cena {
  /** From 1, in order. */
  numero: number
  narracao: string
  tomadas: Tomada[]
  duracaoSegundos?: number
  estimatedDurationSec?: number
  promptAnimacao?: string
  visualNotes?: string
  visualBrief?: unknown
  sceneClarityScore?: number
  legenda?: string
  inicioSeg: number
  fimSeg: number
  meta?: MetaCena
  lnSyncData?: SincroniaCena
}

export interface MetaCena {
  scene_id?: string
  continuity_id?: string
  visual_mode?: string
  human_required?: boolean
  human_reason?: string
  motion_suggestion?: string
  quality_scores?: Record<string, number>
}

/** How a long-story scene lies on its narration. */
export interface SincroniaCena {
  estimatedDurationMs?: number
  actualNarrationDurationMs?: number
  targetAnimationDurationMs?: number
  audioPath?: string
  syncStatus?: string
  /** How the clip was fitted to the sound, and what is left between them. */
  syncMethod?: string
  syncDifferenceMs?: number
  audioStartMs?: number
  audioEndMs?: number
  alignmentConfidence?: number
}

/** One shot, that is one image. */
export interface Tomada {
  /** Empty until written; `descricao` then serves. */
  prompt: string
  /** What stood there before the user's first change. */
  promptOriginal?: string
  promptEditadoManualmente?: boolean
  /** What the scenes still have where this prompt was written anew because no picture could be made of it. */
  promptDanificado?: string
  descricao: string
  durationSec?: number
  chartData?: DadosGrafico
  negative_prompt?: string
}

export interface DadosGrafico {
  tipo: 'barra' | 'linha'
  rotulo_y: string
  unidade: string
  pontos: { label: string; valor: number }[]
}

/** How a channel times and illustrates its scenes. */
export interface ConfigCenaCanal {
  imagesPerScene: number
  animationsPerScene: number
  /** Scenes last as long as their narration is estimated to take. */
  useNarrationDuration: boolean
  narrationWordsPerMinute: number
  minSceneDurationSec: number
  visualMode: 'standard' | 'sleep_story_loop'
  animationStyle: 'kenburns' | 'slow_cinematic_loop'
}

const CENA_PADRAO: ConfigCenaCanal = {
  imagesPerScene: 3,
  animationsPerScene: 3,
  useNarrationDuration: false,
  narrationWordsPerMinute: PALAVRAS_POR_MINUTO_NARRADOR,
  minSceneDurationSec: 3,
  visualMode: 'standard',
  animationStyle: 'kenburns',
}

/** One slow picture for each scene, which lasts as long as its narration. */
const CENA_DE_HISTORIA_LONGA: ConfigCenaCanal = {
  imagesPerScene: 1,
  animationsPerScene: 1,
  useNarrationDuration: true,
  narrationWordsPerMinute: LN_PALAVRAS_POR_MINUTO,
  minSceneDurationSec: LN_MIN_DURACAO_CENA_SEG,
  visualMode: 'sleep_story_loop',
  animationStyle: 'slow_cinematic_loop',
}

/** Whether a channel tells long stories. */
export const IS_LN = (channelId?: string | null): boolean => channelId === 'lunedra'

export const getCanalConfig = (channelId?: string | null): ConfigCenaCanal =>
  IS_LN(channelId) ? CENA_DE_HISTORIA_LONGA : CENA_PADRAO

/** Whole seconds that a narration takes in this channel. */
export const estimarDuracaoCena = (narracao: string, canal: ConfigCenaCanal): number =>
  Math.max(canal.minSceneDurationSec, Math.ceil((contarPalavras(narracao) / canal.narrationWordsPerMinute) * 60))

export const estimarDuracaoCenaLN = (narracao: string): number => estimarDuracaoCena(narracao, CENA_DE_HISTORIA_LONGA)
