import { create } from 'zustand'

interface Fila {
  visao: 'itens' | 'estatisticas'
  /** The entry whose details are open. */
  aberto: string | null
  /** An entry is on its way to the server. */
  adicionando: boolean
  // What the next entry is asked for.
  tema: string
  minutos: number
  canal: string
  genero: 'random' | 'male' | 'female'
  tom: 'equilibrado' | 'mais_humor' | 'mais_dramatico' | 'neutro'
  modo: 'economico' | 'premium'
}

/** The queue's tab, as it was left; the entries themselves are the server's. */
export const useFila = create<Fila>()(() => ({
  visao: 'itens',
  aberto: null,
  adicionando: false,
  tema: '',
  minutos: 5,
  canal: '',
  genero: 'random',
  tom: 'equilibrado',
  modo: 'economico',
}))

export const mudarFila = (mudanca: Partial<Fila>) => useFila.setState(mudanca)

/** Anything but a number from 1 on means one minute. */
export const escolherMinutos = (digitado: string) => mudarFila({ minutos: Math.max(1, Number(digitado) || 1) })

export const alternarDetalheFila = (id: string) =>
  useFila.setState(({ aberto }) => ({ aberto: aberto === id ? null : id }))
