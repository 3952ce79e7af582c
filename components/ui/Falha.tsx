import type { ReactNode } from 'react'

/** Says what went wrong, beside what it concerns; nothing while all is well. */
export function Falha({ className = '', children }: { className?: string; children: ReactNode }) {
  if (!children) return null
  return (
    <p className={`text-erro ${className}`} role="alert">
      {children}
    </p>
  )
}
