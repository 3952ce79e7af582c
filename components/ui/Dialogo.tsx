import { type ReactNode, useLayoutEffect, useRef } from 'react'

interface Props {
  titulo: string
  /** A short line above the title. */
  assunto?: string
  /** A line below the title; a rule parts it from all that such a dialog holds. */
  descricao?: string
  /** Also called for the Escape key; without it the dialog closes by its own buttons alone. */
  aoFechar?: () => void
  /** A press beside the dialog closes it too. */
  fundoFecha?: boolean
  /** What the button says that closes; null where one of the dialog's own buttons does the same. */
  fechar?: string | null
  /** The widest that it may be: a CSS length. */
  largura?: string
  /** It is as high as it may be, so that it stays in its place while its content changes. */
  alto?: boolean
  /** The buttons that answer the dialog: below its content, and in view however long that is. */
  acoes?: ReactNode
  children: ReactNode
}

/** A window over the screen. It is open while it is drawn; its title stays in view. */
export function Dialogo(props: Props) {
  const {
    titulo,
    assunto,
    descricao,
    aoFechar,
    fundoFecha,
    fechar = '✕',
    largura = '32rem',
    alto,
    acoes,
    children,
  } = props
  const dialogo = useRef<HTMLDialogElement>(null)
  // Closed while it still stands in the page, so that the focus returns to where it came from.
  useLayoutEffect(() => {
    const elemento = dialogo.current
    elemento?.showModal()
    return () => elemento?.close()
  }, [])
  return (
    <dialog
      ref={dialogo}
      className={`dialogo w-full flex-col open:flex ${alto ? 'h-full' : ''}`}
      style={{ maxWidth: `min(${largura}, 100vw - 48px)` }}
      aria-label={titulo}
      onMouseDown={({ target, currentTarget }) => fundoFecha && target === currentTarget && aoFechar?.()}
      onCancel={(evento) => {
        if (evento.target !== evento.currentTarget) return // it was meant for a dialog or a file field inside
        evento.preventDefault()
        aoFechar?.()
      }}
      onClose={({ target, currentTarget }) => {
        // A browser gives way to an Escape that is repeated, and would leave the question open where nobody sees it.
        if (target === currentTarget && currentTarget.isConnected && !currentTarget.open) currentTarget.showModal()
      }}
    >
      <header className={`flex items-start gap-4 px-6 pt-6 pb-4 ${descricao ? 'border-linha border-b' : ''}`}>
        <div className="min-w-0 flex-1">
          {assunto && <p className="text-fraco text-sm">{assunto}</p>}
          <h2 className="font-semibold text-xl">{titulo}</h2>
          {descricao && <p className="text-sm text-suave">{descricao}</p>}
        </div>
        {aoFechar && fechar && (
          <button
            type="button"
            className="botao botao-quieto min-w-[38px] px-2.5"
            aria-label="Fechar"
            onClick={aoFechar}
          >
            {fechar}
          </button>
        )}
      </header>
      <div
        className={`grid flex-1 grid-cols-1 content-start gap-4 overflow-y-auto px-6 ${acoes ? '' : 'pb-6'} ${descricao ? 'pt-4' : 'pt-1'}`}
      >
        {children}
      </div>
      {acoes && <footer className="flex flex-wrap justify-end gap-2 px-6 pt-4 pb-6">{acoes}</footer>}
    </dialog>
  )
}
