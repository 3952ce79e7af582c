import { existsSync } from 'node:fs'
import type { DiagnosticoShots, RespostaPipeline } from '@/comum/contratos/storyboard'
import { hashRoteiro } from '@/comum/hash'
import type { AlinhamentoNarracao, MetadadosNarracao } from '@/comum/narracao'
import { estadoDe, origemDaNarracao, origemDasCenas } from '@/comum/situacao'
import type { StoryboardProfissional } from '@/comum/storyboard'
import { ErroApp } from '@/lib/base/erro-app'
import { emFila } from '@/lib/base/processo-global'
import { alinharNarracaoQV } from '@/lib/narracao/alinhamento'
import { narrarProjeto } from '@/lib/narracao/gerar-audio-qv'
import { narracaoDoProjeto } from '@/lib/narracao/narracao-do-projeto'
import { tarefaDaPagina } from '@/lib/storage/tarefas'
import { validateContinuousAudioTimeline, validateFinalSynchronization } from '@/lib/storyboard/clock/audio-clock'
import { exportTimelineCsv, exportTimelineJson } from '@/lib/storyboard/clock/timeline-export'
import type { DocumentaryContext } from '@/lib/storyboard/context/documentary-context'
import { sanitizeNarrationText } from '@/lib/storyboard/prompts/prompt-hygiene'
import { saveProfessionalStoryboard } from '@/lib/storyboard/record'
import { salvarTimeline, storyboardToTimeline } from '@/lib/storyboard/timeline-store'
import { episodioNarrado } from './episode'
import type { PipelineRequest } from './pipeline-request'
import { contextOf, keepScript, type Scenes, type ScenesRun } from './scenes-run'
import { countDone, countPrompts, directStoryboard } from './scenes-storyboard'
import { makeTimeline } from './scenes-timeline'
import { beginScenes, switchScenes } from './switch-scenes'

const ACCEPTABLE_PCT = 5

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

/** What became of the planned shots on their way to the timeline. */
function compareShots(planned: number, stages: Record<string, number>, final: number): DiagnosticoShots {
  const trilha = Object.entries({ storyboard_criado: planned, ...stages, timeline_final: final })
  return {
    imagensEstimadas: planned,
    imagensGeradas: final,
    desvioPct: planned ? Number(((Math.abs(final - planned) / planned) * 100).toFixed(1)) : 0,
    trilha: trilha.map(([stage, shots]) => `${stage}=${shots}`).join(' → '),
  }
}

const countShots = ({ blocks }: StoryboardProfissional): number =>
  blocks.reduce((sum, { shots }) => sum + shots.length, 0)

interface Directed extends Scenes {
  storyboard: StoryboardProfissional
  diagnosticoShots: DiagnosticoShots
}

/** The directed storyboard without gaps, and its shots on the timeline. */
async function makeDirected(
  run: ScenesRun,
  alignment: AlinhamentoNarracao,
  context: DocumentaryContext,
): Promise<Directed> {
  const { slug, inWork, report } = run
  const storyboard = await directStoryboard(run, alignment, context)
  const planned = storyboard.totalShots
  const stages = { pos_director: countShots(storyboard) }

  const timeline = storyboardToTimeline(storyboard, alignment.method)
  const diagnosticoShots = compareShots(planned, stages, timeline.totalShots)
  const { desvioPct, trilha } = diagnosticoShots
  if (desvioPct > ACCEPTABLE_PCT) {
    const counts = `Shots estimados=${planned} vs finais=${timeline.totalShots}`
    const warning = `${counts} (desvio ${desvioPct.toFixed(1)}%) — trilha: ${trilha}`
    console.warn('[shot_count_mismatch]', warning)
    report(92, `Aviso: ${warning}`)
  }
  await salvarTimeline(slug, timeline, inWork)

  const durationMs = Math.round(alignment.totalDurationSec * 1000)
  const { wasRepaired, errors } = validateContinuousAudioTimeline(storyboard.blocks, durationMs)
  if (wasRepaired) {
    await saveProfessionalStoryboard(slug, storyboard, inWork)
    report(92, `Timeline reparada: ${errors.length} gap(s) corrigidos`)
  }
  const { isSynchronized, differenceMs } = validateFinalSynchronization(storyboard, durationMs)
  const sync = isSynchronized ? `sync OK (diff ${differenceMs}ms)` : `sync DIFF ${differenceMs}ms`
  report(
    91,
    `Director: ${timeline.totalShots} shots | ${countDone(storyboard)}/${storyboard.totalBlocks} blocos | ${sync}`,
  )
  return { timeline, createdAt: storyboard.createdAt, ...countPrompts(storyboard), storyboard, diagnosticoShots }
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

  const directed = storyboardMode ? await makeDirected(run, alignment, context) : null
  const { timeline, createdAt } = directed ?? (await makeTimeline(run, alignment, context))
  const narrado = { roteiro, narracao, storyboardMode }
  const feitoDe = origemDasCenas(run.narratedAt, createdAt)
  const episodio = await switchScenes(run, { ...episodioNarrado(titulo, timeline, narrado), feitoDe })
  if (run.inWork) await keepScript(run)
  if (directed) {
    await exportTimelineJson(directed.storyboard, audioAbsPath, Math.round(totalDurationSec * 1000), slug)
    await exportTimelineCsv(directed.storyboard, slug)
  }
  return {
    episodio,
    slug,
    totalDurationSec,
    totalShots: timeline.totalShots,
    shotsComErro: directed?.shotsComErro ?? 0,
    alignmentMethod: method,
    audioPath,
    storyboardMode,
    ...(directed && { diagnosticoShots: directed.diagnosticoShots }),
  }
}

/** From a script to the prompts of its pictures. What an earlier run has finished is taken over, its narration first. */
export async function runPipeline(request: PipelineRequest): Promise<RespostaPipeline> {
  const { report, signal, jobId, ...asked } = request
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
  const tarefa = { tipo: 'cenas' as const, ...(jobId && { jobId }) }
  return tarefaDaPagina(slug, tarefa, ['pipeline', asked], signal, () => emFila(`diretor:${slug}`, begin))
}
