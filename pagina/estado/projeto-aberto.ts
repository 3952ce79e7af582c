import { create, type StateCreator } from 'zustand'

/** Grows with every project that is opened or begun. What was started under an older number no longer touches the page. */
let numero = 0
const aoTrocar: (() => void)[] = []

export const numeroDoProjeto = (): number => numero

/** Another project is opened or begun: everything that belonged to the last one is gone from the page. */
export function trocarDeProjeto(): void {
  numero++
  for (const recomecar of aoTrocar) recomecar()
}

/** A store that belongs to the open project: it begins anew with each one. */
export function lojaDoProjeto<T extends object>(criar: StateCreator<T>) {
  const loja = create<T>()(criar)
  aoTrocar.push(() => loja.setState(loja.getInitialState(), true))
  return loja
}
