import { existsSync } from 'node:fs'
import type { RespostaPipeline } from '@/comum/contratos/storyboard'
import type { Episodio } from '@/comum/episodio'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao } from '@/comum/narracao'
import { estadoDe, origemDaNarracao, origemDasCenas } from '@/comum/situacao'
import type { TimelineVisual } from '@/comum/storyboard'
import { ErroApp } from '@/lib/base/erro-app'
import { emFila } from '@/lib/base/processo-global'
import { alinharNarracaoQV } from '@/lib/narracao/alinhamento'
import { narrarProjeto } from '@/lib/narracao/gerar-audio-qv'
import { narracaoDoProjeto } from '@/lib/narracao/narracao-do-projeto'
import { sanitizeNarrationText } from '@/lib/storyboard/prompts/prompt-hygiene'
import { episodioNarrado } from './episode'
import { finishStoryboard } from './finish-storyboard'
import type { PipelineRequest } from './pipeline-request'
import { contextOf, keepScript, type ScenesRun } from './scenes-run'
import { directStoryboard, layOut } from './scenes-storyboard'
import { makeTimeline } from './scenes-timeline'
import { beginScenes, switchScenes } from './switch-scenes'

const speaks = ({ feitoDe, scriptHash }: MetadadosNarracao, roteiro: string): boolean =>
  feitoDe === undefined && scriptHash
    ? scriptHash === hashRoteiro(roteiro)
    : estadoDe(true, feitoDe, origemDaNarracao(roteiro)) === 'atual'

/** The narration of this script. One of another script is only replaced by whoever asks for a new one. */
async function narrate({ slug, roteiro, vozId, reusarAudio, report }: PipelineRequest): Promise<MetadadosNarracao> {
  report(5, 'Gerando dublagem com DoreRavizov...')
  const existing = reusarAudio ? await narracaoDoProjeto(slug) : null
  if (existing && existsSync(existing.audioAbsPath)) {
    if (!speaks(existing, roteiro)) {
      throw new ErroApp(409, 'A narração deste projeto é de outro roteiro. Gere a dublagem primeiro.')
    }
    report(15, `Reutilizando áudio existente (${existing.totalDurationSec.toFixed(1)}s)`)
    return existing
  }
  const relatar = (mensagem: string) => report(8, mensagem)
  return (await narrarProjeto({ roteiro, slug, vozId, relatar, reusar: reusarAudio })).narracao
}

async function makeEpisode(run: ScenesRun, narracao: MetadadosNarracao): Promise<RespostaPipeline> {
  const { slug, titulo, roteiro, storyboardMode, whisperModel, report, signal } = run
  const { totalDurationSec, audioAbsPath, audioPath } = narracao
  if (!run.inWork) await keepScript(run)
  report(20, 'Alinhando texto ao áudio...')
  const log = (mensagem: string) => report(25, mensagem)
  const alignment = await alinharNarracaoQV(roteiro, audioAbsPath, totalDurationSec, slug, whisperModel, log)
  const { method, words, sentences } = alignment
  report(35, `Alinhamento ${method}: ${words.length} palavras, ${sentences.length} frases`)
  signal.throwIfAborted()
  report(40, 'Criando perfil visual global do documentário...')
  const context = await contextOf(run)
  report(43, `Perfil visual: ${context.dominantBiome} | ${context.primarySubject}`)

  const storyboard = storyboardMode ? await directStoryboard(run, alignment, context) : null
  const scenes = storyboard ? await layOut(run, alignment, storyboard) : await makeTimeline(run, alignment, context)
  const toEpisode = (timeline: TimelineVisual, createdAt: string): Episodio => ({
    ...episodioNarrado(titulo, timeline, { roteiro, narracao, storyboardMode }),
    feitoDe: origemDasCenas(run.narratedAt, createdAt),
  })
  const switched = await switchScenes(run, toEpisode(scenes.timeline, scenes.createdAt))
  if (run.inWork) await keepScript(run)
  const finished = storyboard && (await finishStoryboard(run, alignment, storyboard, audioAbsPath, toEpisode))
  const { episodio, timeline } = finished ?? { timeline: scenes.timeline, episodio: switched }
  return {
    episodio,
    slug,
    totalDurationSec,
    totalShots: timeline.totalShots,
    shotsComErro: finished?.shotsComErro ?? 0,
    alignmentMethod: method,
    audioPath,
    storyboardMode,
    ...(finished && { diagnosticoShots: finished.diagnosticoShots }),
  }
}

/** From a script to the prompts of its pictures. What an earlier run has finished is taken over, its narration first. */
export async function runPipeline(request: PipelineRequest): Promise<RespostaPipeline> {
  const { report, signal, inProject, jobId: _, ...asked } = request
  const { slug, roteiro } = asked
  const narracao = await narrate(request)
  report(15, `Áudio pronto: ${narracao.totalDurationSec.toFixed(1)}s`)
  const narratedAt = narracao.generatedAt ?? ''
  const begin = async () => {
    signal.throwIfAborted()
    const place = await beginScenes(slug, false, narratedAt)
    const spoken = sanitizeNarrationText(roteiro)
    return makeEpisode({ ...asked, ...place, roteiro: spoken, narratedAt, cutAt: 45, report, signal }, narracao)
  }
  return inProject(slug, ['pipeline', asked], () => emFila(`diretor:${slug}`, begin))
}
