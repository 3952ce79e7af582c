/** Places of the long page that other parts of it lead to. */
export const LUGARES = {
  /** The head of the script's card: there the service that writes it is chosen. */
  roteiro: 'cabecalho-roteiro',
  /** Whether a narration of another length than planned stays. */
  decisaoDuracao: 'decisao-duracao',
  /** The pictures, with the choice of who makes them. */
  producao: 'producao',
  /** The export of scene by scene, for other editors. */
  exportacao: 'mais-opcoes',
  /** The film, once the scenes move. */
  edicao: 'edicao',
} as const

/** Leads to a place once it is drawn, and opens it where it can be closed. */
export const mostrarLugar = (lugar: keyof typeof LUGARES, block: ScrollLogicalPosition = 'start') =>
  requestAnimationFrame(() => {
    const elemento = document.getElementById(LUGARES[lugar])
    if (elemento instanceof HTMLDetailsElement) elemento.open = true
    elemento?.scrollIntoView({ behavior: 'smooth', block })
  })

/** Leads to the one main button of the screen, unless it shows already. */
export const mostrarProximoPasso = () =>
  requestAnimationFrame(() => {
    const botao = document.querySelector('main .botao-principal')
    const { top = 0, bottom = 0 } = botao?.getBoundingClientRect() ?? {}
    if (top >= 0 && bottom <= innerHeight) return
    // The editing room fills the screen: led to its button alone, it would cut off the film above.
    if (botao?.closest(`#${LUGARES.edicao}`)) mostrarLugar('edicao')
    else botao?.scrollIntoView({ behavior: 'smooth', block: 'center' })
  })
