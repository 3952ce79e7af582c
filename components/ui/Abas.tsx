import type { ReactNode } from 'react'

interface Props<T extends string> {
  abas: readonly { valor: T; rotulo: ReactNode }[]
  valor: T
  aoEscolher: (valor: T) => void
  /** For a narrow place. */
  justas?: boolean
}

/** Tabs; the arrow keys move between them. */
export function Abas<T extends string>({ abas, valor, aoEscolher, justas }: Props<T>) {
  const mover = (evento: React.KeyboardEvent) => {
    const passo = { ArrowRight: 1, ArrowLeft: -1 }[evento.key]
    if (!passo) return
    const atual = abas.findIndex((aba) => aba.valor === valor)
    const proxima = (atual + passo + abas.length) % abas.length
    aoEscolher(abas[proxima]?.valor ?? valor)
    const botao = evento.currentTarget.children[proxima]
    if (botao instanceof HTMLElement) botao.focus()
  }
  return (
    <div className={`abas ${justas ? 'whitespace-nowrap text-sm *:px-2.5' : ''}`} role="tablist" onKeyDown={mover}>
      {abas.map((aba) => (
        <button
          key={aba.valor}
          type="button"
          role="tab"
          aria-selected={aba.valor === valor}
          tabIndex={aba.valor === valor ? 0 : -1}
          onClick={() => aoEscolher(aba.valor)}
        >
          {aba.rotulo}
        </button>
      ))}
    </div>
  )
}
