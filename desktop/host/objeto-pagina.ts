import type { CANAIS, ObjetoLumora, StatusAtualizacao } from '@/comum/objeto-lumora'

/** What the page's side of the window tells the shell. A message without a number expects no answer. */
export interface Recado {
  id?: number
  canal: string
  args: unknown[]
}

/** Not one of the page's own functions: an address that belongs into the system's browser. */
export const ABRIR_FORA = 'janela:abrir-fora'

/**
 * Runs in the page before any of its scripts, and therefore uses nothing from outside itself. `ponte` is the name under
 * which the browser has laid the way to the shell; it is taken away at once, so that the page meets only `lumora`.
 */
export function instalarObjeto(ponte: string, ambiente: string, abrirFora: string, canais: typeof CANAIS): void {
  const mundo = globalThis as unknown as Record<string, ((texto: string) => void) | undefined>
  const entregar = mundo[ponte]
  delete mundo[ponte]
  if (!entregar || window !== window.top) return

  const enviar = (recado: Recado) => entregar(JSON.stringify(recado))
  const esperando = new Map<number, { resolver(valor: unknown): void; recusar(erro: Error): void }>()
  const ouvintes = new Set<(status: StatusAtualizacao) => void>()
  let ultimo = 0

  // The shell calls this with each answer, and without a number for a status.
  Object.defineProperty(globalThis, ponte, {
    value: (id: number | null, valor: unknown, erro?: string) => {
      if (id === null) {
        for (const ouvir of ouvintes) ouvir(valor as StatusAtualizacao)
        return
      }
      const pedido = esperando.get(id)
      esperando.delete(id)
      if (erro === undefined) pedido?.resolver(valor)
      else pedido?.recusar(new Error(erro))
    },
  })

  const pedir =
    (canal: string) =>
    (...args: unknown[]) =>
      new Promise((resolver, recusar) => {
        esperando.set(++ultimo, { resolver, recusar })
        enviar({ id: ultimo, canal, args })
      })

  const lumora: Record<string, unknown> = { ambiente }
  for (const [grupo, funcoes] of Object.entries(canais)) {
    lumora[grupo] = Object.fromEntries(Object.entries(funcoes).map(([nome, canal]) => [nome, pedir(canal)]))
  }
  Object.assign(lumora.atualizacoes as object, {
    definirGeracaoAtiva: (ativo) => enviar({ canal: canais.atualizacoes.definirGeracaoAtiva, args: [Boolean(ativo)] }),
    aoMudarStatus: (ouvir) => {
      const ouvinte = (status: StatusAtualizacao) => ouvir(status)
      ouvintes.add(ouvinte)
      return () => void ouvintes.delete(ouvinte)
    },
  } satisfies Partial<ObjetoLumora['atualizacoes']>)
  for (const grupo of Object.values(lumora)) Object.freeze(grupo)
  Object.defineProperty(globalThis, 'lumora', { value: Object.freeze(lumora), enumerable: true })

  // There is one window: what would open another goes to the system's browser instead.
  const levarParaFora = (endereco: string) => enviar({ canal: abrirFora, args: [endereco] })
  window.open = (endereco) => {
    if (endereco && URL.canParse(endereco, location.href)) levarParaFora(new URL(endereco, location.href).href)
    return null
  }
  const aoClicar = (clique: MouseEvent) => {
    const link = clique.composedPath().find((no) => no instanceof HTMLAnchorElement && no.href)
    if (!(link instanceof HTMLAnchorElement)) return
    if (link.hasAttribute('download') || ['blob:', 'data:'].includes(link.protocol)) return
    const outraJanela =
      (link.target && link.target !== '_self') ||
      clique.button === 1 ||
      clique.ctrlKey ||
      clique.metaKey ||
      clique.shiftKey
    if (clique.button === 2 || (link.origin === location.origin && !outraJanela)) return
    clique.preventDefault()
    levarParaFora(link.href)
  }
  addEventListener('click', aoClicar, true)
  addEventListener('auxclick', aoClicar, true)
}
