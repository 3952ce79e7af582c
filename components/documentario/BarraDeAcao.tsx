import type { ReactNode } from 'react'

/** The bottom of a long card: the next step, in view however long it is, above a bar that the screen may have there. */
export function BarraDeAcao({ className = '', children }: { className?: string; children: ReactNode }) {
  return (
    <div
      className={`sticky bottom-[var(--rodape,0px)] z-[1] -mx-5 grid grid-cols-1 gap-3 border-linha border-t bg-painel px-5 py-4 last:-mb-5 last:rounded-b-lg ${className}`}
    >
      {children}
    </div>
  )
}
