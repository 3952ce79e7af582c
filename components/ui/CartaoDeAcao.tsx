import type { ReactNode } from 'react'

interface Props {
  titulo: string
  children: ReactNode
  onClick: () => void
  disabled?: boolean
}

/** A way to begin, with a line that says where it leads. */
export function CartaoDeAcao({ titulo, children, ...botao }: Props) {
  return (
    <button
      type="button"
      className="cartao flex flex-col text-left transition-colors hover:bg-elevado disabled:opacity-60"
      {...botao}
    >
      <b className="block font-semibold text-lg">{titulo}</b>
      <span className="mt-1 line-clamp-3 text-pretty text-suave">{children}</span>
    </button>
  )
}
