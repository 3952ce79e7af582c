import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** The voices that Azure last listed. */
export const consultaVozesAzure = queryOptions({
  queryKey: ['vozes-azure'],
  queryFn: async ({ signal }) => (await api('GET /api/azure-speech/vozes', { sinal: signal })).vozes,
  staleTime: Number.POSITIVE_INFINITY,
})

export const consultaConfigAzure = queryOptions({
  queryKey: ['config-azure'],
  queryFn: async ({ signal }) => (await api('GET /api/azure-speech/config', { sinal: signal })).config,
})

export const consultaNarracaoStatus = queryOptions({
  queryKey: ['narracao-status'],
  queryFn: async ({ signal }) => (await api('GET /api/config/narracao-status', { sinal: signal })).status,
})

/** Whether the user has accepted a narration that strays from its planned length, for this very script and sound. */
export const consultaDecisaoDuracao = (slug: string, roteiro: string, planejadaSeg: number, realSeg: number) =>
  queryOptions({
    queryKey: ['decisao-duracao', slug, roteiro, planejadaSeg, realSeg],
    queryFn: async ({ signal }) => {
      const corpo = {
        action: 'check' as const,
        scriptTexto: roteiro,
        plannedDurationMs: Math.round(planejadaSeg * 1000),
      }
      return (await api('POST /api/projetos/<slug>/duration-decision', { slug, corpo, sinal: signal })).valido
    },
  })

/** Asks Azure itself for its voices. */
export async function atualizarVozesAzure(): Promise<void> {
  const { vozes } = await api('POST /api/azure-speech/vozes')
  consultas.setQueryData(consultaVozesAzure.queryKey, vozes)
}
