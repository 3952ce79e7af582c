import { queryOptions } from '@tanstack/react-query'
import type { SituacaoVideoFinal } from '@/comum/video-final'
import { api } from './cliente'
import { consultas } from './consultas'

/** Whether a project has its final video, what has changed since, and what its making reported. */
export const consultaVideoFinal = (slug: string) =>
  queryOptions({
    queryKey: ['video-final', slug],
    queryFn: ({ signal }) => api('GET /api/projetos/<slug>/video-final', { slug, sinal: signal }),
    enabled: slug !== '',
  })

export const guardarVideoFinal = (slug: string, situacao: SituacaoVideoFinal) =>
  consultas.setQueryData(consultaVideoFinal(slug).queryKey, situacao)
