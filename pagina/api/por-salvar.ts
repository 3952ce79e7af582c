import { create } from 'zustand'

export type PorSalvar<T> = Record<string, { valor: T } | undefined>

/**
 * Choices that the server has not stored yet: they lie over what was read, by what they are about. Once one is stored,
 * or has failed, what the server holds shows again.
 */
export function criarPorSalvar<T>() {
  const usePorSalvar = create<PorSalvar<T>>(() => ({}))
  async function mostrarEnquanto(sobre: string, valor: T, salvar: () => Promise<unknown>): Promise<void> {
    const escolha = { valor }
    usePorSalvar.setState({ [sobre]: escolha })
    await salvar()
    if (usePorSalvar.getState()[sobre] === escolha) usePorSalvar.setState({ [sobre]: undefined })
  }
  return [usePorSalvar, mostrarEnquanto] as const
}
