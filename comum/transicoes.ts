import { FPS } from './constantes'

/** How one shot of the final video passes into the next. */
export const TRANSICAO_MODOS = ['desligadas', 'discretas', 'cinematograficas'] as const
export type TransicaoModo = (typeof TRANSICAO_MODOS)[number]

export const ROTULOS_TRANSICOES: Record<TransicaoModo, string> = {
  desligadas: 'Desligadas',
  discretas: 'Discretas',
  cinematograficas: 'Cinematográficas',
}

export const TRANSICAO_DESCRICOES: Record<TransicaoModo, string> = {
  desligadas: 'Cortes secos entre cenas — comportamento atual, sem nenhuma mudança.',
  discretas: 'Dissolução curta e suave (0,20–0,40s), discreta, estilo documental.',
  cinematograficas:
    'Seleção pequena e profissional (dissolve, fade suave, passagem por movimento), sem repetir a mesma em sequência.',
}

export interface TransicoesConfig {
  modo: TransicaoModo
}

/** Length of a crossfade and the kinds that take turns, as FFmpeg names them. */
const ESTILOS = {
  discretas: { segundos: 0.28, rodizio: ['fade'] },
  cinematograficas: { segundos: 0.4, rodizio: ['fade', 'smoothleft', 'fade', 'hblur', 'fade', 'smoothright'] },
}
const MINIMO_SEG = 0.08

/** The lengths of the crossfades between shots that are long enough. */
export const QUADROS_DE_TRANSICAO = Object.values(ESTILOS).map(({ segundos }) => Math.round(segundos * FPS))

export interface TransicaoCalculada {
  tipo: string
  /** How long the next shot takes to cover the one before; 0 for a clean cut. */
  frames: number
}

export interface ShotDaTransicao {
  durationFrames: number
  /** False for a shot that stays black. */
  temClipeReal: boolean
}

/** What happens between each two shots in a row. A crossfade takes at most a third of either, and none leads into black. */
export function calcularTransicoesDaTimeline(
  shots: ShotDaTransicao[],
  modo: TransicaoModo,
  fps = FPS,
): TransicaoCalculada[] {
  const { segundos, rodizio } = ESTILOS[modo === 'discretas' ? modo : 'cinematograficas']
  const maximo = Math.round(segundos * fps)
  const minimo = Math.max(1, Math.round(MINIMO_SEG * fps))
  let vez = 0
  let ultimo = ''
  const proximo = () => rodizio[vez++ % rodizio.length] as string

  return shots.slice(1).map((shot, i) => {
    const anterior = shots[i] as ShotDaTransicao
    const frames = Math.min(maximo, Math.floor(Math.min(anterior.durationFrames, shot.durationFrames) / 3))
    if (modo === 'desligadas' || frames < minimo || !anterior.temClipeReal || !shot.temClipeReal) {
      return { tipo: 'fade', frames: 0 }
    }
    const tipo = proximo()
    ultimo = tipo === ultimo ? proximo() : tipo
    return { tipo: ultimo, frames }
  })
}
