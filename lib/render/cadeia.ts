import { copyFile } from 'node:fs/promises'
import path from 'node:path'
import type { Cena } from '@/comum/episodio'
import type { StoryboardProfissional } from '@/comum/storyboard'
import type { SynchronizationRepairResult } from '@/comum/video-final'
import { fixarSecoes } from '@/lib/ajustes/stores'
import { TRANSICOES_CONFIG_PADRAO } from '@/lib/ajustes/transicoes'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico } from '@/lib/base/json'
import { resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { carregarProjeto } from '@/lib/storage/projetos'
import { timeFilm } from '@/lib/storyboard/clock/frame-timeline'
import { loadProfessionalStoryboard, saveProfessionalStoryboard, storyboardFile } from '@/lib/storyboard/record'
import { createNormalizedAudioMaster, type DecodedAudioMetadata } from './audio-master'
import { encontrarClipes } from './clipes-do-filme'
import type { RepairSynchronizationOptions } from './etapa'
import { montar } from './montar'
import { NADA_FEITO } from './sync-report'

type Registrar = (linha: string) => void

async function exigirStoryboard(slug: string): Promise<StoryboardProfissional> {
  const storyboard = await loadProfessionalStoryboard(slug)
  if (storyboard) return storyboard
  throw new Error(`Storyboard não encontrado para slug "${slug}"`)
}

/** The storyboard as it was before this run, beside the one that the run writes. */
async function guardarStoryboard(slug: string, registrar: Registrar): Promise<string> {
  const arquivo = storyboardFile(slug)
  const copia = `${arquivo}.backup-${Date.now()}.json`
  await copyFile(arquivo, copia).then(
    () => registrar(`Backup: ${path.basename(copia)}`),
    () => registrar('Aviso: não foi possível fazer backup do checkpoint (arquivo ainda não existe?)'),
  )
  return copia
}

const OUTRA_NARRACAO = 'Recoloque o arquivo ou gere a narração de novo.'

export const acharNarracao = (slug: string): Promise<string> =>
  resolverAudioPath(slug).catch((erro) => {
    throw new Error(`${mensagemDe(erro)}. ${OUTRA_NARRACAO}`, { cause: erro })
  })

export async function decodificarNarracao(origem: string, registrar: Registrar): Promise<DecodedAudioMetadata> {
  registrar('Decodificando áudio → audio_master.wav ...')
  const audio = await createNormalizedAudioMaster(origem).catch((erro) => {
    if (!/invalid data|danificado/i.test(mensagemDe(erro))) throw erro
    throw new Error(`A narração está danificada (${path.basename(origem)}). ${OUTRA_NARRACAO}`, { cause: erro })
  })
  const { formatDurationMs, audioDurationMs, differenceToCointainerMs, totalSamples, sampleRate } = audio
  registrar(`Duração container MP3: ${formatDurationMs}ms`)
  registrar(`Duração decodificada WAV: ${audioDurationMs}ms (encoder delay removido: ${differenceToCointainerMs}ms)`)
  registrar(`Samples totais: ${totalSamples} @ ${sampleRate}Hz`)
  return audio
}

function refazerTempos(
  storyboard: StoryboardProfissional,
  cenas: Cena[],
  audio: DecodedAudioMetadata,
  registrar: Registrar,
) {
  registrar('Recalculando timeline com duração exata do WAV...')
  const { continuity, shotSampleRanges, timeline } = timeFilm(storyboard, cenas, audio)
  const { wasRepaired, errors } = continuity
  registrar(
    wasRepaired ? `Timeline reparada: ${errors.length} problema(s) corrigido(s)` : 'Timeline já estava contínua.',
  )
  registrar(`${shotSampleRanges.length} shots com sample ranges calculados.`)
  registrar(`Frame timeline: ${timeline.totalFrames} frames @ 30fps`)
  return { shotSampleRanges, timeline }
}

function motivoParaNaoCompilar(
  { dryRun, skipCompilation }: RepairSynchronizationOptions,
  encontrados: number,
  totalShots: number,
): string | null {
  if (dryRun) return 'dryRun pedido explicitamente — nenhum vídeo é gerado nesse modo (diagnóstico only).'
  if (skipCompilation) {
    return 'skipCompilation pedido explicitamente — só a timeline foi redistribuída, sem gerar vídeo (use o botão principal pra compilar de verdade).'
  }
  if (encontrados) return null
  return `Nenhum clipe animado encontrado em animacoes/ (0 de ${totalShots} shots) — gere as animações Ken Burns antes de compilar. Nenhum vídeo foi produzido.`
}

/**
 * Keeps the settings that a film is made with in its project: the user may go on to change them while it is made. The
 * signature's stay as they are, so that a new logo of the channel comes through.
 */
async function guardarAjustes(slug: string, opcoes: RepairSynchronizationOptions): Promise<void> {
  const { abertura, legendas: legenda, marcaDagua, musica, preMix, sfx, transicoes } = opcoes
  const secoes = { abertura, legenda, marcaDagua, musica, preMix, sfx, transicoes }
  await fixarSecoes(slug, secoes).catch(() => {}) // a film is worth more than its settings
}

/**
 * Makes a project's final video from its narration, its storyboard and its clips. Narration and timeline are essential:
 * their failures end the run. Whatever fails later is told in the result, and the last good file goes on.
 */
export async function repairExistingProjectSynchronization(
  slug: string,
  opcoes: RepairSynchronizationOptions = {},
): Promise<SynchronizationRepairResult> {
  const { dryRun = false, skipCompilation = false } = opcoes
  const log: string[] = []
  const registrar = (linha: string) => {
    console.log(`[Repair ${slug}] ${linha}`)
    log.push(linha)
  }

  registrar('=== AUDIO MASTER TIMELINE REBUILDER ===')
  const originalAudioPath = await acharNarracao(slug)
  registrar(`Áudio encontrado: ${originalAudioPath}`)
  await exigirStoryboard(slug)
  const backupPath = await guardarStoryboard(slug, registrar)
  if (!dryRun && !skipCompilation) await guardarAjustes(slug, opcoes)
  const audio = await decodificarNarracao(originalAudioPath, registrar)
  // Read only now and stored at once: prompts that change while a long narration is decoded must not be lost.
  const storyboard = await exigirStoryboard(slug)
  const cenas = (await carregarProjeto(slug))?.episodio?.cenas ?? []
  const { shotSampleRanges, timeline } = refazerTempos(storyboard, cenas, audio, registrar)
  if (!dryRun) {
    await escreverJsonAtomico(arquivoQV(slug, 'frame_timeline.json'), timeline)
    registrar('frame_timeline.json salvo.')
    storyboard.version = 'professional-visual-director-v3-sample-accurate-timeline'
    await saveProfessionalStoryboard(slug, storyboard)
    registrar(`Storyboard salvo (versão: ${storyboard.version}).`)
  }
  const clipes = await encontrarClipes(slug, timeline, !dryRun && !skipCompilation, registrar)

  const resultado: SynchronizationRepairResult = {
    ...NADA_FEITO,
    slug,
    originalAudioPath,
    audioMasterWavPath: audio.wavPath,
    audioDurationMsBefore: audio.formatDurationMs,
    audioDurationMsAfter: audio.audioDurationMs,
    differenceMsBefore: audio.differenceToCointainerMs,
    storyboardUpdated: !dryRun,
    clipsNormalized: clipes.size,
    clipsSkipped: timeline.shots.length - clipes.size,
    compilacaoPulada: motivoParaNaoCompilar(opcoes, clipes.size, storyboard.totalShots),
    backupPath,
    shotSampleRanges,
    log,
    transicoesUsadas: (opcoes.transicoes ?? TRANSICOES_CONFIG_PADRAO).modo,
  }

  if (!resultado.compilacaoPulada) {
    const pastaExport = path.join(pastaProjeto(slug), 'export')
    const pastaDeTrabalho = path.join(pastaExport, '.montagem')
    const obra = { slug, opcoes, timeline, clipes, narracao: audio, pastaExport, pastaDeTrabalho, registrar }
    Object.assign(resultado, await montar(obra))
  }
  registrar('=== REPARO CONCLUÍDO ===')
  return resultado
}
