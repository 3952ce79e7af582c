import { semAcentos } from './texto'

/** Who animates a project's scenes: this machine, the Agnes service, or each a part of them. */
const MODOS_ANIMACAO = ['ffmpeg', 'agnes', 'hybrid'] as const
export type ModoAnimacao = (typeof MODOS_ANIMACAO)[number]

/** What each way of animating a documentary is good for. */
export const ROTULOS_POLITICA_ANIMACAO = {
  ffmpeg: 'Movimento local rápido, sem fila externa. Ideal para velocidade e estabilidade.',
  agnes: 'Animação por IA mais avançada e cinematográfica, com fila e tempo maior.',
  hybrid: 'Usa Agnes nas cenas mais importantes e FFmpeg nas demais para equilibrar qualidade e tempo.',
} satisfies Record<ModoAnimacao, string>

const APELIDOS_DO_HIBRIDO = ['hibrido', 'agnes-ffmpeg']

/** The mode that a value names, or null when it names none. */
export function lerModoAnimacao(valor: unknown): ModoAnimacao | null {
  if (MODOS_ANIMACAO.includes(valor as ModoAnimacao)) return valor as ModoAnimacao
  if (typeof valor !== 'string') return null
  const simples = semAcentos(valor).toLowerCase().trim()
  return APELIDOS_DO_HIBRIDO.includes(simples) ? 'hybrid' : null
}

/** Stored modes are read tolerantly: what names none means local animation. */
export const normalizarModoAnimacao = (valor: unknown): ModoAnimacao => lerModoAnimacao(valor) ?? 'ffmpeg'

/**
 * The scenes (counted from 0) that a hybrid animation gives to Agnes unless the user plans otherwise:
 * the first, the last, and every `intervalo`-th between, beside the prioritised ones.
 */
export function escolherCenasParaHibrido(
  totalCenas: number,
  { intervalo = 4, indicesPrioritarios = [] }: { intervalo?: number; indicesPrioritarios?: number[] } = {},
): Set<number> {
  const escolhidas = new Set(indicesPrioritarios)
  if (totalCenas <= 0) return escolhidas
  for (let indice = 0; indice < totalCenas; indice += Math.max(1, intervalo)) escolhidas.add(indice)
  return escolhidas.add(totalCenas - 1)
}

export type MotorDaCena = 'agnes' | 'ffmpeg'

/** How a project's clips are made, and which engine made each of them. */
export interface EstadoProducao {
  modoAnimacao: ModoAnimacao
  contaAgnesTipo: string
  historico: Record<string, unknown>
  /** By the id of the scene, for instance "cena03_a". */
  motorPorCena: Record<string, MotorDaCena>
}

/** What stands of an episode's local clips, judged by the files themselves. */
export interface ResumoAnimacoesLocais {
  /** Clips that the episode needs: one for each shot, on the long-story channel one for each scene. */
  total: number
  concluidas: number
  pendentes: number
  /** False also for an episode that needs none. */
  completo: boolean
  /** Why the scenes of a long story could not get their sounds, by which their clips would be timed. */
  semSons?: string
  cenas: ResumoCenaAnimada[]
}

interface ResumoCenaAnimada {
  numeroCena: number
  total: number
  concluidas: number
  pendentes: number
  /** Why the last attempt at a scene that is still incomplete failed. */
  erro: string | null
  /** How long the sound of a long-story scene is. */
  somSeg?: number
}
