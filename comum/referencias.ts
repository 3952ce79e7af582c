import type { PosicaoMarcaDagua } from './edicao'
import type { TransicaoModo } from './transicoes'

/** A film that the user admires, in the folder of references. */
export interface VideoReferencia {
  nome: string
  caminho: string
  /** Null: it cannot be measured, and `erro` says why. */
  duracaoSeg: number | null
  tamanhoBytes: number
  erro: string | null
}

/** How a film is edited, measured over its first two and a half minutes. */
export interface AnaliseVideoReferencia {
  caminho: string
  nome: string
  duracaoSeg: number
  janelaAnalisadaSeg: number
  /** Whether it opens black, and for how long. */
  telaPretaDetectada: boolean
  telaPretaDuracaoSeg: number
  cartaoInicialDetectado: boolean
  estiloEntradaTitulo: 'cartao-estatico' | 'corte-direto' | 'indeterminado'
  aberturaDuracaoSegEstimada: number | null
  cortesPorMinuto: number
  cortesPorMinutoPrimeiros30s: number
  ritmoInicial: 'calmo' | 'moderado' | 'intenso'
  pausasDramaticas: number
  sfxEventosEstimados: number
  sfxEventosPrimeiros30s: number
  sfxEventosPorMinutoApos30s: number
  /** How often a cut is heard. */
  sfxFrequenciaTransicoes: 'baixa' | 'moderada' | 'alta'
  transicaoDominante: TransicaoModo
  musicaIntensidade: 'baixa' | 'media' | 'alta'
  /** The corner that never changes. */
  marcaDagua: { posicao: PosicaoMarcaDagua; confianca: number } | null
  /** Its loudest moments, in seconds. */
  momentosImpacto: number[]
}

export type ResultadoAnalise =
  { caminho: string; ok: true; analise: AnaliseVideoReferencia } | { caminho: string; ok: false; erro: string }

export type TipoSfxSugerido = 'impacto' | 'whoosh' | 'transicao' | 'riser'

export interface EventoTemporal {
  tSeg: number
  tipo: 'corte' | 'tela-preta' | 'pausa' | 'sfx-provavel' | 'musica-inicio-provavel'
  detalhe: string
  duracaoSeg?: number
  tipoSfxSugerido?: TipoSfxSugerido
}

/** What happens when at the beginning of a film. */
export interface MapaEventosTemporais {
  caminho: string
  nome: string
  janelaSeg: number
  eventos: EventoTemporal[]
  ritmoPorFaixa: { janela: string; cortesPorMinuto: number }[]
  resumo: {
    totalCortes: number
    totalTelasPretas: number
    totalPausas: number
    totalPicosAudio: number
    inicioMusicaProvavelSeg: number | null
  }
}

/** An event of a reference at a pause of a project's own narration. */
export interface EventoAdaptado extends EventoTemporal {
  ativado: true
  origemReferenciaSeg: number
}

export interface MapaAdaptado {
  /** The reference's name. */
  baseadoEm: string
  janelaSeg: number
  eventos: EventoAdaptado[]
  /** Why there are none. */
  aviso: string | null
}

export interface CandidatoSfx {
  caminho: string
  nome: string
  /** How much it sounds like the reference, from 0 to 100. */
  confianca: number
}

export interface EventoTimelineSfx {
  id: string
  tSegAdaptado: number
  tSegReferencia: number
  tipoEvento: 'tela-preta'
  /** The effect that every black screen has, where the library holds it. */
  regraFixa: string | null
  /** Else the effects that sound most like the reference, best first. */
  candidatos: CandidatoSfx[]
  /** What the user has chosen in their place. */
  arquivoEscolhido: string | null
  escolhaManual: boolean
  volumePercent: number
  ajusteTimingMs: number
}

/** The effects of a project at the moments at which a reference goes black: timeline-sfx-referencia.json. */
export interface TimelineSfxReferencia {
  referenciaCaminho: string
  referenciaNome: string
  janelaSeg: number
  sfxOficialEncontrado: boolean
  eventos: EventoTimelineSfx[]
  geradoEm: string
}
