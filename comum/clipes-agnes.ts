import { FPS } from './constantes'

// Each of Agnes' film models makes clips of its own lengths. Plan, batch, order and page all take them from here.

/** The only model that is asked for frames; its successors take whole seconds. */
export const MODELO_EM_QUADROS = 'agnes-video-v2.0'

export const pedeQuadros = (modelo: string): boolean => modelo === MODELO_EM_QUADROS

/** A clip as a model can make it. */
export interface ClipeAgnes {
  /** Its real length, which is what the day pays. */
  duracaoTecnicaSeg: number
  duracaoSolicitadaSeg: number
  /** Missing where the model takes seconds. */
  numFrames?: number
  frameRate?: number
}

const QUADROS_POR_SEGUNDO = 24

/** Of numbers of frames it takes only 8n + 1 up to 441. */
const EM_QUADROS: ClipeAgnes[] = [81, 121, 241, 441].map((numFrames) => {
  const duracaoTecnicaSeg = numFrames / QUADROS_POR_SEGUNDO
  const duracaoSolicitadaSeg = Math.floor(duracaoTecnicaSeg)
  return { numFrames, duracaoTecnicaSeg, duracaoSolicitadaSeg, frameRate: QUADROS_POR_SEGUNDO }
})

const EM_SEGUNDOS: ClipeAgnes[] = [4, 5, 6, 7, 8, 9, 10, 11, 12].map((segundos) => ({
  duracaoTecnicaSeg: segundos,
  duracaoSolicitadaSeg: segundos,
}))

/** Nobody misses the last frame of a scene: the one before it is shown once more. */
const UM_QUADRO_SEG = 1 / FPS

/** The shortest clip of a model that covers a scene; a longer scene gets the longest one. */
export function parametrosAgnesVideoPorDuracao(segundos: number, modelo: string = MODELO_EM_QUADROS): ClipeAgnes {
  if (!Number.isFinite(segundos) || segundos <= 0) {
    throw new Error('Pré-flight Agnes bloqueado: duração da timeline inválida; nenhuma requisição foi enviada.')
  }
  const [clipes, folga] = pedeQuadros(modelo) ? [EM_QUADROS, 0] : [EM_SEGUNDOS, UM_QUADRO_SEG]
  const cobre = clipes.find(({ duracaoTecnicaSeg }) => duracaoTecnicaSeg + folga >= segundos)
  return cobre ?? (clipes.at(-1) as ClipeAgnes)
}

/** Two usual lengths, by which the user is told what the rest of a day still buys. */
export const clipesDeReferencia = (modelo: string): [number, number] => (pedeQuadros(modelo) ? [3, 5] : [4, 5])
