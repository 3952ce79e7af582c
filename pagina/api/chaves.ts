import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'

/** Which keys are stored; never the keys themselves. */
export const consultaChaves = queryOptions({
  queryKey: ['chaves'],
  queryFn: async ({ signal }) => (await api('GET /api/config/chaves', { sinal: signal })).chaves,
})
