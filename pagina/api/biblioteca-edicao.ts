import { queryOptions } from '@tanstack/react-query'
import { guardadas } from './bibliotecas'
import { api } from './cliente'
import { consultas } from './consultas'

/** The editing library as it was last indexed. */
export const consultaBibliotecaEdicao = queryOptions({
  queryKey: ['biblioteca', 'edicao'],
  queryFn: ({ signal }) => api('GET /api/biblioteca-edicao', { sinal: signal }),
  ...guardadas,
})

/** Indexes what lies in it by now. */
export async function atualizarBibliotecaEdicao(): Promise<void> {
  const { indice } = await api('POST /api/biblioteca-edicao', { corpo: {} })
  consultas.setQueryData(consultaBibliotecaEdicao.queryKey, { pasta: indice.pasta, indice })
}
