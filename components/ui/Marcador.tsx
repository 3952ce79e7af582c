import type { ReactNode } from 'react'

interface Props {
  marcado: boolean
  aoMudar: (marcado: boolean) => void
  disabled?: boolean
  title?: string
  children: ReactNode
}

/** A box to tick, and what it stands for. */
export function Marcador({ marcado, aoMudar, disabled, title, children }: Props) {
  return (
    <label className={`flex min-w-0 items-start gap-3 ${disabled ? 'text-fraco' : ''}`} title={title}>
      <input
        type="checkbox"
        className="mt-0.5"
        checked={marcado}
        disabled={disabled}
        onChange={({ target }) => aoMudar(target.checked)}
      />
      <span className="min-w-0">{children}</span>
    </label>
  )
}
