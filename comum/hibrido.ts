import type { Cena } from './episodio'
import { impressao } from './hash'

/** How much of the day's seconds an animation may take: ever more of them, and of the scenes. */
const PRESETS_HIBRIDOS = ['economizar', 'equilibrado', 'mais_animado', 'quase_todo', 'todo_agnes'] as const
export type PresetHibrido = (typeof PRESETS_HIBRIDOS)[number]

export const ehPresetHibrido = (valor: unknown): valor is PresetHibrido =>
  PRESETS_HIBRIDOS.includes(valor as PresetHibrido)

export const duracaoDaCena = ({ duracaoSegundos, inicioSeg, fimSeg }: Cena): number =>
  duracaoSegundos ?? Math.max(0, fimSeg - inicioSeg)

/** What plans and batches know of the scenes that they were made for. Earlier ones don't tell. */
interface DasCenas {
  /** Project and scenes: a copy of the project, or new scenes as many and as long, have none of their own yet. */
  feitoDe?: string
}

/** Which scenes a preset has filmed, and what that does to the day: agnes/plano-hibrido.json once it is applied. */
export interface PlanoHibrido extends DasCenas {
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
  /** One for each shot; earlier plans don't tell. */
  clipes?: number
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
  /** Worth its clip although it is shorter: the next scene, which moves here, can give up what it lacks. */
  redistribuicaoAplicada: boolean
  vizinhaIndice?: number
  /** Missing where every scene keeps its own length. */
  duracaoFfmpegVizinhaNovaSeg?: number
}

/** Which scenes are worth a filmed clip, given the few lengths that there are: agnes/plano-economico.json. */
export interface PlanoEconomicoHibrido extends DasCenas {
  /** Whose clip lengths it reckons with; earlier plans took those of the first one. */
  modelo?: string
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

/** How many clips an engine makes by a plan. */
export const contarClipes = ({ itens }: Pick<PlanoEconomicoHibrido, 'itens'>, motor: 'agnes' | 'ffmpeg'): number =>
  itens.reduce((soma, item) => soma + (item.motor === motor ? (item.clipes ?? 1) : 0), 0)

interface Planos {
  /** The preset that was applied. */
  plano: PlanoHibrido | null
  planoEconomico: PlanoEconomicoHibrido | null
}

/** What the user agrees to with a batch: which scenes are filmed, and for how many seconds. */
export function impressaoDosPlanos({ plano, planoEconomico }: Planos): string {
  if (!planoEconomico) return impressao(plano?.indicesAgnes, plano?.feitoDe)
  const filmadas = planoEconomico.itens.filter(({ motor }) => motor === 'agnes')
  const acordo = filmadas.map((item) => [item.indice, item.clipes, item.duracaoTecnicaSolicitadaSeg])
  return impressao(acordo, planoEconomico.total, planoEconomico.feitoDe)
}
