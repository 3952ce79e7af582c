import type { ReactNode } from 'react'
import { BarraDeAcao } from '@/components/documentario/BarraDeAcao'

interface Props {
  fazer: () => void
  /** What it says while the work runs; without it the work is another one's. */
  fazendo?: string | false
  disabled?: boolean
  /** Something else has to be done before. */
  secundario?: boolean
  /** What there is to know before the click. */
  aviso?: ReactNode
  children: ReactNode
}

/** The button that leads to the next step; it stays in view. */
export function BotaoDoPasso({ fazer, fazendo, disabled, secundario, aviso, children }: Props) {
  return (
    <BarraDeAcao>
      {aviso}
      <button
        type="button"
        className={`botao ${secundario ? 'min-h-11' : 'botao-principal'}`}
        disabled={disabled || !!fazendo}
        aria-busy={!!fazendo}
        onClick={fazer}
      >
        {fazendo ? (
          <>
            <span className="giro" /> {fazendo}
          </>
        ) : (
          children
        )}
      </button>
    </BarraDeAcao>
  )
}
