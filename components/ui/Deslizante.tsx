import { useState } from 'react'

interface Props {
  /** With its colon or without: "Opacidade:". */
  rotulo: string
  /** How a value reads: "30%". */
  texto: (valor: number) => string
  valor: number
  min: number
  /** It reaches further where the value already does. */
  max: number
  step?: number
  /** Told while it moves, for a picture that follows. */
  aoMover?: (valor: number) => void
  /** Told once it is released, whatever moved it. */
  aoMudar: (valor: number) => void
}

/** A slider. Its value follows the hand, and counts when the hand lets go. */
export function Deslizante({ rotulo, texto, valor, min, max, step = 1, aoMover, aoMudar }: Props) {
  const [movido, setMovido] = useState<number | null>(null)
  const mostrado = movido ?? valor
  const soltar = () => {
    if (movido === null) return
    setMovido(null)
    aoMudar(movido)
  }
  return (
    <label className="grid grid-cols-1 text-sm text-suave">
      <span className="flex justify-between gap-3">
        <span className="shrink-0">{rotulo}</span>{' '}
        <b className="text-right font-semibold text-texto">{texto(mostrado)}</b>
      </span>
      <input
        type="range"
        min={Math.min(min, valor)}
        max={Math.max(max, valor)}
        step={step}
        value={mostrado}
        onChange={({ target }) => {
          setMovido(Number(target.value))
          aoMover?.(Number(target.value))
        }}
        onPointerUp={soltar}
        onPointerCancel={soltar}
        onKeyUp={soltar}
        onBlur={soltar}
      />
    </label>
  )
}
