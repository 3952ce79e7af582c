import type { Episodio } from '../episodio'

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

export interface RotasFormatos {
  /** Scenes with captions and charts. Old pictures of the project are set aside. */
  'POST /api/gerar-financas': {
    corpo: RoteiroPronto & { motorRoteiro?: string; segPorImagem?: number }
    resposta: RespostaEpisodio
  }
  /** Scenes of a documentary about Bitcoin. Old pictures of the project are set aside. */
  'POST /api/gerar-yrvana': { corpo: RoteiroPronto & { totalSeg?: number }; resposta: RespostaEpisodio }
}
