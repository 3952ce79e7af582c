import type { Cena } from './episodio'

/** How much of the day's seconds an animation may take: ever more of them, and of the scenes. */
export const PRESETS_HIBRIDOS = ['economizar', 'equilibrado', 'mais_animado', 'quase_todo', 'todo_agnes'] as const
export type PresetHibrido = (typeof PRESETS_HIBRIDOS)[number]

export const ehPresetHibrido = (valor: unknown): valor is PresetHibrido =>
  PRESETS_HIBRIDOS.includes(valor as PresetHibrido)

export const duracaoDaCena = ({ duracaoSegundos, inicioSeg, fimSeg }: Cena): number =>
  duracaoSegundos ?? Math.max(0, fimSeg - inicioSeg)

/** Which scenes a preset has filmed, and what that does to the day: agnes/plano-hibrido.json once it is applied. */
export interface PlanoHibrido {
  versao: 1
  preset: PresetHibrido
  /** Counted from 0, in order. */
  indicesAgnes: number[]
  agnes: number
  ffmpeg: number
  total: number
  /** Of all scenes together; earlier plans don't tell. */
  duracaoTotalSeg?: number
  segundosAgnes: number
  /** Empty in a comparison. */
  aplicadoEm: string
  /** Of the day's limit. */
  percentual: number
  saldo: number
  /** How many clips of three and of five seconds the rest still buys. */
  clipes3s: number
  clipes5s: number
  nivel: 'critico' | 'atencao' | 'seguro'
  /** Chosen scenes that the day has no seconds for. */
  excedentes: number
}

export type MotivoPlanoEconomico =
  | 'nao_selecionada_por_importancia_visual'
  | 'saldo_diario_insuficiente'
  | 'aproveitamento_suficiente'
  | 'redistribuicao_aplicada'
  | 'override_manual'
  | 'aproveitamento_insuficiente'

export interface ItemPlanoEconomico {
  indice: number
  numeroCena: number
  duracaoOriginalSeg: number
  motor: 'agnes' | 'ffmpeg'
  numFrames?: number
  frameRate?: number
  /** The clip's real length, which is what the day pays. */
  duracaoTecnicaSolicitadaSeg?: number
  /** What the film uses of it. */
  duracaoAproveitavelSeg?: number
  sobraSeg?: number
  percentualAproveitamento?: number
  motivo: MotivoPlanoEconomico
  /** The scene became as long as its clip, and the next one as much shorter. */
  redistribuicaoAplicada: boolean
  vizinhaIndice?: number
  duracaoFfmpegVizinhaNovaSeg?: number
}

/** Which scenes are worth a filmed clip, given the few lengths that there are: agnes/plano-economico.json. */
export interface PlanoEconomicoHibrido {
  versaoPlanejador: 'planejamento-duracao@1'
  planejadoEm: string
  saldoUsadoNoCalculo: number
  aproveitamentoMinimo: number
  total: number
  agnes: number
  ffmpeg: number
  cenasRejeitadas: number[]
  cenasRedistribuidas: number[]
  segundosGerados: number
  segundosAproveitaveis: number
  sobraTecnica: number
  percentualAproveitamento: number
  saldoAntes: number
  saldoEstimadoDepois: number
  avisoSobra?: string
  duracaoTotalAntesSeg: number
  duracaoTotalDepoisSeg: number
  itens: ItemPlanoEconomico[]
}
