import type { ReactNode } from 'react'

interface Props<T extends string | number> {
  /** What is chosen here; screen readers say it. */
  rotulo: string
  opcoes: readonly { valor: T; rotulo: ReactNode; dica?: string; disabled?: boolean }[]
  valor: T | null
  aoEscolher: (valor: T) => void
  disabled?: boolean
}

/** The choices of a table of labels, in its order. */
export const opcoesDe = <T extends string>(rotulos: Record<T, string>) =>
  (Object.entries(rotulos) as [T, string][]).map(([valor, rotulo]) => ({ valor, rotulo }))

/** One of a few short choices. */
export function Segmentos<T extends string | number>({ rotulo, opcoes, valor, aoEscolher, disabled }: Props<T>) {
  return (
    <fieldset className="segmentos justify-self-start" aria-label={rotulo} disabled={disabled}>
      {opcoes.map((opcao) => (
        <button
          key={opcao.valor}
          type="button"
          className="opcao"
          title={opcao.dica}
          aria-pressed={opcao.valor === valor}
          disabled={opcao.disabled}
          onClick={() => aoEscolher(opcao.valor)}
        >
          {opcao.rotulo}
        </button>
      ))}
    </fieldset>
  )
}
