import type { PlanoEconomicoHibrido } from './hibrido'

// How a monologue's pictures become its film.

/** By which engine the scenes are animated: here, by Agnes as far as the day pays for it, or by her in chosen scenes. */
export const MODOS_ANIMACAO_BRV = ['ffmpeg', 'agnes', 'hibrido'] as const
export type ModoAnimacaoBRV = (typeof MODOS_ANIMACAO_BRV)[number]

/** `agnes/animacao-motor-config.json` */
export interface PlanoAnimacaoBRV {
  modo: ModoAnimacaoBRV
  planejadoEm: string
  /** Only a confirmed plan changes engines and lengths. */
  confirmadoEm?: string
}

export interface PlanoCarregadoBRV {
  config: PlanoAnimacaoBRV
  /** Null where all is animated here. */
  economico: PlanoEconomicoHibrido | null
}

/** What the user wants of the film. */
export interface PedidoAnimacaoBRV {
  /** Whether the simple edit also makes a film of its clips. */
  gerarPreviewComTransicoes?: boolean
  /** Captions are burnt in unless this is false. */
  legendas?: boolean
  canal?: string
}

/** What both edits answer. */
interface EdicaoFeita {
  totalCenas: number
  /** The export folder, the clips in it, and the last film that was made. */
  pastaClipes: string
  totalClipesExportados: number
  previewComTransicoesPath: string | null
}

/** Simple moves: clips for an editing program and, if wanted, their film. */
export interface EdicaoLegada extends EdicaoFeita {
  motorEdicao: 'legado'
  timelinePath: string
  srtPath: string
  audioExportado: string
  /** Null without a film. */
  mixagemAplicada: { trilha: boolean; whoosh: boolean; impact: boolean } | null
}

export interface EdicaoProfissional extends EdicaoFeita {
  motorEdicao: 'script-edit-1'
  videoFinalPath: string
  avisos: string[]
  etapasAplicadas: string[]
}

export type ResultadoAnimacaoBRV = (EdicaoLegada | EdicaoProfissional) & {
  ok: true
  slug: string
  papel_identificado: string
  audioDurationMs: number
  motorAnimacao: ModoAnimacaoBRV
}

/** `agnes/animacao-lote-job.json`: the making of an episode's film, which outlives the page that asked for it. */
export interface JobAnimacaoLoteBRV {
  jobId: string
  status: 'executando' | 'concluido' | 'falhou'
  iniciadoEm: string
  atualizadoEm: string
  mensagem?: string
  resultado?: ResultadoAnimacaoBRV
  erro?: string
  /** The server that does the work. */
  pid?: number
}
