import { queryOptions, useQuery } from '@tanstack/react-query'
import type { TimelineSfxReferencia } from '@/comum/referencias'
import { api } from './cliente'
import { consultas } from './consultas'
import { criarPorSalvar } from './por-salvar'
import { salvarConfigSerializada } from './salvar-config'
import { consultaVideoFinal } from './video-final'

/** The effects that a reference has given to a project's preview. */
export const consultaSfxDaReferencia = (slug: string) =>
  queryOptions({
    queryKey: ['sfx-da-referencia', slug],
    queryFn: async ({ signal }): Promise<TimelineSfxReferencia | null> =>
      (await api('GET /api/quorvel/timeline-sfx-referencia', { consulta: { slug }, sinal: signal })).timeline,
    enabled: slug !== '',
  })

const [useEscolhas, mostrarEnquanto] = criarPorSalvar<string | null>()

const nomeDe = (slug: string, eventoId: string) => `${slug} ${eventoId}`

/** The user chooses another effect for a moment; null takes the choice back. */
export const corrigirEventoSfxReferencia = (
  slug: string,
  eventoId: string,
  arquivoEscolhido: string | null,
): Promise<void> =>
  mostrarEnquanto(nomeDe(slug, eventoId), arquivoEscolhido, () =>
    salvarConfigSerializada(
      'POST /api/quorvel/timeline-sfx-referencia',
      { slug, eventoId, arquivoEscolhido },
      ({ timeline }) => {
        consultas.setQueryData(consultaSfxDaReferencia(slug).queryKey, timeline)
        consultas.invalidateQueries(consultaVideoFinal(slug)) // its preview has the effect from before
      },
    ),
  )

/** The effects at the moments at which this reference goes black, the latest choices among them. */
export function useSfxDaReferencia(slug: string, referencia: string) {
  const { data: timeline } = useQuery(consultaSfxDaReferencia(slug))
  const escolhas = useEscolhas()
  if (!timeline || timeline.referenciaCaminho !== referencia) return []
  return timeline.eventos.map((evento) => {
    const escolha = escolhas[nomeDe(slug, evento.id)]
    return escolha ? { ...evento, arquivoEscolhido: escolha.valor } : evento
  })
}
