import type { MotorDaCena } from './animacao'
import type { EsperaAgnes } from './animacao-agnes'
import type { PlanoEconomicoHibrido, PresetHibrido } from './hibrido'

export type StatusItemLoteHibrido =
  | 'pending'
  | 'reserved'
  | 'submitted'
  | 'processing'
  | 'downloading'
  | 'normalizing'
  | 'completed'
  | 'fallback_completed'
  /** Agnes may have been paid for it; it is looked up, and never ordered again. */
  | 'uncertain'
  | 'failed'
  /** Agnes makes no clip of it; the user decides that it moves here. */
  | 'fallback_pending'

export type StatusLoteHibrido =
  'created' | 'running' | 'running_with_uncertain_items' | 'waiting_confirmation' | 'paused' | 'completed' | 'failed'

/** Why Agnes took no order: she can't read the picture, refuses the key, or has no seconds left. */
export type MotivoBloqueioAgnes = 'preflight' | 'auth' | 'quota'

/** Of the day, in seconds. */
interface ConsumoDoItem {
  confirmado: number
  reservado: number
  incerto: number
}

/** One scene of a batch. */
export interface ItemLoteHibrido {
  itemId: string
  indice: number
  numeroCena: number
  imagemOrigem: string
  /** How long its clip lasts in the film. */
  duracaoPlanejadaSeg: number
  providerOriginal: MotorDaCena
  providerPlanejado: MotorDaCena
  status: StatusItemLoteHibrido
  idempotencyKey: string
  tentativas: number
  consumo: ConsumoDoItem
  /** By which Agnes knows a clip in doubt, or "sem-operation-id". */
  operationId?: string
  /** Until then Agnes takes no order; it is sent by itself afterwards. */
  espera?: EsperaAgnes
  erro?: string
  /** No other scene is ordered while one is blocked. */
  bloqueioAgnes?: boolean
  motivoBloqueioAgnes?: MotivoBloqueioAgnes
  fallback?: { motivo: string; confirmadoEm?: string }
  arquivoOriginalAgnes?: string
  arquivoNormalizado?: string
  arquivoFfmpeg?: string
  reconciliacao?: {
    verificacoes: number
    ultimaVerificacaoEm: string
    estadoRemoto: string
    proximaVerificacaoEm?: string
  }
  createdAt: string
  updatedAt: string
  numFrames?: number
  /** The clip's length at Agnes, which is what the day pays. */
  duracaoTecnicaSolicitadaSeg?: number
  duracaoAproveitavelSeg?: number
  sobraSeg?: number
  percentualAproveitamento?: number
  redistribuicaoAplicada?: boolean
  motivoSelecao?: string
  vizinhaItemId?: string
}

type FigurasDoPlano = Pick<
  PlanoEconomicoHibrido,
  | 'versaoPlanejador'
  | 'planejadoEm'
  | 'segundosGerados'
  | 'segundosAproveitaveis'
  | 'sobraTecnica'
  | 'percentualAproveitamento'
  | 'saldoUsadoNoCalculo'
  | 'cenasRejeitadas'
  | 'cenasRedistribuidas'
>

/** One hybrid animation of a project: agnes/producao-hibrida.json. */
export interface LoteHibrido {
  versao: 1
  batchId: string
  idempotencyKey: string
  slug: string
  /** Project and scenes that it was made for; earlier batches don't tell. */
  feitoDe?: string
  status: StatusLoteHibrido
  criadoEm: string
  atualizadoEm: string
  /** Active until the batch is completed or cancelled. */
  lock: { ativo: boolean; heartbeatEm: string }
  plano: {
    preset: PresetHibrido
    agnes: number
    ffmpeg: number
    total: number
    segundosAgnes: number
  } & Partial<FigurasDoPlano>
  itens: ItemLoteHibrido[]
  canarioCorrigido?: {
    estado: 'ready' | 'authorized' | 'used'
    itemId: string
    idempotencyKey: string
    autorizadoEm?: string
    usadoEm?: string
  }
  diagnosticoCanarios?: { estado?: string; mensagem?: string; tentativas?: unknown[] }
}

interface ProgressoDoMotor {
  planejadas: number
  concluidas: number
  processando: number
  pendentes: number
  falhas: number
}

export interface ProgressoLoteHibrido {
  batchId: string
  status: StatusLoteHibrido
  lockAtivo: boolean
  reconciliando: number
  bloqueadosAgnes: number
  motivoBloqueioAgnes?: MotivoBloqueioAgnes
  agnes: ProgressoDoMotor
  ffmpeg: ProgressoDoMotor
  total: { concluidas: number; planejadas: number; percentual: number }
  segundos: ConsumoDoItem
}

export const SEM_OPERACAO = 'sem-operation-id'

const PRONTO: StatusItemLoteHibrido[] = ['completed', 'fallback_completed']
const EM_CURSO: StatusItemLoteHibrido[] = ['submitted', 'processing', 'downloading', 'normalizing']
const A_FAZER: StatusItemLoteHibrido[] = ['pending', 'reserved']

type ComStatus = Pick<ItemLoteHibrido, 'status'>
export const itemPronto = ({ status }: ComStatus): boolean => PRONTO.includes(status)
export const itemEmCurso = ({ status }: ComStatus): boolean => EM_CURSO.includes(status)
export const itemAFazer = ({ status }: ComStatus): boolean => A_FAZER.includes(status)

/** Whether Agnes has certainly not been asked for this clip yet. */
export const itemNaoEnviado = (item: ItemLoteHibrido): boolean =>
  item.providerPlanejado === 'agnes' && itemAFazer(item) && !item.operationId

/** What a clip takes of the day. */
export const segundosDoDia = (item: ItemLoteHibrido): number =>
  item.duracaoTecnicaSolicitadaSeg ?? item.duracaoPlanejadaSeg
