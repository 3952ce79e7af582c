interface Props {
  rotulo: string
  ligada: boolean
  aoMudar: (ligada: boolean) => void
  disabled?: boolean
  title?: string
}

/** A switch that says how it stands; its label is beside it on the screen. */
export function Chave({ rotulo, ligada, aoMudar, ...botao }: Props) {
  return (
    <button
      type="button"
      className="chave w-26 shrink-0"
      role="switch"
      aria-checked={ligada}
      aria-label={rotulo}
      onClick={() => aoMudar(!ligada)}
      {...botao}
    >
      {ligada ? 'Ligado' : 'Desligado'}
    </button>
  )
}
