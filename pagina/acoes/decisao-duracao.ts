import { useQuery } from '@tanstack/react-query'
import { foraDaDuracao } from '@/comum/duracao'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaDecisaoDuracao } from '@/pagina/api/vozes'
import { type EstadoProjeto, useProjeto } from '@/pagina/estado/projeto'

const consultaDe = ({ slugSalvo, roteiro, duracaoPlanejadaSeg, duracaoAudioSeg }: EstadoProjeto) =>
  consultaDecisaoDuracao(slugSalvo, roteiro, duracaoPlanejadaSeg ?? 0, duracaoAudioSeg ?? 0)

/** Whether the narration strays from its planned length and the user has not yet said that it may. */
export function useDecisaoDuracaoPendente(): boolean {
  const projeto = useProjeto()
  const fora = foraDaDuracao(projeto.duracaoAudioSeg, projeto.duracaoPlanejadaSeg)
  const { data: aceita } = useQuery({ ...consultaDe(projeto), enabled: fora && projeto.slugSalvo !== '' })
  return fora && !aceita
}

/** Keeps the narration as it is, although it is longer or shorter than planned. */
export async function aceitarDuracaoReal(): Promise<void> {
  const projeto = useProjeto.getState()
  const { slugSalvo: slug, roteiro, duracaoPlanejadaSeg, duracaoAudioSeg } = projeto
  await api('POST /api/projetos/<slug>/duration-decision', {
    slug,
    corpo: {
      action: 'accept',
      scriptTexto: roteiro,
      plannedDurationMs: Math.round((duracaoPlanejadaSeg ?? 0) * 1000),
      narrationDurationMs: Math.round((duracaoAudioSeg ?? 0) * 1000),
    },
  })
  consultas.setQueryData(consultaDe(projeto).queryKey, true)
}
