import type { EstadoPipeline } from './contratos/storyboard'
import type { Episodio } from './episodio'
import { type Estado, estadoDe, origemDaNarracao, type Passo } from './situacao'

/** The narration as its record has it. */
type Narracao = Pick<EstadoPipeline, 'feitoDe' | 'cenasDe' | 'totalDurationSec'>

/** What there is of a project, on the way from its script to the film. */
export interface FatosDoProjeto {
  roteiro: string
  /** Null as long as there is none. */
  narracao: Narracao | null
  episodio: Episodio | null
  /** Of every picture that the scenes need. */
  imagens: Estado[]
  /** Whether the clips of all scenes pass their check. */
  animado: boolean
  filme: Estado
}

export const estadoDaNarracao = ({ roteiro, narracao }: Pick<FatosDoProjeto, 'roteiro' | 'narracao'>): Estado =>
  estadoDe(narracao !== null, narracao?.feitoDe, origemDaNarracao(roteiro))

/** Scenes that name no origin tell by their length whether they lie on this narration. */
export function estadoDasCenas({ narracao, episodio }: Pick<FatosDoProjeto, 'narracao' | 'episodio'>): Estado {
  const { cenas = [], feitoDe, duracaoRealSeg } = episodio ?? {}
  const segundos = narracao?.totalDurationSec
  if (feitoDe === undefined && duracaoRealSeg && segundos && Math.abs(duracaoRealSeg - segundos) > 0.1) return 'antiga'
  return estadoDe(cenas.length > 0, feitoDe, narracao?.cenasDe ?? feitoDe ?? '')
}

/** The scenes wait for the user's approval; until then no picture is made of them. */
export const esperaAprovacao = (episodio: Episodio | null): boolean =>
  !!episodio?.audioFirstPipeline && !episodio.aprovadoParaImagens

/** Which steps are done, each judged by itself. */
export const passosFeitos = (fatos: FatosDoProjeto): Record<Passo, boolean> => ({
  roteiro: fatos.roteiro.trim() !== '',
  narracao: estadoDaNarracao(fatos) === 'atual',
  cenas: estadoDasCenas(fatos) === 'atual',
  revisao: !esperaAprovacao(fatos.episodio),
  imagens: fatos.imagens.length > 0 && fatos.imagens.every((estado) => estado === 'atual'),
  clipes: fatos.animado,
  filme: fatos.filme === 'atual',
})
