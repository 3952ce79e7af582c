import { type ReactNode, useLayoutEffect } from 'react'

interface Props {
  children: ReactNode
  onVoltar: () => void
  /** The buttons of the bar at the bottom; the last one is the next step. */
  acoes: ReactNode
  /** Wide steps show many pictures. */
  largo?: boolean
}

export interface Navegacao {
  onContinuar: () => void
  onVoltar: () => void
}

interface BotaoContinuarProps {
  /** What is missing before the next step. */
  falta?: string
  /** Something else is what most users do first. */
  discreto?: boolean
  children: string
  onClick: () => void
}

/** Leads to the next step, or says what is missing before it. */
export function BotaoContinuar({ falta, discreto, children, onClick }: BotaoContinuarProps) {
  return (
    <button
      type="button"
      className={`botao ${falta || discreto ? 'min-h-11' : 'botao-principal'}`}
      disabled={falta !== undefined}
      title={falta}
      onClick={onClick}
    >
      {children}
    </button>
  )
}

/** The frame of a step: its content, and below it the way back and the way on, always in view. */
export function PainelEtapa({ children, onVoltar, acoes, largo }: Props) {
  // A step begins at its top, however far down the last one was left.
  useLayoutEffect(() => {
    scrollTo(0, 0) // gives a promise, which an effect must not
  }, [])
  const largura = largo ? 'max-w-[1320px]' : 'max-w-6xl'
  return (
    <>
      <main
        className={`mx-auto grid w-full flex-1 [--rodape:72px] grid-cols-1 content-start gap-6 px-6 py-6 ${largura}`}
      >
        {children}
      </main>
      <footer className="sticky bottom-0 z-[1] border-linha border-t bg-fundo">
        <div className={`mx-auto flex min-h-18 items-center justify-end gap-3 px-6 ${largura}`}>
          <button type="button" className="botao botao-quieto mr-auto -ml-3.5" onClick={onVoltar}>
            ← Voltar
          </button>
          {acoes}
        </div>
      </footer>
    </>
  )
}
