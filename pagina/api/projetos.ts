import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** The saved projects, newest first. */
export const consultaProjetos = queryOptions({
  queryKey: ['projetos'],
  queryFn: async ({ signal }) => (await api('GET /api/projetos', { sinal: signal })).projetos,
})

export const recarregarProjetos = () => consultas.invalidateQueries(consultaProjetos)
