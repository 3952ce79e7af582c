import type { CenaBRV } from '@/comum/bravelo'
import { contemRadical } from '@/comum/texto'

type Papel = NonNullable<CenaBRV['humorRole']>

const MARCADORES_REVELACAO = [
  'revelacao',
  'virada',
  'chocante',
  'nunca imaginei',
  'foi ai que',
  'de repente',
  'tudo mudou',
  'o pior momento',
  'quase perdi tudo',
  'foi quando',
  'percebi que',
]
const MAXIMO_CORTES = 4

/** Which scenes begin with a hard cut: the first, and the first ones that reveal something. */
export function inferirImpactCutsPorEpisodio(textos: string[]): boolean[] {
  let cortes = 0
  return textos.map((texto, i) => {
    const corta = cortes < MAXIMO_CORTES && (i === 0 || contemRadical(texto, MARCADORES_REVELACAO))
    if (corta) cortes++
    return corta
  })
}

/** A joke's setup and the punchline right after it belong together; the punchline begins with a hard cut. */
export function inferirContrastPairs(papeis: Papel[]): { contrastPair: boolean[]; impactCutDoContraste: boolean[] } {
  const fecha = papeis.map((papel, i) => papel === 'punchline' && papeis[i - 1] === 'setup')
  return { contrastPair: fecha.map((fim, i) => fim || fecha[i + 1] === true), impactCutDoContraste: fecha }
}

/** By the index that clips know them by. */
const CAMERA_MOVES = [
  'slow_zoom_in',
  'slow_zoom_out',
  'pan_right',
  'pan_left',
  'slow_push_tilt_up',
  'diagonal_drift',
] as const
type CameraMove = (typeof CAMERA_MOVES)[number]

const SUCESSO = ['conquist', 'orgulh', 'vitoria', 'finalmente', 'consegui', 'sucesso', 'sonho realizado', 'realizad']
const TENSAO = ['frustrad', 'tensao', 'nervos', 'medo', 'arriscad', 'perig', 'critico', 'decisivo', 'desafio']
const CAMINHO = [
  'chegando',
  'indo',
  'caminho',
  'jornada',
  'virada',
  'mudanca',
  'de um lado pro outro',
  'de um lado para o outro',
  'deslocando',
]
const LUGAR = ['ambiente', 'lugar', 'espaco', 'cenario', 'ao redor', 'em volta', 'estabelece']

/** How the camera moves over a scene's picture, by what is said. */
export function inferirCameraMove(texto: string, indice: number, total: number): CameraMove {
  if (indice === 0 || indice === total - 1) return 'slow_zoom_in'
  if (contemRadical(texto, SUCESSO)) return 'slow_push_tilt_up'
  if (contemRadical(texto, TENSAO)) return 'slow_zoom_in'
  if (contemRadical(texto, CAMINHO)) return indice % 2 ? 'pan_left' : 'pan_right'
  if (contemRadical(texto, LUGAR)) return 'slow_zoom_out'
  return 'diagonal_drift'
}

export function cameraMoveParaIndice(nome: string): number | undefined {
  const indice = CAMERA_MOVES.indexOf(nome as CameraMove)
  return indice < 0 ? undefined : indice
}
