import { queryOptions } from '@tanstack/react-query'
import type { ModoAnimacao, ResumoAnimacoesLocais } from '@/comum/animacao'
import { api } from './cliente'
import { consultas } from './consultas'

/** Which scenes of a project have their local clips. A new picture asks for a new clip: they are read again together. */
export const consultaAnimacoesLocais = (slug: string) =>
  queryOptions({
    queryKey: ['imagens', slug, 'clipes'],
    queryFn: async ({ signal }) =>
      (await api('GET /api/projetos/<slug>/animacoes-locais', { slug, sinal: signal })).resumo,
    enabled: slug !== '',
  })

export const recarregarAnimacoes = (slug: string) => consultas.invalidateQueries(consultaAnimacoesLocais(slug))

export const guardarAnimacoes = (slug: string, resumo: ResumoAnimacoesLocais) =>
  consultas.setQueryData(consultaAnimacoesLocais(slug).queryKey, resumo)

/** How far Agnes is with the clips of a project, read again and again while that is shown. */
export const consultaClipesAgnes = (slug: string) =>
  queryOptions({
    queryKey: ['clipes-agnes', slug],
    queryFn: async ({ signal }) => (await api('GET /api/projetos/<slug>/agnes-jobs', { slug, sinal: signal })).resumo,
    refetchInterval: 3000,
    enabled: slug !== '',
  })

/** Who animates the scenes of a project. */
export const consultaModoAnimacao = (slug: string) =>
  queryOptions({
    queryKey: ['modo-animacao', slug],
    queryFn: async ({ signal }): Promise<ModoAnimacao> =>
      (await api('GET /api/projetos/<slug>/agnes-producao', { slug, sinal: signal })).estado.modoAnimacao,
    enabled: slug !== '',
  })
