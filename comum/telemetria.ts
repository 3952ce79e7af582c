import type { PersonagemBRV } from './bravelo'

/** What is kept of an episode's drawn character. */
export type TracosDoPersonagem = Pick<
  PersonagemBRV,
  'gender' | 'age' | 'skinTone' | 'hair' | 'facialHair' | 'face' | 'accessory'
>

/** How the picture of one scene came about. */
export interface TelemetriaCenaBRV {
  /** From 0 on. */
  indice: number
  /** Looks that the vision model took at it; 0 where no picture was made. */
  tentativasQC: number
  duplicadoDetectado: number
  characterFalhou: number
  textoFalhou: number
  anatomiaFalhou: number
  emocaoFalhou: number
  barbaFalhou: number
  wardrobeFalhou: number
  unverified: boolean
  simplificada: boolean
  usouFallbackPro: boolean
  qcWarningFinal: boolean
}

/** `telemetria.json` of an episode. */
export interface TelemetriaEpisodio {
  traits: TracosDoPersonagem | null
  cenas: TelemetriaCenaBRV[]
  /** Shares from 0 to 1. */
  taxaFallbackPro: number
  taxaQcWarningFinal: number
  duracaoEtapasMs: Record<string, number>
  criadoEm: string
}

/** The same over all episodes. */
export interface EstatisticasAgregadas {
  totalEpisodios: number
  taxaFallbackProMedia: number
  taxaQcWarningMedia: number
  /** By "gender=male" and the like; `traits` counts the scenes that were looked at. */
  retriesPorTrait: Record<string, { traits: number; retriesMedios: number }>
}
