import { queryOptions } from '@tanstack/react-query'
import { recarregarAnimacoes } from './animacao'
import { api } from './cliente'
import { consultas } from './consultas'

const ACOMPANHAR_MS = 3000

/** The hybrid animation of a project: its plans, its batch and the day's seconds, as long as somebody looks. */
export const consultaHibrido = (slug: string) => {
  const queryKey = ['hibrido', slug] as const
  return queryOptions({
    queryKey,
    queryFn: async ({ signal }) => {
      const prontas = () => consultas.getQueryData(consultaHibrido(slug).queryKey)?.progresso?.total.concluidas
      const antes = prontas()
      const estado = await api('GET /api/projetos/<slug>/producao-hibrida', { slug, sinal: signal })
      if (antes !== undefined && antes !== estado.progresso?.total.concluidas) recarregarAnimacoes(slug)
      return estado
    },
    enabled: slug !== '',
    refetchInterval: ACOMPANHAR_MS,
  })
}

/** The day's seconds at Agnes, and the limit that the user has set. */
export const consultaCotaAgnes = queryOptions({
  queryKey: ['agnes-cota'],
  queryFn: ({ signal }) => api('GET /api/config/agnes-cota', { sinal: signal }),
})

export const recarregarHibrido = (slug: string) => consultas.invalidateQueries(consultaHibrido(slug))

export const lerHibrido = (slug: string) => consultas.fetchQuery({ ...consultaHibrido(slug), staleTime: 0 })
