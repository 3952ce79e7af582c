import type { FeitoDe } from './situacao'
import type { PerfilNarracao } from './vozes'

/** Who speaks, as settings and narration records name it. Voice lists and costs write "doreRavizov". */
export type ProvedorNarracao = 'doreravizov' | 'azureSpeech'

/** What is known of a project's narration: qv/metadata/narration_metadata.json. */
export interface MetadadosNarracao {
  /** The sound's name inside the project folder. */
  audioPath: string
  /** Both services' files may exist; this one is current. */
  audioAbsPath: string
  totalDurationSec: number
  /** Absent in old records, which the premium service spoke. */
  ttsProvider?: ProvedorNarracao
  /** Premium: the voice as the caller named it. Azure: the voice's short name. */
  voiceId: string
  perfilNarracaoAzure?: PerfilNarracao
  /** `hashRoteiro` of the script that was spoken. */
  scriptHash: string
  /** The script that was spoken, whole. */
  feitoDe?: FeitoDe
  /** The length that it was planned for. */
  duracaoPlanejadaSeg?: number | null
  generatedAt: string
  /** The run of blocks that it was joined of. */
  blocos?: string
  /** The user has put another recording in its place. */
  postaAMao?: true
  hasNativeTimestamps: boolean
}

export interface PalavraAlinhada {
  word: string
  startSec: number
  endSec: number
  /** Where present, these hold over the seconds. */
  startMs?: number
  endMs?: number
}

/** A sentence with the time in which it is heard. */
export interface FraseFalada {
  text: string
  startSec: number
  endSec: number
  wordCount?: number
}

/** A sentence with its slot of the narration: the slots follow each other without gaps, from 0 to its end. */
export interface FraseAlinhada extends FraseFalada {
  startMs: number
  endMs: number
  activeSpeechMs: number
  timelineStartMs: number
  timelineEndMs: number
  wallClockDurationMs: number
}

/** When each word and sentence of a narration is heard: qv/metadata/narration_alignment.json. */
export interface AlinhamentoNarracao {
  words: PalavraAlinhada[]
  sentences: FraseAlinhada[]
  totalDurationSec: number
  /** Absent only where there was nothing to align. */
  totalDurationMs?: number
  /** "whisper": heard in the sound. "proportional": estimated from the lengths of the sentences. */
  method: 'whisper' | 'proportional'
  modelUsed?: string
}

/** Real word times in whole milliseconds: word-timings.json of the project. */
export interface TemposPalavras {
  words: { word: string; startMs: number; endMs: number }[]
  method: 'whisper'
  totalDurationMs: number
  /** Changes with the subtitles and the narration's sound. */
  sourceHash: string
  generatedAt: string
}

/** Why nobody knows when each word is heard: there are no words, or only an estimate of their times. */
export type FaltaDosTempos = 'sem-alinhamento' | 'sem-whisper-real'

export type RespostaTemposPalavras =
  { disponivel: false; motivo: FaltaDosTempos } | ({ disponivel: true } & TemposPalavras)

export const MENSAGEM_SEM_ALINHAMENTO =
  'Este projeto ainda não possui alinhamento por palavra. Gere a narração pelo pipeline Quorvel para habilitar o modo Speed.'

export const MENSAGEM_SEM_WHISPER_REAL =
  'O alinhamento deste projeto é uma estimativa proporcional (sem Whisper real) — o modo Speed exige timestamps reais por palavra. Regenere a dublagem para habilitar.'

/** The user's acceptance of a narration that is longer or shorter than planned: duration-decision.json of the project. */
export interface DecisaoDuracao {
  status: 'accepted_real_duration'
  narrationHash: string
  narrationDurationMs: number
  plannedDurationMs: number
  scriptHash: string
  acceptedAt: string
  version: 1
}

/** A long narration on its way, block by block. */
export interface JobNarracaoAzure {
  status: 'processando' | 'concluido' | 'erro' | 'cancelado'
  slug: string
  totalBlocos: number
  blocosConcluidos: number
  /** From 1. */
  blocoAtual: number
  percentual: number
  mensagem: string
  vozShortName: string
  perfil: PerfilNarracao
  timestampInicio: number
  cancelar?: boolean
  erro?: string
  totalDurationSec?: number
}
