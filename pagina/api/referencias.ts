import { queryOptions } from '@tanstack/react-query'
import type { RespostaDe } from '@/comum/contratos/rotas'
import { guardadas } from './bibliotecas'
import { api, comArquivo } from './cliente'
import { consultas } from './consultas'

/** The films that the user takes as models. */
export const consultaReferencias = queryOptions({
  queryKey: ['biblioteca', 'referencias'],
  queryFn: ({ signal }) => api('GET /api/referencia-videos', { sinal: signal }),
  ...guardadas,
})

const guardar = ({ pasta, itens }: RespostaDe<'GET /api/referencia-videos'>) =>
  consultas.setQueryData(consultaReferencias.queryKey, { pasta, itens })

/** Copies a film into the folder, from the disk or out of a file field. */
export const adicionarReferencia = async (video: string | File): Promise<unknown> =>
  guardar(
    await (typeof video === 'string'
      ? api('POST /api/referencia-videos', { corpo: { caminho: video } })
      : api('POST /api/referencia-videos/upload', { corpo: comArquivo(video) })),
  )

export const removerReferencia = async (caminho: string): Promise<unknown> =>
  guardar(await api('DELETE /api/referencia-videos', { corpo: { caminho } }))
