interface Props {
  label: string
  valor: string
  nota?: string
  aviso?: boolean
}

/** One line of a summary: what, and its value. */
export function LinhaResumo({ label, valor, nota, aviso }: Props) {
  return (
    <p className={aviso ? 'text-aviso' : 'text-suave'}>
      <b className="font-semibold">{label}:</b> {valor}
      {nota && ` (${nota})`}
    </p>
  )
}
