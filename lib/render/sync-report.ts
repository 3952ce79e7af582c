import { existsSync } from 'node:fs'
import path from 'node:path'
import { comoModelo, comoRegistro, comoTexto, ehRegistro } from '@/comum/registro'
import { TOLERANCE_MS } from '@/comum/storyboard'
import type { SynchronizationDiagnosis, SynchronizationRepairResult } from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { dentroDaPasta } from '@/lib/base/pastas'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { msToFrames } from '@/lib/storyboard/clock/frame-timeline'
import { loadProfessionalStoryboard } from '@/lib/storyboard/record'
import { ARQUIVO_AUDIO_MASTER, readDecodedAudioMetadata } from './audio-master'
import { SEM_ACABAMENTO } from './etapas'

const VAZIO = {
  originalAudioMs: 0,
  sampleRate: 48_000,
  totalSamples: 0,
  decodedMs: 0,
  encoderDelayMs: 0,
  storyboardTotalMs: 0,
  differenceMs: 0,
}

/** The decoded narration of the last run, if there is one that can be read. */
const lerMaster = (narracao: string) => {
  const master = path.join(path.dirname(narracao), ARQUIVO_AUDIO_MASTER)
  return existsSync(master) ? readDecodedAudioMetadata(master).catch(() => null) : null
}

/** How far a project's pictures are from its narration. It writes nothing. */
export async function diagnoseSynchronization(slug: string): Promise<SynchronizationDiagnosis> {
  let narracao: string
  try {
    narracao = await resolverAudioPath(slug)
  } catch (erro) {
    return { ...VAZIO, shots: [], log: [mensagemDe(erro)] }
  }
  const log = ['=== DIAGNÓSTICO DE SINCRONIZAÇÃO ===']
  const originalAudioMs = await probeContainerDurationMs(narracao)
  log.push(`Duração informada pelo ffprobe (container MP3): ${originalAudioMs}ms`)

  const master = await lerMaster(narracao)
  const decodedMs = master?.audioDurationMs ?? originalAudioMs
  const sampleRate = master?.sampleRate ?? VAZIO.sampleRate
  const totalSamples = master?.totalSamples ?? Math.round((sampleRate * originalAudioMs) / 1000)
  const encoderDelayMs = originalAudioMs - decodedMs
  if (master) {
    log.push(
      `Duração após decodificar (audio_master.wav): ${decodedMs}ms`,
      `Sample rate: ${sampleRate}Hz`,
      `Total samples: ${totalSamples}`,
      `Encoder delay MP3: ${encoderDelayMs}ms`,
    )
  } else {
    log.push('audio_master.wav não encontrado — use "Reconstruir Sincronização" para gerá-lo')
  }

  const storyboard = await loadProfessionalStoryboard(slug)
  const shots = (storyboard?.blocks ?? [])
    .flatMap((bloco) => bloco.shots)
    .map(({ shotId, durationMs }) => ({ shotId, durationMs, durationFrames: msToFrames(durationMs) }))
  const storyboardTotalMs = shots.reduce((soma, { durationMs }) => soma + durationMs, 0)
  if (storyboard) log.push(`Storyboard: ${shots.length} shots, total ${storyboardTotalMs}ms`)

  const differenceMs = Math.abs(decodedMs - storyboardTotalMs)
  log.push(
    `Diferença áudio vs timeline: ${differenceMs}ms`,
    differenceMs > TOLERANCE_MS
      ? `AVISO: diferença maior que 1 frame (${Math.ceil((30 * differenceMs) / 1000)} frames de drift)`
      : 'OK: dentro da tolerância de 1 frame.',
  )
  return {
    originalAudioMs,
    sampleRate,
    totalSamples,
    decodedMs,
    encoderDelayMs,
    storyboardTotalMs,
    differenceMs,
    shots,
    log,
  }
}

/** A run before its first step. */
export const NADA_FEITO: SynchronizationRepairResult = {
  slug: '',
  originalAudioPath: '',
  audioMasterWavPath: '',
  audioDurationMsBefore: 0,
  audioDurationMsAfter: 0,
  differenceMsBefore: 0,
  storyboardUpdated: false,
  clipsNormalized: 0,
  clipsSkipped: 0,
  compilacaoPulada: null,
  visualMasterPath: null,
  visualMasterWithAudioPath: null,
  visualMasterFinalPath: null,
  cenasCortadasDir: null,
  validation: null,
  backupPath: '',
  shotSampleRanges: [],
  log: [],
  transicoesUsadas: 'desligadas',
  ...SEM_ACABAMENTO,
}

const arquivoDoRelatorio = (slug: string) => arquivoQV(slug, 'sync_report.json')

/** What a film was made of, as it was when the work began. */
export interface OrigemDoFilme {
  /** When its narration was made; null for a sound without a record. */
  narracao: string | null
  /** The size of each clip by its name; null for one that showed an earlier picture. */
  clipes: Record<string, number | null>
  /** Stands for the settings that held. */
  ajustes: string
}

/** The film of a project: without its entry, or with another size, a file is what a run left that was cut off. */
export interface FilmeGuardado {
  /** From the project's folder on, which may be copied or renamed. */
  caminho: string
  bytes: number
  /** Null: nobody knows, or it was of another narration. */
  feitoDe: OrigemDoFilme | null
}

/** Every field is missing in some project: records of earlier versions, and of runs that did not end. */
type RelatorioGuardado = Partial<SynchronizationRepairResult> & {
  generatedAt?: string
  /** Absent in records of earlier versions. */
  filme?: FilmeGuardado | null
  /** A run has begun, and not ended yet. */
  montando?: true
}

/** What a stored record says of a film's origin; null where it does not say all of it. */
export function origemLegivel(guardada: unknown): OrigemDoFilme | null {
  const { narracao, clipes, ajustes } = comoRegistro(guardada)
  if (!ehRegistro(clipes) || typeof ajustes !== 'string') return null
  return { narracao: comoTexto(narracao) || null, clipes: clipes as OrigemDoFilme['clipes'], ajustes }
}

/** Without its place or size a film counts as one of an earlier version, which is looked for. */
function filmeLegivel(filme: unknown): FilmeGuardado | null | undefined {
  const { caminho, bytes, feitoDe } = comoRegistro(filme)
  if (typeof caminho !== 'string' || typeof bytes !== 'number') return filme === null ? null : undefined
  return { caminho, bytes, feitoDe: origemLegivel(feitoDe) }
}

export async function lerRelatorio(slug: string): Promise<RelatorioGuardado> {
  const guardado = comoRegistro(await lerJsonSeguro<unknown>(arquivoDoRelatorio(slug), null))
  const visualMasterFinalPath = comoTexto(guardado.visualMasterFinalPath) || null
  return { ...guardado, visualMasterFinalPath, filme: filmeLegivel(guardado.filme) }
}

/** Notes the film that stands, and with `montando` that a run begins; its report takes the place of all this. */
export async function anotarFilme(slug: string, filme: FilmeGuardado | null, montando?: true): Promise<void> {
  await atualizarJson<RelatorioGuardado>(arquivoDoRelatorio(slug), {}, (atual) => ({
    ...atual,
    filme,
    ...(montando && { montando }),
  }))
}

/** Keeps what a run did in the project, and the film that the project has by now; gives the file's path. */
export async function exportSynchronizationReport(
  slug: string,
  resultado: SynchronizationRepairResult,
  filme: FilmeGuardado | null,
): Promise<string> {
  const arquivo = arquivoDoRelatorio(slug)
  const generatedAt = new Date().toISOString()
  const relatorio = { ...resultado, filme, generatedAt, version: 'audio-master-timeline-v1' }
  await atualizarJson<RelatorioGuardado>(arquivo, {}, () => relatorio)
  return arquivo
}

/** What the last run did. None when it did not end, or when its film is gone or lies elsewhere, as in a copied project. */
export async function lerUltimoRelatorio(slug: string): Promise<SynchronizationRepairResult | null> {
  const relatorio = await lerRelatorio(slug)
  const filme = relatorio.visualMasterFinalPath
  const falta = filme && !(dentroDaPasta(pastaProjeto(slug), filme) && existsSync(filme))
  return relatorio.montando || !relatorio.generatedAt || falta ? null : comoModelo(NADA_FEITO, relatorio)
}
