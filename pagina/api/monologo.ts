import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** Every episode, the last one worked on first. */
export const consultaHistoricoBRV = queryOptions({
  queryKey: ['monologos'],
  queryFn: async ({ signal }) => (await api('GET /api/bravelo/historico', { sinal: signal })).historico,
})

export const carregarHistoricoBRV = () => consultas.invalidateQueries(consultaHistoricoBRV)

/** Which engine makes each picture of an episode, and which engines have a key. */
export const consultaMotorImagensBRV = (slug: string) =>
  queryOptions({
    queryKey: ['monologo', slug, 'motor-imagens'],
    queryFn: ({ signal }) => api('GET /api/bravelo/imagens-motor', { consulta: { slug }, sinal: signal }),
  })

/** By which engine its scenes are to move, and what Agnes has left for today. */
export const consultaMotorAnimacaoBRV = (slug: string) =>
  queryOptions({
    queryKey: ['monologo', slug, 'motor-animacao'],
    queryFn: ({ signal }) => api('GET /api/bravelo/animacao-motor', { consulta: { slug }, sinal: signal }),
  })

/** By which edit it is finished. */
export const consultaEdicaoBRV = (slug: string) =>
  queryOptions({
    queryKey: ['monologo', slug, 'edicao'],
    queryFn: ({ signal }) => api('GET /api/bravelo/edicao-profissional/<slug>', { slug, sinal: signal }),
  })
