import type {
  CapacidadesVoz,
  ConfigAzureSpeech,
  ConfigNarracaoProjeto,
  EstimativaUsoAzure,
  PerfilNarracaoCanal,
  StatusNarracao,
  VozNarracaoResolvida,
  VozParaSelecao,
} from '../config-narracao'
import type { DecisaoDuracao, JobNarracaoAzure, ProvedorNarracao } from '../narracao'
import type { PerfilNarracao, VozAzure, VozClassificada } from '../vozes'

interface PedidoDublar {
  roteiro: string
  /** Key of the premium catalogue. */
  vozId?: string
  /** Without it the title names the project. */
  slug?: string
  titulo?: string
  /** False narrates again even when the sound on disk still fits. */
  reusarAudio?: boolean
  /** The length that the script was written for. */
  duracaoPlanejadaSeg?: number
  provedorNarracao?: ProvedorNarracao
  azureVozShortName?: string
  azureLocale?: string
  azurePerfil?: PerfilNarracao
}

export interface RespostaDublar {
  slug: string
  totalDurationSec: number
  voiceId: string
  provedorNarracao?: ProvedorNarracao
  audioServePath: string
  reutilizado: boolean
}

export interface PedidoNarracaoLonga {
  roteiro: string
  vozShortName: string
  locale?: string
  perfil: PerfilNarracao
  slug?: string
  titulo?: string
  reusarAudio?: boolean
  duracaoPlanejadaSeg?: number
}

export type RespostaNarracaoLonga =
  | {
      reaproveitado: true
      slug: string
      totalDurationSec: number
      voiceId: string
      provedorNarracao?: ProvedorNarracao
      audioServePath: string
    }
  | { reaproveitado: false; jobId: string; slug: string; totalBlocos: number }

export type ProgressoNarracaoLonga = Omit<JobNarracaoAzure, 'timestampInicio' | 'cancelar'>

interface NarracaoDoProjeto {
  ok: true
  settings: ConfigNarracaoProjeto
  effective: VozNarracaoResolvida
  channelDefaultVoiceId: string | null
  /** Known for Azure voices only. */
  capacidades: CapacidadesVoz | null
}

export interface RotasNarracao {
  'GET /api/azure-speech/config': { resposta: { ok: true; config: ConfigAzureSpeech } }
  'POST /api/azure-speech/config': {
    corpo: Partial<ConfigAzureSpeech>
    resposta: { ok: true; config: ConfigAzureSpeech }
  }
  /** The last list that was fetched. */
  'GET /api/azure-speech/vozes': {
    resposta: { ok: true; vozes: VozAzure[]; atualizadoEm: string | null; regiao: string | null }
  }
  'POST /api/azure-speech/vozes': { resposta: { ok: true; vozes: VozAzure[]; total: number; regiao: string } }
  'GET /api/azure-speech/uso': { resposta: { ok: true; estimativa: EstimativaUsoAzure } }

  'POST /api/azure-speech/amostra': {
    corpo: { vozShortName: string; perfil: PerfilNarracao; locale?: string; texto?: string }
    /** The last component of `caminho` is what the sound's route takes. */
    resposta: {
      ok: true
      caminho: string
      caracteresEnviados: number
      vozShortName: string
      perfil: PerfilNarracao
      cache: boolean
    }
  }
  'GET /api/azure-speech/amostra/audio': { consulta: { arquivo: string }; resposta: Blob }

  /** Answers at once; a narration that still fits is reused. */
  'POST /api/azure-speech/narracao-longa/iniciar': { corpo: PedidoNarracaoLonga; resposta: RespostaNarracaoLonga }
  /** 404 with `{status: "nao_encontrado"}` once the server has forgotten the job. */
  'GET /api/azure-speech/narracao-longa/progresso/<jobId>': { resposta: ProgressoNarracaoLonga }
  'DELETE /api/azure-speech/narracao-longa/progresso/<jobId>': { resposta: { ok: true } }

  'GET /api/config/narracao-status': { resposta: { ok: true; status: StatusNarracao } }
  'POST /api/config/narracao-status': {
    corpo: Pick<StatusNarracao, 'doreravizovAssinaturaInativa'>
    resposta: { ok: true; status: StatusNarracao }
  }

  'GET /api/narracao/canal': {
    consulta: { canal?: string }
    resposta: { ok: true; perfil: PerfilNarracaoCanal | null }
  }
  'POST /api/narracao/padrao-geral': {
    corpo: {
      voiceId: string
      provider: string
      model?: string | null
      rate?: number
      pitch?: number
      style?: string | null
      emotionalIntensity?: number
    }
    resposta: { ok: true; perfil: PerfilNarracaoCanal }
  }
  'GET /api/narracao/vozes': {
    consulta: { canal?: string }
    resposta: { ok: true; vozes: VozParaSelecao[]; total: number; avisoAzure: string | null }
  }
  'GET /api/narracao/projeto/<slug>': { consulta: { canal?: string }; resposta: NarracaoDoProjeto }
  'POST /api/narracao/projeto/<slug>': {
    consulta: { canal?: string }
    corpo: Partial<ConfigNarracaoProjeto>
    resposta: NarracaoDoProjeto
  }
  'POST /api/narracao/previa': {
    corpo: { voiceId: string; locale?: string }
    resposta: { ok: true; arquivo: string; cache: boolean }
  }
  'GET /api/narracao/previa/audio': { consulta: { arquivo: string }; resposta: Blob }

  'GET /api/voz/listar': {
    consulta: { preset?: string }
    resposta: {
      preset: string
      descricao: string
      textoPrevia: string
      vozes: VozClassificada[]
      totalVozesConhecidas: number
      avisoMetadata: string | null
    }
  }
  /** Answers the sound itself. */
  'POST /api/voz/preview': { corpo: { vozId?: string; texto?: string }; resposta: Blob }
  'POST /api/exportar/audio': {
    corpo: { slug: string; srt: string; titulo?: string; vozId?: string }
    resposta: { ok: true; arquivo: string; vozUsada: string }
  }

  'POST /api/roteiro-pipeline/dublar': { corpo: PedidoDublar; resposta: RespostaDublar }
  /** The narration's sound, with ranges. Change `v` with each new narration, so that players fetch it again. */
  'GET /api/projetos/<slug>/qv-audio': { consulta: { v?: string | number }; resposta: Blob }
  'POST /api/projetos/<slug>/duration-decision': {
    corpo: {
      action: 'accept' | 'check'
      scriptTexto?: string
      plannedDurationMs: number
      narrationDurationMs?: number
    }
    resposta: { ok: true; decisao: DecisaoDuracao | null; valido: boolean }
  }
  /** Not made yet: always 501 with `{mensagem}`. */
  'POST /api/investigacao/pipeline': { resposta: never }
}
