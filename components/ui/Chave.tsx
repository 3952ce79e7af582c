import { type ReactNode, useId } from 'react'

interface Props {
  rotulo: ReactNode
  descricao?: ReactNode
  ligada: boolean
  aoMudar: (ligada: boolean) => void
  disabled?: boolean
}

/** A setting that is on or off, with its label before it. */
export function Chave({ rotulo, descricao, ligada, aoMudar, disabled }: Props) {
  const id = useId()
  return (
    <div className="flex items-center justify-between gap-4">
      <span id={id} className="min-w-0">
        {rotulo}
        {descricao && <span className="block text-fraco text-sm">{descricao}</span>}
      </span>
      <button
        type="button"
        role="switch"
        className="chave shrink-0"
        aria-labelledby={id}
        aria-checked={ligada}
        disabled={disabled}
        onClick={() => aoMudar(!ligada)}
      >
        {ligada ? 'Ligado' : 'Desligado'}
      </button>
    </div>
  )
}
