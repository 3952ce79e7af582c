import { queryOptions, useQuery } from '@tanstack/react-query'
import { useShallow } from 'zustand/react/shallow'
import { foraDaDuracao } from '@/comum/duracao'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { type EstadoProjeto, estadoDaNarracao, useProjeto } from '@/pagina/estado/projeto'

/** What is decided about: a narration of the script as it is. An older one is to be made anew in any case. */
function narracaoDe(projeto: EstadoProjeto) {
  const { slugSalvo, roteiro, duracaoPlanejadaSeg, duracaoAudioSeg } = projeto
  const atual = estadoDaNarracao(projeto) === 'atual'
  return {
    slug: slugSalvo,
    roteiro: atual ? roteiro.trim() : '',
    planejadaSeg: duracaoPlanejadaSeg ?? 0,
    realSeg: (atual && duracaoAudioSeg) || 0,
  }
}

type Narracao = ReturnType<typeof narracaoDe>

const descrever = ({ roteiro, planejadaSeg }: Narracao) => ({
  scriptTexto: roteiro,
  plannedDurationMs: Math.round(planejadaSeg * 1000),
})

/** Whether the user has accepted a narration that strays from its planned length, for this very script and sound. */
const consultaAceita = (narracao: Narracao) =>
  queryOptions({
    queryKey: ['decisao-duracao', narracao.slug, narracao],
    queryFn: async ({ signal }) => {
      const corpo = { action: 'check' as const, ...descrever(narracao) }
      const { slug } = narracao
      return (await api('POST /api/projetos/<slug>/duration-decision', { slug, corpo, sinal: signal })).valido
    },
  })

/** Whether the narration strays from its planned length and the user has not yet said that it may. */
export function useDecisaoDuracaoPendente(): boolean {
  const narracao = useProjeto(useShallow(narracaoDe))
  const { slug, planejadaSeg, realSeg } = narracao
  const fora = slug !== '' && realSeg > 0 && foraDaDuracao(realSeg, planejadaSeg)
  const { data: aceita } = useQuery({ ...consultaAceita(narracao), enabled: fora })
  return fora && !aceita
}

/**
 * Keeps the narration as it is, although it is longer or shorter than planned. Tells whether its project is still open:
 * nothing may follow in another one.
 */
export async function aceitarDuracaoReal(): Promise<boolean> {
  const narracao = narracaoDe(useProjeto.getState())
  const { slug, realSeg } = narracao
  const corpo = { action: 'accept' as const, ...descrever(narracao), narrationDurationMs: Math.round(realSeg * 1000) }
  await api('POST /api/projetos/<slug>/duration-decision', { slug, corpo })
  consultas.setQueryData(consultaAceita(narracao).queryKey, true)
  return slug === useProjeto.getState().slugSalvo
}
