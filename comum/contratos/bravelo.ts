import type {
  AvaliacaoRoteiroBRV,
  CenaComImagemBRV,
  GeneroBRV,
  MetaEpisodioBRV,
  PersonagemBRV,
  RoteiroBRV,
  TomBRV,
} from '../bravelo'
import type {
  JobAnimacaoLoteBRV,
  ModoAnimacaoBRV,
  PedidoAnimacaoBRV,
  PlanoAnimacaoBRV,
  PlanoCarregadoBRV,
} from '../bravelo-animacao'
import type { ResumoCotaAgnes } from '../cota-agnes'
import type { AlinhamentoNarracao } from '../narracao'
import type { TarefaDoProjeto } from '../projeto'
import type { AcaoMotorImagens, EstadoMotorImagens, RespostaMotorImagens } from './imagens'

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

interface PedidoRoteiroBRV {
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

export type EstadoMotorImagensBRV = Omit<EstadoMotorImagens, 'manifesto' | 'falhas'> & { totalCenas: number }

/** What a scene's picture is asked for. */
export interface PromptDaCena {
  /** From 0 on. */
  indice: number
  prompt: string
  negativo: string
}

interface PedidoImagensBRV {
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

/** How far an episode has come, in this order. */
export type FaseBRV = 'roteiro' | 'personagem_aprovado' | 'audio' | 'cenas' | 'imagens' | 'animado'

/** An episode as it lies on disk, to go on with. */
export interface EstadoRetomadaBRV {
  ok: true
  slug: string
  fase: FaseBRV
  /** What its script was asked for, with the narrator that it got. */
  pedido: { titulo: string; minutos: number; genero?: GeneroBRV; tom: TomBRV }
  episodio: Pick<RoteiroBRV, 'papel_identificado' | 'estagios'>
  /** What is spoken. */
  roteiroCompleto: string
  audioDurationMs: number | null
  totalCenas: number | null
  totalImagens: number | null
  cenas: CenaIlustrada[] | null
  resultado: {
    slug: string
    papel_identificado: string
    totalCenas: number
    audioDurationMs: number
    pastaClipes: string
    totalClipesExportados: number
    previewComTransicoesPath: string | null
    /** As its plan names it; local, where it had none. */
    motorAnimacao?: string
    /** It shows other pictures than those that are there now. */
    desatualizado?: boolean
  } | null
  /** What runs for the episode, and how the last work of each kind failed. */
  tarefas: TarefaDoProjeto[]
}

export type BadgeBRV =
  | 'Em andamento'
  | 'Aguardando imagens'
  | 'Gerando imagens'
  | 'Aguardando animações'
  | 'Gerando animações'
  | 'Erro recuperável'

type LinhaFinalizada = MetaEpisodioBRV & {
  /** "zip" for what an earlier version packed. */
  tipo: 'video' | 'zip'
  pastaClipes?: string
  status: 'finalizado'
  badge: 'Finalizado'
  ultimoSalvamentoEm: string
}

type LinhaEmAndamento = Pick<
  MetaEpisodioBRV,
  'slug' | 'titulo' | 'papel_identificado' | 'estagios' | 'total_cenas' | 'duracao_real_segundos' | 'criadoEm'
> & {
  tipo: 'video'
  status: 'em_andamento'
  badge: BadgeBRV
  ultimoSalvamentoEm: string
  totalImagensConcluidas: number | null
  totalAnimacoesConcluidas: number | null
}

export type EntradaHistoricoBRV = LinhaFinalizada | LinhaEmAndamento

interface RotasDoSomEDoHistorico {
  /** A failed voice answers 502 with `podeTentarFallback` and `fallbackSugerido`. */
  'POST /api/bravelo/gerar-audio-video': {
    corpo: { slug: string; jobId?: string; forcarFallback?: boolean }
    resposta: {
      ok: true
      slug: string
      audioPath: string
      audioDurationMs: number
      provider: string
      voiceName: string
      /** An earlier narration says the same in the same way. */
      cache: boolean
    }
  }
  'POST /api/bravelo/gerar-cenas-video': {
    corpo: { slug: string; jobId?: string }
    resposta: { ok: true; slug: string; totalCenas: number; metodoTranscricao: AlinhamentoNarracao['method'] }
  }
  'GET /api/bravelo/historico': { resposta: { historico: EntradaHistoricoBRV[] } }
  'DELETE /api/bravelo/historico': { consulta: { slug: string }; resposta: { ok: true } }
  'GET /api/bravelo/retomar/<slug>': { resposta: EstadoRetomadaBRV }
  'GET /api/bravelo/audio/<slug>': { resposta: Blob }
  'GET /api/bravelo/imagem/<slug>/<arquivo>': { resposta: Blob }
  'GET /api/bravelo/download/<slug>': { resposta: Blob }
}

interface RotasDoPersonagem {
  /** Each call draws another one; only an approved one is stored. */
  'POST /api/bravelo/sortear-personagem-video': {
    corpo: { slug: string }
    resposta: { ok: true; slug: string; character: PersonagemBRV }
  }
  /** Takes a drawn character as it was answered. */
  'POST /api/bravelo/aprovar-personagem-video': {
    corpo: { slug: string; character: PersonagemBRV }
    resposta: { ok: true; slug: string }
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

interface RotasDaAnimacao {
  'GET /api/bravelo/animacao-motor': {
    consulta: { slug: string }
    resposta: {
      ok: true
      plano: PlanoCarregadoBRV | null
      credenciais: { agnesConfigurada: boolean }
      cota: ResumoCotaAgnes
      totalCenas: number
    }
  }
  'POST /api/bravelo/animacao-motor': {
    corpo: { slug: string } & ({ action: 'planejar'; modo: ModoAnimacaoBRV } | { action: 'confirmar' })
    /** The new plan, or the record of the confirmed one. */
    resposta: { ok: true; plano?: PlanoCarregadoBRV; config?: PlanoAnimacaoBRV }
  }
  /** Answers as soon as the work has begun, which the GET then follows. */
  'POST /api/bravelo/animar-cenas-video': {
    corpo: PedidoAnimacaoBRV & { slug: string; jobId: string }
    /** `reaproveitado`: it was under way already, under this id. */
    resposta: { ok: true; jobId: string; status: 'executando'; reaproveitado?: true }
  }
  'GET /api/bravelo/animar-cenas-video': {
    consulta: { slug: string }
    resposta: {
      ok: true
      job: (Omit<JobAnimacaoLoteBRV, 'pid'> & { percentual?: number; mensagemAoVivo?: string }) | null
    }
  }
}

export type RotasBravelo = RotasDoRoteiro &
  RotasDoPersonagem &
  RotasDoSomEDoHistorico &
  RotasDasImagens &
  RotasDaAnimacao &
  RotasDaPreviaEconomica
