import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'

/** What the next video of a project will have, and what it misses. */
export const consultaResumoEdicao = (slug: string) =>
  queryOptions({
    queryKey: ['edicao', slug, 'resumo'],
    queryFn: ({ signal }) => api('GET /api/edicao-profissional/resumo', { consulta: { slug }, sinal: signal }),
    enabled: slug !== '',
  })
