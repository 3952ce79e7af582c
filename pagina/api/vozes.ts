import { queryOptions } from '@tanstack/react-query'
import type { ConfigAzureSpeech } from '@/comum/config-narracao'
import { ultimoComponente } from '@/comum/texto'
import type { VozAzure } from '@/comum/vozes'
import { api, enderecoDe } from './cliente'
import { consultas } from './consultas'
import { ouvirVozPremium } from './voz-projeto'

/** The voices that Azure last listed, and when. */
export const consultaVozesAzure = queryOptions({
  queryKey: ['vozes-azure'],
  queryFn: async ({ signal }): Promise<{ vozes: VozAzure[]; atualizadoEm: string | null }> =>
    api('GET /api/azure-speech/vozes', { sinal: signal }),
  staleTime: Number.POSITIVE_INFINITY,
})

/** The listed voices, as far as the page knows them by now. */
export const vozesAzureConhecidas = (): VozAzure[] => consultas.getQueryData(consultaVozesAzure.queryKey)?.vozes ?? []

export const consultaConfigAzure = queryOptions({
  queryKey: ['config-azure'],
  queryFn: async ({ signal }) => (await api('GET /api/azure-speech/config', { sinal: signal })).config,
})

/** Changes who narrates new projects, or how Azure is reached. */
export async function salvarConfigAzure(corpo: Partial<ConfigAzureSpeech>): Promise<void> {
  const { config } = await api('POST /api/azure-speech/config', { corpo })
  consultas.setQueryData(consultaConfigAzure.queryKey, config)
}

/** How much this computer has had Azure speak in this month. */
export const consultaUsoAzure = queryOptions({
  queryKey: ['uso-azure'],
  queryFn: async ({ signal }) => (await api('GET /api/azure-speech/uso', { sinal: signal })).estimativa,
})

export const consultaNarracaoStatus = queryOptions({
  queryKey: ['narracao-status'],
  queryFn: async ({ signal }) => (await api('GET /api/config/narracao-status', { sinal: signal })).status,
})

/** Where the page hears a sample, of which the server names the file. */
export const enderecoDaAmostra = (caminho: string): string =>
  enderecoDe('GET /api/azure-speech/amostra/audio', { consulta: { arquivo: ultimoComponente(caminho) } })

/** Asks Azure itself for its voices. */
export async function atualizarVozesAzure() {
  const lista = await api('POST /api/azure-speech/vozes')
  consultas.setQueryData(consultaVozesAzure.queryKey, { ...lista, atualizadoEm: new Date().toISOString() })
  return lista
}

/** The premium voices that suit a kind of narration, the best first. */
export const consultaVozesRecomendadas = (preset: string) =>
  queryOptions({
    queryKey: ['vozes-recomendadas', preset],
    queryFn: ({ signal }) => api('GET /api/voz/listar', { consulta: { preset }, sinal: signal }),
    staleTime: Number.POSITIVE_INFINITY,
  })

/** How such a voice sounds. It is asked for by a click, and then stays. */
export const consultaPreviaPremium = (vozId: string) =>
  queryOptions({
    queryKey: ['previa-premium', vozId],
    queryFn: () => ouvirVozPremium(vozId),
    enabled: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
  })
