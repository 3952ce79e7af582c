import { existsSync } from 'node:fs'
import path from 'node:path'
import { TOLERANCE_MS } from '@/comum/storyboard'
import type { SynchronizationDiagnosis } from '@/comum/video-final'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { dentroDaPasta } from '@/lib/base/pastas'
import { probeContainerDurationMs } from '@/lib/ffmpeg/duracao'
import { arquivoQV, resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { msToFrames } from '@/lib/storyboard/frame-timeline'
import { loadProfessionalStoryboard } from '@/lib/storyboard/record'
import { ARQUIVO_AUDIO_MASTER, readDecodedAudioMetadata } from './audio-master'
import type { SynchronizationRepairResult } from './resultado'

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

const arquivoDoRelatorio = (slug: string) => arquivoQV(slug, 'sync_report.json')

type RelatorioGuardado = SynchronizationRepairResult & { generatedAt: string }

/** Keeps what a run did in the project; gives the file's path. */
export async function exportSynchronizationReport(
  slug: string,
  resultado: SynchronizationRepairResult,
): Promise<string> {
  const arquivo = arquivoDoRelatorio(slug)
  const generatedAt = new Date().toISOString()
  await escreverJsonAtomico(arquivo, { ...resultado, generatedAt, version: 'audio-master-timeline-v1' })
  return arquivo
}

/** What the last run did. None when its film is gone, or lies elsewhere, as in a copied project. */
export async function lerUltimoRelatorio(slug: string): Promise<RelatorioGuardado | null> {
  const relatorio = await lerJsonSeguro<RelatorioGuardado | null>(arquivoDoRelatorio(slug), null)
  const filme = relatorio?.visualMasterFinalPath
  if (filme && !(dentroDaPasta(pastaProjeto(slug), filme) && existsSync(filme))) return null
  return relatorio
}
