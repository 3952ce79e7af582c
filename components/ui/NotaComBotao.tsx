import type { ReactNode } from 'react'

interface Props {
  tom?: 'aviso' | 'erro'
  role?: 'alert'
  /** What the button says that does something about it. */
  rotulo: string
  onClick: () => void
  children: ReactNode
}

/** A note, and at its end what can be done about it. */
export function NotaComBotao({ tom, role, rotulo, onClick, children }: Props) {
  return (
    <div className="nota flex flex-wrap items-center gap-3" data-tom={tom} role={role}>
      <span className="min-w-0 flex-1">{children}</span>
      <button type="button" className="botao botao-pequeno" onClick={onClick}>
        {rotulo}
      </button>
    </div>
  )
}
