import { create, type StateCreator } from 'zustand'

/** Grows with every project that is opened or begun. What was started under an older number no longer touches the page. */
const useNumero = create(() => ({ numero: 0 }))
const aoTrocar: (() => void)[] = []

export const numeroDoProjeto = (): number => useNumero.getState().numero

/** For what is drawn anew with each project: give it as `key`. */
export const useNumeroDoProjeto = (): number => useNumero(({ numero }) => numero)

/** For what lies beside the stores and belongs to the open project: how it ends when another one is opened. */
export const aoTrocarDeProjeto = (encerrar: () => void) => void aoTrocar.push(encerrar)

/** Another project is opened or begun: everything that belonged to the last one is gone from the page. */
export function trocarDeProjeto(): void {
  useNumero.setState(({ numero }) => ({ numero: numero + 1 }))
  for (const recomecar of aoTrocar) recomecar()
}

/** A store that belongs to the open project: it begins anew with each one. */
export function lojaDoProjeto<T extends object>(criar: StateCreator<T>) {
  const loja = create<T>()(criar)
  aoTrocarDeProjeto(() => loja.setState(loja.getInitialState(), true))
  return loja
}
