import type { EventoOverlaySemantico, EventoSfx, EventoTransicaoIdentidade } from './video-final'

/** Where the making of a preview stands, and what the user reads of it. */
export const ETAPAS_PREVIA = {
  'preparando-cenas': 'Preparando cenas',
  'script-edit-1': 'Aplicando SCRIPT EDIT 1',
  renderizando: 'Renderizando prévia',
  concluida: 'Prévia concluída',
} as const

export type EtapaPrevia = keyof typeof ETAPAS_PREVIA

/** A moment at which the narration holds its breath: the picture goes black there, with a boom, where there is room. */
export interface GanchoPlanejado {
  ordem: number
  /** The sentence that has just been said. */
  texto: string
  objetivoNarrativo: string
  visualSugerido: string
  /** On the clock of the narration, as all its times. */
  inicioEstimadoMs: number
  fimEstimadoMs: number
  pausaDepoisMs: number
  cortePreto: boolean
  sfx: string | null
  sfxDuracaoOriginalSeg: number | null
  /** So much of the boom is played; null for all. */
  sfxDuracaoRecortadaSeg: number | null
  margemAntesProximaPalavraMs: number | null
  intensidade: number
  /** Why the picture stays. */
  descartadoMotivo: string | null
}

/** The hooks of a project: ganchos-planejados.json. */
export interface GanchosPlanejados {
  versao: 1
  slug: string
  geradoEm: string
  fonte: 'heuristica-narracao' | 'nenhuma'
  ganchos: GanchoPlanejado[]
}

/** An effect at a moment at which a reference goes black. */
interface SfxDaReferencia {
  tipo: string
  nome: string
  atMs: number
  caminho: string
  motivo: string
}

interface FalhaDeCamada<Evento> {
  evento: Evento
  erro: string
}

/** The first minute of a film, and what it was made with. Its times are those of the preview, introduction included. */
export interface ResultadoPrevia60s {
  slug: string
  janelaSeg: number
  previewPath: string
  /** The length of the introduction. */
  offsetMs: number
  duracaoRealSeg: number
  aberturaDuracaoSeg: number
  aberturaArquivoTeclado: string | null
  aberturaNumCaracteres: number
  aberturaNumCliques: number
  aberturaCliquesDoPool: boolean
  aberturaTemImpacto: boolean
  assinatura: { aplicada: boolean; duracaoSeg: number | null; motivo: string | null }
  sfxEventos: EventoSfx[]
  sfxAviso: string | null
  sfxReferenciaEventos: SfxDaReferencia[]
  timelineSfxReferenciaId: string | null
  musicaAplicada: boolean
  musicaAviso: string | null
  legendaAplicada: boolean
  legendaAviso: string | null
  transicoesModo: string
  marcaDaguaAplicada: boolean
  marcaDaguaAviso: string | null
  transicoesIdentidade: {
    ativado: true
    aplicadas: EventoTransicaoIdentidade[]
    falhas: FalhaDeCamada<EventoTransicaoIdentidade>[]
  }
  motorSemantico: {
    ativado: true
    aplicados: EventoOverlaySemantico[]
    falhas: FalhaDeCamada<EventoOverlaySemantico>[]
  }
  ganchosPlanejados: Pick<GanchosPlanejados, 'fonte' | 'ganchos'> & {
    aplicados: { ordem: number; atMsFinal: number; duracaoPretoMs: number }[]
  }
  ganchosColdOpen: object | null
  stems: StemsDaPrevia
  /** In the order in which they arose. */
  avisos: string[]
}

/** Each sound of a preview by itself; null for what it doesn't have. */
export interface StemsDaPrevia {
  narracao: string | null
  introducao: string | null
  assinatura: string | null
  musica: string | null
  sfx: string | null
  masterFinal: string | null
}

/** One making of a preview. */
export interface JobPrevia60s {
  status: 'processando' | 'concluido' | 'erro'
  slug: string
  etapa: EtapaPrevia
  mensagem: string
  timestampInicio: number
  resultado?: ResultadoPrevia60s
  erro?: string
}

/** The last preview of a project, for a page that was not there when it was made. */
export interface PreviaDoProjeto {
  feitaEm: string
  resultado: ResultadoPrevia60s
  /** What has changed in the project since, a sentence for each; none while the film would begin like this. */
  mudancas: string[]
}
