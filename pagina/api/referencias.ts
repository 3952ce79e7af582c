import { queryOptions } from '@tanstack/react-query'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { api } from './cliente'
import { consultas } from './consultas'

/** The films that the user takes as models. The folder is read when a panel asks for it, and again when the user says so. */
export const consultaReferencias = queryOptions({
  queryKey: ['biblioteca', 'referencias'],
  queryFn: ({ signal }) => api('GET /api/referencia-videos', { sinal: signal }),
  staleTime: Number.POSITIVE_INFINITY,
  gcTime: Number.POSITIVE_INFINITY,
})

const guardar = ({ pasta, itens }: RespostaDe<'GET /api/referencia-videos'>) =>
  consultas.setQueryData(consultaReferencias.queryKey, { pasta, itens })

/** Copies a film into the folder, from the disk or out of a file field. */
export async function adicionarReferencia(video: string | File): Promise<void> {
  if (typeof video === 'string') {
    guardar(await api('POST /api/referencia-videos', { corpo: { caminho: video } }))
    return
  }
  const corpo = new FormData()
  corpo.append('arquivo', video)
  guardar(await api('POST /api/referencia-videos/upload', { corpo }))
}

export const removerReferencia = async (caminho: string): Promise<unknown> =>
  guardar(await api('DELETE /api/referencia-videos', { corpo: { caminho } }))
