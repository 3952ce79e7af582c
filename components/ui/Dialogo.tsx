import { type ReactNode, useEffect, useRef } from 'react'

interface Props {
  titulo: string
  /** A short line above the title. */
  assunto?: string
  /** Also called for the Escape key; without it the dialog closes by its own buttons alone. */
  aoFechar?: () => void
  /** The widest that it may be: a CSS length. */
  largura?: string
  children: ReactNode
}

/** A window over the screen. It is open while it is drawn. */
export function Dialogo({ titulo, assunto, aoFechar, largura = '32rem', children }: Props) {
  const dialogo = useRef<HTMLDialogElement>(null)
  useEffect(() => {
    const elemento = dialogo.current
    elemento?.showModal()
    return () => elemento?.close()
  }, [])
  return (
    <dialog
      ref={dialogo}
      className="dialogo w-full"
      style={{ maxWidth: `min(${largura}, 100vw - 48px)` }}
      aria-label={titulo}
      onCancel={(evento) => {
        evento.preventDefault()
        aoFechar?.()
      }}
    >
      <div className="grid grid-cols-1 gap-4 p-6">
        <header className="flex items-start gap-4">
          <div className="min-w-0 flex-1">
            {assunto && <p className="text-fraco text-sm">{assunto}</p>}
            <h2 className="font-semibold text-xl">{titulo}</h2>
          </div>
          {aoFechar && (
            <button type="button" className="botao botao-quieto botao-icone" aria-label="Fechar" onClick={aoFechar}>
              ✕
            </button>
          )}
        </header>
        {children}
      </div>
    </dialog>
  )
}
