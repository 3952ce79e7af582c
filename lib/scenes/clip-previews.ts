import path from 'node:path'
import { caminhoTemporario, descartar } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { readDecodedAudioMetadata } from '@/lib/render/audio-master'
import { encontrarClipes } from '@/lib/render/clipes-do-filme'
import { muxAudioIntoVisualMaster, renderVisualMaster } from '@/lib/render/visual-master'
import { dirQV } from '@/lib/storage/arquivos-do-projeto'
import { comNumerosFixos } from '@/lib/storage/numeros-das-cenas'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { buildFrameTimeline } from '@/lib/storyboard/clock/frame-timeline'
import { requireStoryboard } from '@/lib/storyboard/record'

interface Preview {
  film: string
  /** What is said when there is nothing to show. */
  nothing: string
  /** Whether a shot without a clip is left out, so that the next one comes too early; else it stays black. */
  onlyClips?: boolean
}

async function render(slug: string, seconds: number, { film, nothing, onlyClips }: Preview): Promise<string> {
  const storyboard = await requireStoryboard(slug)
  const narration = await resolverAudioPath(slug)
  if (!storyboard.blocks.some(({ shots }) => shots.some(({ startMs }) => startMs < seconds * 1000))) {
    throw new Error(nothing)
  }
  const work = caminhoTemporario(path.join(path.dirname(film), 'previa'))
  const [sound, picture] = [path.join(work, 'som.wav'), path.join(work, 'imagem.mp4')]
  await criarPasta(work)
  try {
    const format = ['-ar', '48000', '-ac', '1', '-c:a', 'pcm_s16le']
    await executarFfmpeg(['-y', '-i', narration, '-t', `${seconds}`, ...format, sound])
    const timeline = buildFrameTimeline(storyboard, await readDecodedAudioMetadata(sound))
    const seen = timeline.shots.filter(({ durationFrames }) => durationFrames > 0)
    const clips = await encontrarClipes(slug, { ...timeline, shots: seen }, false, () => {})
    const shots = onlyClips ? seen.filter(({ shotId }) => clips.has(shotId)) : seen
    if (!shots.length) throw new Error(nothing)
    await renderVisualMaster({ ...timeline, shots }, clips, picture)
    await muxAudioIntoVisualMaster(picture, sound, film)
  } finally {
    await descartar(work)
  }
  return film
}

/** The first seconds of the film as it is timed now: its clips with clean cuts, and the narration. */
const renderPreview = (slug: string, seconds: number, preview: Preview): Promise<string> =>
  comNumerosFixos(slug, () => render(slug, seconds, preview))

export const renderSemanticSyncPreview = (slug: string, seconds = 60): Promise<string> =>
  renderPreview(slug, seconds, {
    film: path.join(pastaProjeto(slug), 'export', `semantic_sync_preview_${seconds}s.mp4`),
    nothing: 'Nenhum clip animado encontrado. Exporte os clips antes de gerar o preview.',
    onlyClips: true,
  })

export const renderHighRetentionPreview = (slug: string, seconds = 60): Promise<string> =>
  renderPreview(slug, seconds, {
    film: path.join(dirQV(slug), 'export', `high_retention_preview_${seconds}s.mp4`),
    nothing: 'Nenhum clip ou placeholder disponível.',
  })
