import type { Episodio, EstiloPrompt } from '../episodio'
import type { MotorRoteiro, RevisaoHeuristicaRoteiro } from '../roteiro'

/** A finished script that is cut into scenes, never rewritten. */
interface RoteiroPronto {
  roteiro: string
  jobId?: string
  /** The project that the script stands in: its scenes are kept there, whether or not the page still waits. */
  slug?: string
}

export interface RespostaEpisodio {
  episodio: Episodio
}

/** What every kind of script on a theme may be told beside it. */
export interface PedidoDeFormato {
  /** At most 120; 0 leaves the number to the model. */
  numCenas?: number
  segPorImagem?: 2.5 | 5
  modo?: '2d' | '3d' | 'foto'
  /** Only this service then writes; without it, each configured one is tried in turn. */
  motorRoteiro?: MotorRoteiro
  /** "educacao" tells any theme as a lesson, with two pictures a scene. */
  estiloRoteiro?: 'educacao' | 'viral'
  estiloPrompt?: Extract<EstiloPrompt, 'padrao' | 'sticks'>
  tipoConteudo?: 'documentario' | 'whiteboard'
  jobId?: string
}

export interface PedidoDeIdeias extends PedidoDeFormato {
  ideia: string
  tom?: string
  publico?: string
}

export interface RotasFormatos {
  /** Ten ideas on a theme. */
  'POST /api/gerar-roteiro': {
    corpo: PedidoDeIdeias
    resposta: RespostaEpisodio & { qualidade: RevisaoHeuristicaRoteiro | null }
  }
  'POST /api/gerar-pergunta': { corpo: PedidoDeFormato & { pergunta: string }; resposta: RespostaEpisodio }
  /** What the news of the last seven days tell of a theme. */
  'POST /api/gerar-noticias': { corpo: PedidoDeFormato & { tema: string }; resposta: RespostaEpisodio }
  'POST /api/gerar-viral': { corpo: PedidoDeFormato & { palavra: string }; resposta: RespostaEpisodio }
  /** Scenes with captions and charts. Old pictures of the project are set aside. */
  'POST /api/gerar-financas': {
    corpo: RoteiroPronto & { motorRoteiro?: string; segPorImagem?: number }
    resposta: RespostaEpisodio
  }
  /** Scenes of a documentary about Bitcoin. Old pictures of the project are set aside. */
  'POST /api/gerar-yrvana': { corpo: RoteiroPronto & { totalSeg?: number }; resposta: RespostaEpisodio }
}
