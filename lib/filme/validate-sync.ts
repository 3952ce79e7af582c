import { existsSync } from 'node:fs'
import path from 'node:path'
import type { RelatorioSincronia } from '@/comum/contratos/linha-do-tempo'
import { chaveImagem } from '@/comum/imagens/chave'
import type { BlocoStoryboard, ShotStoryboard } from '@/comum/storyboard'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { listarChavesImagens } from '@/lib/imagens/arquivos'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { ARQUIVO_AUDIO_MASTER, readDecodedAudioMetadata } from '@/lib/render/audio-master'
import { diagnoseSynchronization } from '@/lib/render/sync-report'
import { filmeComAudio } from '@/lib/render/versoes'
import { withoutStoryboard } from '@/lib/scenes/reprocess-incoherent'
import { slugDoPedido } from '@/lib/storage/pasta-projeto'
import {
  getAuthoritativeAudioDuration,
  validateContinuousAudioTimeline,
  validateFinalSynchronization,
} from '@/lib/storyboard/clock/audio-clock'
import { requireStoryboard } from '@/lib/storyboard/record'

const EXCERPT = 80

const describeBlock = (
  { text = '', shots, ...block }: BlocoStoryboard,
  isMade: (shot: ShotStoryboard) => boolean,
): RelatorioSincronia['blocks'][number] => ({
  blockId: block.blockId,
  startMs: block.startMs,
  endMs: block.endMs,
  durationMs: block.durationMs,
  activeSpeechMs: block.activeSpeechMs,
  shotCount: shots.length,
  shotsGenerated: shots.filter(isMade).length,
  status: block.status,
  text: text.length > EXCERPT ? `${text.slice(0, EXCERPT)}...` : text,
})

/** Tells how the pictures of a storyboard cover the narration, by the decoded sound where a film has left it. */
export async function validateSync(request: Record<string, unknown>): Promise<RelatorioSincronia> {
  const slug = slugDoPedido(request.slug)
  const narration = await resolverAudioPath(slug).catch((failure) => {
    throw new ErroApp(404, mensagemDe(failure))
  })
  const storyboard = await requireStoryboard(slug, withoutStoryboard())
  const master = path.join(path.dirname(narration), ARQUIVO_AUDIO_MASTER)
  const [audio, wav, diagnosis, pictures] = await Promise.all([
    getAuthoritativeAudioDuration(narration),
    existsSync(master) ? readDecodedAudioMetadata(master).catch(() => null) : null,
    diagnoseSynchronization(slug).catch(() => null),
    listarChavesImagens(slug),
  ])
  const referenceMs = wav?.audioDurationMs ?? audio.durationMs
  const continuity = validateContinuousAudioTimeline(storyboard.blocks, referenceMs, false)
  const final = validateFinalSynchronization(storyboard, referenceMs)
  const shots = storyboard.blocks.flatMap((block) => block.shots)
  // The pictures themselves tell: nobody writes them into the storyboard.
  const made = new Set(
    shots.filter((shot, i) => shot.imageStatus === 'done' || pictures.includes(chaveImagem(i + 1, 0))),
  )
  const isMade = (shot: ShotStoryboard) => made.has(shot)
  const film = filmeComAudio(slug)
  const hasFilm = existsSync(film)
  return {
    slug,
    audioDurationMs: audio.durationMs,
    audioDurationSec: audio.durationSec,
    audioSource: 'ffprobe_container_mp3',
    wavAvailable: wav !== null,
    wavDurationMs: wav?.audioDurationMs ?? null,
    wavSamples: wav?.totalSamples ?? null,
    wavSampleRate: wav?.sampleRate ?? null,
    encoderDelayMs: wav && audio.durationMs - wav.audioDurationMs,
    isSynchronized: final.isSynchronized,
    differenceMs: final.differenceMs,
    maxAllowedMs: final.maxAllowedDifferenceMs,
    visualDurationMs: final.visualDurationMs,
    visualDurationSec: final.visualDurationMs / 1000,
    storyboardVersion: storyboard.version,
    totalBlocks: storyboard.totalBlocks,
    totalShots: storyboard.totalShots,
    imgsGenerated: made.size,
    imgsTotal: shots.length,
    timelineGaps: final.timelineGaps,
    shotsAboveMax: final.shotsAboveMaxDuration,
    continuityErrors: continuity.errors,
    firstGapAt: continuity.firstGapAt,
    visualMasterWithAudioExists: hasFilm,
    visualMasterPath: hasFilm ? film : null,
    diagLog: diagnosis?.log ?? [],
    blocks: storyboard.blocks.map((block) => describeBlock(block, isMade)),
  }
}
