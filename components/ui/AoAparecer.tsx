import { type ReactNode, useEffect, useRef, useState } from 'react'

/** Told for each place whether it is near the view. */
const ouvintes = new WeakMap<Element, (mudanca: IntersectionObserverEntry) => void>()

/** Content is drawn this far ahead of the view, in the page as in boxes that scroll by themselves. */
const MARGEM = '800px 0px'

let observador: IntersectionObserver | undefined

function observar(lugar: Element, aoMudar: (mudanca: IntersectionObserverEntry) => void): () => void {
  observador ??= new IntersectionObserver(
    (mudancas) => {
      for (const mudanca of mudancas) ouvintes.get(mudanca.target)?.(mudanca)
    },
    { rootMargin: MARGEM, scrollMargin: MARGEM } as IntersectionObserverInit,
  )
  ouvintes.set(lugar, aoMudar)
  observador.observe(lugar)
  return () => observador?.unobserve(lugar)
}

interface Props {
  /** How high the content will be, roughly, in pixels. */
  altura: number
  children: () => ReactNode
}

/** One item of a long list. Its content exists only while it is near the view; its place always does. */
export function AoAparecer({ altura, children }: Props) {
  const lugar = useRef<HTMLLIElement>(null)
  // The height that an absent content leaves; null while it is there.
  const [vazio, setVazio] = useState<number | null>(altura)
  useEffect(() => {
    const elemento = lugar.current
    if (!elemento) return
    return observar(elemento, ({ isIntersecting: perto, boundingClientRect }) => {
      // What is being typed into stays.
      if (perto || !elemento.contains(document.activeElement)) setVazio(perto ? null : boundingClientRect.height)
    })
  }, [])
  return (
    <li ref={lugar} style={vazio === null ? undefined : { height: vazio }}>
      {vazio === null && children()}
    </li>
  )
}
