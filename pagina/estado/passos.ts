import { useQuery } from '@tanstack/react-query'
import { useShallow } from 'zustand/react/shallow'
import type { EstadoPipeline } from '@/comum/contratos/storyboard'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { passosFeitos } from '@/comum/passos'
import { type Passo, proximoPasso } from '@/comum/situacao'
import type { SituacaoVideoFinal } from '@/comum/video-final'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { consultas } from '@/pagina/api/consultas'
import { consultaManifesto, type ImagemGuardada } from '@/pagina/api/imagens'
import { consultaPipeline } from '@/pagina/api/pipeline'
import { consultaVideoFinal } from '@/pagina/api/video-final'
import { type EstadoProjeto, useProjeto } from './projeto'
import { useTarefas } from './tarefas'

/** What the server has told of the open project so far. */
interface Conhecido {
  pipeline?: EstadoPipeline | null
  manifesto?: { imagens: Record<string, ImagemGuardada> }
  animacoes?: { completo: boolean }
  video?: SituacaoVideoFinal
}

/** Which steps of the open project are done: what stands on the page, with what the server tells of its files. */
export function passosDoProjeto(
  { roteiro, episodio, duracaoAudioSeg }: Pick<EstadoProjeto, 'roteiro' | 'episodio' | 'duracaoAudioSeg'>,
  { pipeline, manifesto, animacoes, video }: Conhecido,
): Record<Passo, boolean> {
  const { feitoDe, cenasDe = null } = pipeline ?? {}
  const filme = video?.filme
  return passosFeitos({
    roteiro,
    narracao: duracaoAudioSeg === null ? null : { feitoDe, cenasDe, totalDurationSec: duracaoAudioSeg },
    episodio,
    imagens: tomadasDoEpisodio(episodio ?? { cenas: [] }).map(
      ({ chave }) => manifesto?.imagens[chave]?.estado ?? 'falta',
    ),
    animado: animacoes?.completo ?? false,
    filme: !filme ? 'falta' : filme.mudancas.length ? 'antiga' : 'atual',
  })
}

/**
 * The steps of the open project, and the next one, which every screen proposes: null when the film shows what there is,
 * undefined until that is known.
 */
export function usePassos(): { feitos: Record<Passo, boolean>; proximo: Passo | null | undefined } {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const temEpisodio = useProjeto((projeto) => projeto.episodio !== null)
  const enabled = slug !== '' && temEpisodio
  const { data: pipeline, isLoading: semPipeline } = useQuery(consultaPipeline(slug))
  const { data: manifesto, isLoading: semImagens } = useQuery({ ...consultaManifesto(slug), enabled })
  const { data: animacoes, isLoading: semClipes } = useQuery({ ...consultaAnimacoesLocais(slug), enabled })
  const { data: video, isLoading: semFilme } = useQuery(consultaVideoFinal(slug))
  const feitos = useProjeto(
    useShallow((projeto) => passosDoProjeto(projeto, { pipeline, manifesto, animacoes, video })),
  )
  const proximo = semPipeline || semImagens || semClipes || semFilme ? undefined : proximoPasso(feitos)
  return { feitos, proximo }
}

export const useProximoPasso = () => usePassos().proximo

function relerPassos(slug: string): void {
  for (const { queryKey } of [consultaPipeline(slug), consultaVideoFinal(slug)]) {
    consultas.invalidateQueries({ queryKey })
  }
}

// What the server tells of narration and film follows from the whole project: it is asked again after each change.
useProjeto.subscribe(({ slugSalvo, roteiroSalvo, episodio }, antes) => {
  if (!slugSalvo || slugSalvo !== antes.slugSalvo) return
  if (roteiroSalvo !== antes.roteiroSalvo || episodio !== antes.episodio) relerPassos(slugSalvo)
})

useTarefas.subscribe(({ emAndamento }, antes) => {
  const terminou = antes.emAndamento.find(({ tipo }) => !emAndamento.some((tarefa) => tarefa.tipo === tipo))
  const { slugSalvo } = useProjeto.getState()
  // The making of a film reads itself what came of it.
  if (slugSalvo && terminou && terminou.tipo !== 'video-final') relerPassos(slugSalvo)
})
