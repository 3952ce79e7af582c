import type { AvaliacaoRoteiroBRV, GeneroBRV, RoteiroBRV, TomBRV } from '../bravelo'

/** By which edit an episode is finished. */
export interface FlagEdicaoProfissional {
  professionalEditingEnabled: boolean
  /** Null until somebody has chosen. */
  updatedAt: string | null
}

export interface EstadoEdicaoBRV extends FlagEdicaoProfissional {
  ok: true
  definidaExplicitamente: boolean
}

export interface PedidoRoteiroBRV {
  titulo_episodio: string
  /** From 1 on. */
  duracao_minutos: number
  /** Drawn when it is missing. */
  genero?: GeneroBRV | 'random'
  tom?: TomBRV
}

export interface RespostaRoteiroBRV {
  ok: true
  slug: string
  episodio: RoteiroBRV
  /** What is spoken. */
  roteiroCompleto: string
  genero: GeneroBRV
  tom: TomBRV
  /** Null for a script that nobody has reviewed. */
  qc: AvaliacaoRoteiroBRV | null
}

interface RotasDoRoteiro {
  'POST /api/bravelo/gerar-roteiro-video': { corpo: PedidoRoteiroBRV; resposta: RespostaRoteiroBRV }
  'GET /api/bravelo/edicao-profissional/<slug>': { resposta: EstadoEdicaoBRV }
  'POST /api/bravelo/edicao-profissional/<slug>': {
    corpo: { professionalEditingEnabled: boolean }
    resposta: EstadoEdicaoBRV
  }
}

export type RotasBravelo = RotasDoRoteiro
