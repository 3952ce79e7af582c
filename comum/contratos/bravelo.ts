import type { AvaliacaoRoteiroBRV, CenaComImagemBRV, GeneroBRV, RoteiroBRV, TomBRV } from '../bravelo'
import type { AcaoMotorImagens, EstadoMotorImagens, RespostaMotorImagens } from './imagens'

export type EstadoMotorImagensBRV = Omit<EstadoMotorImagens, 'manifesto' | 'falhas'> & { totalCenas: number }

/** What a scene's picture is asked for. */
export interface PromptDaCena {
  /** From 0 on. */
  indice: number
  prompt: string
  negativo: string
}

export interface PedidoImagensBRV {
  slug: string
  jobId?: string
  /** As the user has seen and perhaps changed them; they count when there is one for each scene. */
  prompts?: PromptDaCena[]
}

export interface CenaIlustrada
  extends PromptDaCena,
    Pick<CenaComImagemBRV, 'texto' | 'qcStatus' | 'simplificada' | 'falhouGeracao' | 'pausadoPorOrcamento' | 'motivo'> {
  imagemUrl: string
}

export interface RespostaImagensBRV {
  ok: true
  slug: string
  totalImagens: number
  pastaImagens: string
  cenas: CenaIlustrada[]
}

export interface ImagemRefeitaBRV extends PromptDaCena {
  ok: true
  imagemUrl: string
}

interface RotasDasImagens {
  'GET /api/bravelo/imagens-motor': { consulta: { slug: string }; resposta: EstadoMotorImagensBRV }
  'POST /api/bravelo/imagens-motor': { corpo: AcaoMotorImagens & { slug: string }; resposta: RespostaMotorImagens }
  'POST /api/bravelo/preview-prompts-video': {
    corpo: { slug: string }
    resposta: { ok: true; slug: string; cenas: (PromptDaCena & { texto: string })[] }
  }
  'POST /api/bravelo/gerar-imagens-video': { corpo: PedidoImagensBRV; resposta: RespostaImagensBRV }
  /** Without a prompt, as the picture was asked for before. */
  'POST /api/bravelo/regenerar-imagem-cena': {
    corpo: { slug: string; indice: number; prompt?: string; negativo?: string }
    resposta: ImagemRefeitaBRV
  }
}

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

/** A stretch of the narration that the preview shows. */
export interface SegmentoPrevia {
  label: 'abertura' | 'meio' | 'revelacao' | 'encerramento'
  inicioMs: number
  fimMs: number
}

export type RespostaPreviaEconomica =
  /** An episode so short that its film is made as soon. */
  | { ok: true; dispensada: true; motivo: string }
  | {
      ok: true
      dispensada: false
      previaPath: string
      segmentos: SegmentoPrevia[]
      totalCenasNaPrevia: number
      totalCenasNoProjeto: number
      /** What the preview lacks, and why. */
      avisos: string[]
    }

interface RotasDaPreviaEconomica {
  /** Answers when the preview is made. */
  'POST /api/bravelo/previa-economica/<slug>': { resposta: RespostaPreviaEconomica }
  /** The last one, for players. */
  'GET /api/bravelo/previa-economica-video/<slug>': { resposta: Blob }
}

export type RotasBravelo = RotasDoRoteiro & RotasDasImagens & RotasDaPreviaEconomica
