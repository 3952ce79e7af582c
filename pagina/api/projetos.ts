import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

const ACOMPANHAR_MS = 3000

/** The saved projects, newest first, with what runs for each. */
export const consultaProjetos = queryOptions({
  queryKey: ['projetos'],
  queryFn: async ({ signal }) => (await api('GET /api/projetos', { sinal: signal })).projetos,
  refetchInterval: ({ state }) =>
    state.data?.some(({ tarefas = [] }) => tarefas.some(({ falha }) => !falha)) ? ACOMPANHAR_MS : false,
})

export const recarregarProjetos = () => consultas.invalidateQueries(consultaProjetos)
