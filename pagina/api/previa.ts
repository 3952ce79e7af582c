import { queryOptions } from '@tanstack/react-query'
import { api } from './cliente'
import { consultas } from './consultas'

/** The effects that a reference has given to a project's preview. */
export const consultaSfxDaReferencia = (slug: string) =>
  queryOptions({
    queryKey: ['sfx-da-referencia', slug],
    queryFn: async ({ signal }) => {
      const { timeline } = await api('GET /api/quorvel/timeline-sfx-referencia', { consulta: { slug }, sinal: signal })
      return timeline?.eventos ?? []
    },
    enabled: slug !== '',
  })

/** The user chooses another effect for a moment; null takes the choice back. */
export async function corrigirEventoSfxReferencia(
  slug: string,
  eventoId: string,
  arquivoEscolhido: string | null,
): Promise<void> {
  const corpo = { slug, eventoId, arquivoEscolhido }
  const { timeline } = await api('POST /api/quorvel/timeline-sfx-referencia', { corpo })
  consultas.setQueryData(consultaSfxDaReferencia(slug).queryKey, timeline.eventos)
}
