import { queryOptions } from '@tanstack/react-query'
import {
  type ConfigNarracaoProjeto,
  ESCOPO_VOZ_PADRAO_GERAL,
  type VozNarracaoResolvida,
  type VozParaSelecao,
} from '@/comum/config-narracao'
import { api, enderecoDe } from './cliente'
import { consultas } from './consultas'

/** Voices are always judged against the user's general default, never against one channel. */
const consulta = { canal: ESCOPO_VOZ_PADRAO_GERAL }

export const consultaCatalogoDeVozes = queryOptions({
  queryKey: ['catalogo-de-vozes'],
  queryFn: async ({ signal }) => (await api('GET /api/narracao/vozes', { consulta, sinal: signal })).vozes,
})

/** The narration settings of a project, and the voice that follows from them. */
export const consultaVozDoProjeto = (slug: string) =>
  queryOptions({
    queryKey: ['voz-do-projeto', slug],
    queryFn: ({ signal }) => api('GET /api/narracao/projeto/<slug>', { slug, consulta, sinal: signal }),
  })

export async function salvarVozDoProjeto(slug: string, corpo: Partial<ConfigNarracaoProjeto>) {
  const resposta = await api('POST /api/narracao/projeto/<slug>', { slug, consulta, corpo })
  consultas.setQueryData(consultaVozDoProjeto(slug).queryKey, resposta)
  return resposta
}

/** Gives this voice to all projects that have none of their own. */
export async function tornarVozPadrao(
  voz: Pick<VozNarracaoResolvida, 'voiceId' | 'provider'> & Partial<VozNarracaoResolvida>,
): Promise<void> {
  const { voiceId, provider, model, rate, pitch, style, emotionalIntensity } = voz
  const corpo = { voiceId, provider, model, rate, pitch, style, emotionalIntensity }
  await api('POST /api/narracao/padrao-geral', { corpo })
  await consultas.invalidateQueries({ queryKey: ['voz-do-projeto'] })
  await consultas.invalidateQueries(consultaCatalogoDeVozes)
}

/** The address of a premium voice's sample; the server pays for each once. */
export const ouvirVozPremium = async (vozId: string): Promise<string> =>
  URL.createObjectURL(await api('POST /api/voz/preview', { corpo: { vozId } }))

/** Makes a short sample and gives its address. */
export async function gerarPreviaDeVoz({ provider, voiceId, locale }: VozParaSelecao): Promise<string> {
  if (provider === 'azureSpeech') {
    const { arquivo } = await api('POST /api/narracao/previa', { corpo: { voiceId, locale } })
    return enderecoDe('GET /api/narracao/previa/audio', { consulta: { arquivo } })
  }
  return ouvirVozPremium(voiceId)
}
