import { queryOptions } from '@tanstack/react-query'
import { api, ErroApi } from './cliente'

/** The project's narration and what scenes of it would be made of, as the server's records have them; null without one. */
export const consultaPipeline = (slug: string) =>
  queryOptions({
    queryKey: ['pipeline', slug],
    queryFn: ({ signal }) =>
      api('GET /api/projetos/<slug>/qv-state', { slug, sinal: signal }).catch((erro) => {
        if (erro instanceof ErroApi && erro.status === 404) return null
        throw erro
      }),
    enabled: slug !== '',
  })
