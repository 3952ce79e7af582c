import { useState } from 'react'
import { TempoDecorrido } from '@/components/ui/TempoDecorrido'

/** Work that tells nothing before its end: what runs, and for how long. */
export function EmCurso({ children }: { children: string }) {
  const [inicio] = useState(Date.now)
  return (
    <div className="cartao flex items-center gap-3 text-lg">
      <span className="giro text-acento" />
      <span className="flex-1" role="status">
        {children}
      </span>
      <TempoDecorrido inicio={inicio} />
    </div>
  )
}
