import type { ReactNode } from 'react'

interface Props {
  titulo: string
  descricao?: string
  abertoPorPadrao?: boolean
  children: ReactNode
}

/** What most users never need, one click away. */
export function AdvancedSettingsDrawer({ titulo, descricao, abertoPorPadrao = false, children }: Props) {
  return (
    <details className="secao cartao py-1" open={abertoPorPadrao}>
      <summary>
        ⚙️ {titulo} {descricao && <span className="font-normal text-fraco text-sm">{descricao}</span>}
      </summary>
      <div className="mt-1 border-linha border-t py-4">{children}</div>
    </details>
  )
}
