import { useEffect, useRef } from 'react'

/** For what is told far from the button that was clicked: it comes into view whenever there is something new to tell. */
export function useAVista(novidade: unknown) {
  const lugar = useRef<HTMLDivElement>(null)
  useEffect(() => {
    if (novidade) lugar.current?.scrollIntoView({ block: 'nearest', behavior: 'smooth' })
  }, [novidade])
  return lugar
}
