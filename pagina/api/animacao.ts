import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** Which scenes of a project have their local clips. */
export const consultaAnimacoesLocais = (slug: string) =>
  queryOptions({
    queryKey: ['animacoes-locais', slug],
    queryFn: async ({ signal }) =>
      (await api('GET /api/projetos/<slug>/animacoes-locais', { slug, sinal: signal })).resumo,
    enabled: slug !== '',
  })

export const recarregarAnimacoes = (slug: string) =>
  consultas.invalidateQueries({ queryKey: ['animacoes-locais', slug] })
