export type AcaoVerificacaoAmbiente =
  | 'tentar-novamente'
  | 'reparar-automaticamente'
  | 'corrigir-automaticamente'
  | 'selecionar-pasta'
  | 'ver-detalhes-tecnicos'

/** One thing that this computer needs to make videos, as it was found. */
export interface ItemVerificacaoAmbiente {
  id: 'sistema' | 'disco' | 'pasta-projetos' | 'ffmpeg' | 'internet'
  titulo: string
  /** "aviso": usable, but worth a look; "falha": no video can be made. */
  status: 'ok' | 'aviso' | 'falha'
  detalhe: string
  detalheTecnico?: string
  /** Buttons that the page offers. */
  acoes?: AcaoVerificacaoAmbiente[]
}

/** What the first-run assistant has verified, and when. */
export interface EstadoOnboarding {
  completed: boolean
  completedAt?: string
  appVersion?: string
  environmentFingerprint?: string
  ffmpegVersion?: string
  ffprobeVersion?: string
  projectsFolder?: string
  localTestPassed?: boolean
  localTestPassedAt?: string
  servicesCheckedAt?: unknown
}

/** Why the assistant has to run again. */
export interface MotivoNovaVerificacao {
  motivo:
    | 'nunca-concluido'
    | 'componentes-de-video-mudaram'
    | 'pasta-de-projetos-mudou'
    | 'teste-anterior-falhou'
    | 'ambiente-mudou'
  detalhe: string
}

export interface EtapaTesteRapido {
  id: string
  titulo: string
  ok: boolean
  detalheTecnico?: string
}

/** The outcome of making a short video on this computer, stage by stage. */
export interface ResultadoTesteRapido {
  ok: boolean
  mensagem: string
  etapas: EtapaTesteRapido[]
  tamanhoBytesClipe?: number
  duracaoSegundosClipe?: number
}
