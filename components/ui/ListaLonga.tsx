import { type ReactNode, startTransition, useEffect, useRef, useState } from 'react'

/** Told for each place whether it is near the view. */
const ouvintes = new WeakMap<Element, (mudanca: IntersectionObserverEntry) => void>()

/** Content is drawn this far ahead of the view, in the page as in boxes that scroll by themselves. */
const MARGEM = '800px 0px'

let observador: IntersectionObserver | undefined

function observar(lugar: Element, aoMudar: (mudanca: IntersectionObserverEntry) => void): () => void {
  observador ??= new IntersectionObserver(
    (mudancas) => {
      // In pieces, so that the scrolling never waits for the drawing.
      startTransition(() => {
        for (const mudanca of mudancas) ouvintes.get(mudanca.target)?.(mudanca)
      })
    },
    { rootMargin: MARGEM, scrollMargin: MARGEM } as IntersectionObserverInit,
  )
  ouvintes.set(lugar, aoMudar)
  observador.observe(lugar)
  return () => observador?.unobserve(lugar)
}

/** A stretch of the list. Its content exists only while it is near the view; its place always does. */
function Trecho({ altura, children }: { altura: number; children: () => ReactNode }) {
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

interface Props<T> {
  rotulo: string
  itens: T[]
  /** So many items come and go together. */
  porTrecho: number
  /** How high such a stretch will be, roughly, in pixels. */
  altura: number
  /** Lays out the items of a stretch. */
  className: string
  /** Of the list itself. */
  caixa?: string
  /** Draws an item, the nth of its stretch. */
  children: (item: T, n: number) => ReactNode
}

/** A list that may hold thousands: only what is near the view is drawn. */
export function ListaLonga<T>({ rotulo, itens, porTrecho, altura, className, caixa = '', children }: Props<T>) {
  const trechos = Array.from({ length: Math.ceil(itens.length / porTrecho) }, (_, i) =>
    itens.slice(i * porTrecho, (i + 1) * porTrecho),
  )
  return (
    <ul className={`grid grid-cols-1 gap-4 ${caixa}`} aria-label={rotulo}>
      {trechos.map((trecho, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a stretch is its place in the list
        <Trecho key={i} altura={altura}>
          {() => <div className={`grid gap-4 ${className}`}>{trecho.map(children)}</div>}
        </Trecho>
      ))}
    </ul>
  )
}
