import { useQuery } from '@tanstack/react-query'
import { useShallow } from 'zustand/react/shallow'
import { tomadasDoEpisodio } from '@/comum/imagens/chave'
import { type Passo, proximoPasso } from '@/comum/situacao'
import type { FilmeDoProjeto } from '@/comum/video-final'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { consultas } from '@/pagina/api/consultas'
import { consultaManifesto, falta, type ImagemGuardada } from '@/pagina/api/imagens'
import { consultaVideoFinal } from '@/pagina/api/video-final'
import { cenasDesatualizadas, esperaAprovacao } from './derivados'
import { usePreferencias } from './preferencias'
import { type EstadoProjeto, estadoDaNarracao, useProjeto } from './projeto'
import { useTarefas } from './tarefas'

/** What the server has told of the project's files so far. */
interface Arquivos {
  manifesto?: { imagens: Record<string, ImagemGuardada> }
  animacoes?: { completo: boolean }
  filme?: Pick<FilmeDoProjeto, 'mudancas'> | null
}

/** Which steps of the open project are done, each judged by itself. */
export function passosFeitos(
  projeto: EstadoProjeto,
  { manifesto, animacoes, filme }: Arquivos,
  tipoConteudo?: string,
): Record<Passo, boolean> {
  const { roteiro, episodio } = projeto
  const tomadas = tomadasDoEpisodio(episodio ?? { cenas: [] })
  return {
    roteiro: roteiro.trim() !== '',
    narracao: tipoConteudo === 'financas' || estadoDaNarracao(projeto) === 'atual', // finance has charts and captions
    cenas: tomadas.length > 0 && !cenasDesatualizadas(projeto),
    revisao: !esperaAprovacao(episodio),
    imagens: tomadas.length > 0 && !!manifesto && !tomadas.some(({ chave }) => falta(manifesto.imagens, chave)),
    clipes: animacoes?.completo ?? false,
    filme: filme?.mudancas.length === 0,
  }
}

/**
 * The steps of the open project, and the next one, which every screen proposes: null when the film shows what there is,
 * undefined until that is known.
 */
export function usePassos(): { feitos: Record<Passo, boolean>; proximo: Passo | null | undefined } {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const temEpisodio = useProjeto((projeto) => projeto.episodio !== null)
  const enabled = slug !== '' && temEpisodio
  const { data: manifesto, isLoading: semImagens } = useQuery({ ...consultaManifesto(slug), enabled })
  const { data: animacoes, isLoading: semClipes } = useQuery({ ...consultaAnimacoesLocais(slug), enabled })
  const { data: video, isLoading: semFilme } = useQuery(consultaVideoFinal(slug))
  const arquivos = { manifesto, animacoes, filme: video?.filme }
  const tipoConteudo = usePreferencias((preferencias) => preferencias.tipoConteudo)
  const feitos = useProjeto(useShallow((projeto) => passosFeitos(projeto, arquivos, tipoConteudo)))
  return { feitos, proximo: semImagens || semClipes || semFilme ? undefined : proximoPasso(feitos) }
}

export const useProximoPasso = () => usePassos().proximo

const relerFilme = (slug: string) => consultas.invalidateQueries(consultaVideoFinal(slug))

// Whether a film shows what there is follows from the whole project: it is asked again after each change.
useProjeto.subscribe(({ slugSalvo, roteiroSalvo, episodio }, antes) => {
  if (!slugSalvo || slugSalvo !== antes.slugSalvo) return
  if (roteiroSalvo !== antes.roteiroSalvo || episodio !== antes.episodio) relerFilme(slugSalvo)
})

useTarefas.subscribe(({ emAndamento }, antes) => {
  const terminou = antes.emAndamento.find(({ tipo }) => !emAndamento.some((tarefa) => tarefa.tipo === tipo))
  const { slugSalvo } = useProjeto.getState()
  // The making of a film reads itself what came of it.
  if (slugSalvo && terminou && terminou.tipo !== 'video-final') relerFilme(slugSalvo)
})
