import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'

/** Which services that write scripts have a key. */
export const consultaMotoresRoteiro = queryOptions({
  queryKey: ['motores-roteiro'],
  queryFn: async ({ signal }) => (await api('GET /api/config/motores-roteiro', { sinal: signal })).motores,
})
