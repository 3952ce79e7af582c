import type { EstadoProducao, ModoAnimacao, ResumoAnimacoesLocais } from '../animacao'

/** What a folder of clips that were animated elsewhere holds for one shot of the film. */
export interface CenaExterna {
  /** From 0. */
  index: number
  shotId: string
  duracaoEsperadaMs: number
  arquivoEncontrado: string | null
  duracaoRealMs: number | null
  /** Positive when the video is longer than its shot. */
  diferencaMs: number | null
  status: 'ausente' | 'invalido' | 'duracao-diverge' | 'ok'
  /** Why it is not "ok". */
  motivo: string | null
  largura: number | null
  altura: number | null
  fps: number | null
}

export interface ValidacaoPastaAnimacoes {
  /** False when the folder could not be looked at: `erro` tells why. */
  ok: boolean
  erro?: string
  totalCenasEsperadas: number
  totalArquivosEncontrados: number
  cenas: CenaExterna[]
  /** Their numbers are above that of the last shot. */
  arquivosExtras: string[]
  /** All that share their number with another file; the first of each is taken. */
  arquivosDuplicados: string[]
  arquivosCorrompidos: string[]
  /** Left out, since their names don't tell a scene. */
  arquivosSemNumero: string[]
  /** Videos that are neither MP4 nor MOV; they are left out too, and not counted. */
  arquivosDeOutroFormato: string[]
}

export interface OpcoesCompilacaoAnimacoes {
  /** What is seen when a video ends before its shot: its last picture, or the shot's own image. */
  comportamentoCurto: 'congelar' | 'imagem-original'
  /** The film's sound is always the project's own, whatever is asked for here. */
  silenciarAudioExterno: boolean
}

export type ResultadoCompilacaoAnimacoes = {
  avisos: string[]
  cenasComClipeExterno: number
  cenasComImagemOriginal: number
} & ({ ok: true; videoPath: string } | { ok: false; erro: string })

interface PastaDeAnimacoes {
  slug: string
  pastaAnimacoes: string
}

export interface RotasAnimacao {
  'GET /api/projetos/<slug>/agnes-producao': { resposta: { ok: true; estado: EstadoProducao } }
  'PATCH /api/projetos/<slug>/agnes-producao': {
    corpo: { modoAnimacao: ModoAnimacao }
    resposta: { ok: true; estado: EstadoProducao }
  }
  'GET /api/projetos/<slug>/animacoes-locais': { resposta: { ok: true; resumo: ResumoAnimacoesLocais } }
  /** Makes the clips that one scene lacks; `ignorada` when it lacked none. */
  'POST /api/projetos/<slug>/animacoes-locais': {
    corpo: { numeroCena: number }
    resposta: { ok: true; ignorada: boolean; resumo: ResumoAnimacoesLocais }
  }
  /** Tells which clips of a folder fit which shots; nothing is changed. */
  'POST /api/finalizar-video/compilar-animacoes/validar': { corpo: PastaDeAnimacoes; resposta: ValidacaoPastaAnimacoes }
  /** Makes the film of them. Answers when it is finished, 500 when there is none; 409 while another one is made. */
  'POST /api/finalizar-video/compilar-animacoes/compilar': {
    corpo: PastaDeAnimacoes & Partial<OpcoesCompilacaoAnimacoes>
    resposta: ResultadoCompilacaoAnimacoes
  }
}
