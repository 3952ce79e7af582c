const controleDe = ({ target }: Event) =>
  target instanceof Element ? (target.closest('button, a, label, summary') ?? target) : null

/**
 * Many people double-click everything. Where the first click has changed the screen, the second one meets what nobody
 * has read yet, such as a button that agrees to a price: there it does nothing. Nor does a key that is held down.
 */
export function ignorarSegundoClique(): void {
  let primeiro: Element | null = null
  let perdido = false
  const ouvir = <K extends keyof WindowEventMap>(tipo: K, conferir: (evento: WindowEventMap[K]) => boolean) =>
    addEventListener(
      tipo,
      (evento) => {
        if (!conferir(evento)) return
        evento.preventDefault()
        evento.stopPropagation()
      },
      true,
    )
  ouvir('mousedown', (evento) => {
    const controle = controleDe(evento)
    perdido = evento.detail > 1 && controle !== primeiro
    if (!perdido) primeiro = controle
    return perdido
  })
  ouvir('click', ({ detail }) => perdido && detail > 1)
  ouvir('keydown', ({ repeat, key, target }) => repeat && key === 'Enter' && target instanceof HTMLButtonElement)
}
