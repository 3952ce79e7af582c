import { useQuery } from '@tanstack/react-query'
import { useShallow } from 'zustand/react/shallow'
import { foraDaDuracao } from '@/comum/duracao'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaDecisaoDuracao } from '@/pagina/api/vozes'
import { type EstadoProjeto, useProjeto } from '@/pagina/estado/projeto'

/** The decision is about the narration as it was spoken, whatever the script has become since. */
const narracaoDe = ({ slugSalvo, roteiroNarrado, duracaoPlanejadaSeg, duracaoAudioSeg }: EstadoProjeto) => ({
  slug: slugSalvo,
  roteiro: roteiroNarrado ?? '',
  planejadaSeg: duracaoPlanejadaSeg ?? 0,
  realSeg: duracaoAudioSeg ?? 0,
})

/** Whether the narration strays from its planned length and the user has not yet said that it may. */
export function useDecisaoDuracaoPendente(): boolean {
  const { slug, roteiro, planejadaSeg, realSeg } = useProjeto(useShallow(narracaoDe))
  const fora = slug !== '' && realSeg > 0 && foraDaDuracao(realSeg, planejadaSeg)
  const { data: aceita } = useQuery({
    ...consultaDecisaoDuracao(slug, roteiro, planejadaSeg, realSeg),
    enabled: fora,
  })
  return fora && !aceita
}

/** Keeps the narration as it is, although it is longer or shorter than planned. */
export async function aceitarDuracaoReal(): Promise<void> {
  const { slug, roteiro, planejadaSeg, realSeg } = narracaoDe(useProjeto.getState())
  await api('POST /api/projetos/<slug>/duration-decision', {
    slug,
    corpo: {
      action: 'accept',
      scriptTexto: roteiro,
      plannedDurationMs: Math.round(planejadaSeg * 1000),
      narrationDurationMs: Math.round(realSeg * 1000),
    },
  })
  consultas.setQueryData(consultaDecisaoDuracao(slug, roteiro, planejadaSeg, realSeg).queryKey, true)
}
