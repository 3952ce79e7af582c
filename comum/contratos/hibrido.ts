import type { EsperaAgnes, JobAnimacaoAgnes } from '../animacao-agnes'
import type { ConfiguracaoCotaAgnes, ConsumoPorOrigemAgnes, RegistroConsumoAgnes, ResumoCotaAgnes } from '../cota-agnes'
import type { PlanoEconomicoHibrido, PlanoHibrido } from '../hibrido'
import type { LoteHibrido, ProgressoLoteHibrido } from '../lote-hibrido'
import type { TempUploadConfig, TempUploadPublico } from '../upload-temporario'

/** One clip that may be tried alone before others follow. */
export interface SegundoCanario {
  itemId: string
  numeroCena: number
  duracaoSeg: number
  consumoEstimadoSeg: number
  idempotencyKey: string
  cena233PermaneceIncerta: boolean
  tentativasMaximas: 1
  repeticaoAutomatica: false
  cooldownAte: string
}

export interface CanarioCorrigido {
  itemId: string
  numeroCena: number
  duracaoTimelineSeg: number
  duracaoSolicitadaAgnesSeg: number
  /** Missing where the model takes seconds. */
  numFrames?: number
  frameRate?: number
  consumoEstimadoSeg: number
  idempotencyKey: string
  tentativaUnica: true
  cenasNaoReenviadas: string[]
  liberaLoteAutomaticamente: false
}

/** In seconds of the day. */
export interface CotaDoLote {
  disponiveis: number
  necessarios: number
}

/** What a running batch waits for: an order that can't go out yet, or a film that Agnes is making. */
export interface EsperaDoLote {
  /** "sem-noticia": she has taken the order, and does not show the film yet. */
  motivo: EsperaAgnes['motivo'] | 'filmando' | 'sem-noticia'
  numeroCena: number
  /** When it was ordered. */
  desde?: string
  /** When the order goes out. */
  ate?: string
}

export interface EstadoProducaoHibrida {
  ok: true
  lote: LoteHibrido | null
  /** The preset that was applied. */
  plano: PlanoHibrido | null
  /** Which scenes a new batch has filmed. */
  planoEconomico: PlanoEconomicoHibrido | null
  progresso: ProgressoLoteHibrido | null
  workerAtivo: boolean
  esperas: EsperaDoLote[]
  /** Who films now, as far as that is known: plans for another one's clips don't hold. */
  modeloDeFilme: string
  cota: { config: ConfiguracaoCotaAgnes; resumo: ResumoCotaAgnes; registros: RegistroConsumoAgnes[] }
  /** Of an unfinished batch: what Agnes was not asked for yet, beside what is left for it. */
  cotaDoLote: CotaDoLote | null
  segundoCanario: SegundoCanario | null
  canarioCorrigido: CanarioCorrigido | null
  diagnosticoCanarios?: LoteHibrido['diagnosticoCanarios']
}

export type AcaoHibrida =
  | 'orcamento-economico'
  | 'preview-preset'
  | 'apply-preset'
  | 'create'
  | 'start'
  | 'resume'
  | 'pause'
  | 'refresh'
  | 'convert-pending'
  | 'cancel-unstarted'
  | 'reconcile'
  | 'fallback'
  | 'process-next'
  | 'canary-start'
  | 'second-canary-start'
  | 'corrected-canary-start'
  | 'local-fallback-start'

/** What an action answers: each gives the fields that concern it. */
export interface RespostaHibrida extends Partial<SegundoCanario & CanarioCorrigido> {
  ok: true
  lote?: LoteHibrido | null
  progresso?: ProgressoLoteHibrido | null
  workerAtivo?: boolean
  reutilizado?: boolean
  convertidos?: number
  plano?: PlanoHibrido | PlanoEconomicoHibrido
  planoEconomico?: PlanoEconomicoHibrido
  atual?: PlanoHibrido | null
  cota?: ResumoCotaAgnes
  porOrigem?: ConsumoPorOrigemAgnes[]
  operacaoIncertaNaoReconciliada?: boolean
  aceito?: true
  modo?: 'ffmpeg_local'
  prontoParaEdicao?: boolean
  validacaoConsistencia?: object | null
}

export interface RotasHibrido {
  'GET /api/projetos/<slug>/producao-hibrida': { resposta: EstadoProducaoHibrida }
  'POST /api/projetos/<slug>/producao-hibrida': {
    corpo: { action: AcaoHibrida } & Record<string, unknown>
    resposta: RespostaHibrida
  }

  'GET /api/config/agnes-cota': {
    resposta: { ok: true; config: ConfiguracaoCotaAgnes; resumo: ResumoCotaAgnes; registros: RegistroConsumoAgnes[] }
  }
  /** Limits over 10,000 s want `confirmarValorAlto`. */
  'PUT /api/config/agnes-cota': {
    corpo: { limiteDiarioSeg: number; videosPlanejados?: number; confirmarValorAlto?: boolean }
    resposta: { ok: true; config: ConfiguracaoCotaAgnes }
  }
  'DELETE /api/config/agnes-cota': { resposta: { ok: true; config: ConfiguracaoCotaAgnes } }

  'GET /api/config/agnes-upload': { resposta: { ok: true; config: TempUploadPublico } }
  /** `action: 'test'` tries the stored settings. Blank keys leave the stored ones. */
  'POST /api/config/agnes-upload': {
    corpo: { action: 'test' } | (Partial<TempUploadConfig> & { accessKeyId?: string; secretAccessKey?: string })
    resposta: { ok: true; mensagem?: string; config?: TempUploadPublico }
  }
  'DELETE /api/config/agnes-upload': { resposta: { ok: true } }

  /** The clips that a project has ordered from Agnes. */
  'GET /api/projetos/<slug>/agnes-jobs': {
    resposta: {
      ok: true
      jobs: JobAnimacaoAgnes[]
      resumo: { total: number; concluidos: number; falharam: number; emAndamento: number }
    }
  }
}
