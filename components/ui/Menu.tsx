import { type ReactNode, useRef } from 'react'

/** What is needed now and then, behind a "⋯". It closes after a choice, with Escape and when the focus leaves it. */
export function Menu({ rotulo, children }: { rotulo: string; children: ReactNode }) {
  const menu = useRef<HTMLDetailsElement>(null)
  const fechar = () => {
    if (menu.current) menu.current.open = false
  }
  /** With the focus back at the button, where a dialog that a choice opens will leave it too. */
  const voltar = () => {
    menu.current?.querySelector('summary')?.focus()
    fechar()
  }
  return (
    <details
      ref={menu}
      className="relative"
      onBlur={({ currentTarget, relatedTarget }) => currentTarget.contains(relatedTarget) || fechar()}
      onKeyDown={({ key }) => key === 'Escape' && voltar()}
    >
      <summary className="botao botao-quieto botao-icone" aria-label={rotulo} title={rotulo}>
        ⋯
      </summary>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: a key on a button clicks too */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: see above */}
      <div className="recado absolute top-full right-0 z-20 mt-1 grid w-64 grid-cols-1 gap-0.5 p-2" onClick={voltar}>
        {children}
      </div>
    </details>
  )
}

/** One entry of a menu. */
export function ItemDeMenu(props: { children: ReactNode; onClick: () => void; disabled?: boolean }) {
  return (
    <button
      type="button"
      className="rounded-md px-3 py-2 text-left hover:bg-realce disabled:text-fraco disabled:hover:bg-transparent"
      {...props}
    />
  )
}
