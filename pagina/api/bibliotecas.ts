import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** The folders are read when a panel asks for them, and again when the user says so. */
const guardadas = { staleTime: Number.POSITIVE_INFINITY, gcTime: Number.POSITIVE_INFINITY }

export const consultaBibliotecaSfx = queryOptions({
  queryKey: ['biblioteca', 'sfx'],
  queryFn: ({ signal }) => api('GET /api/sfx/biblioteca', { sinal: signal }),
  ...guardadas,
})

export const consultaBibliotecaMusica = queryOptions({
  queryKey: ['biblioteca', 'musica'],
  queryFn: ({ signal }) => api('GET /api/musica/biblioteca', { sinal: signal }),
  ...guardadas,
})

/** Takes another folder for a library, and reads what lies in it. */
export async function mudarPastaDaBiblioteca(biblioteca: 'sfx' | 'musica', pasta: string): Promise<void> {
  const { ok: _, ...lida } = await api(`POST /api/${biblioteca}/biblioteca`, { corpo: { pasta } })
  consultas.setQueryData(['biblioteca', biblioteca], lida)
}
