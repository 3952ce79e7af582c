import { existsSync } from 'node:fs'
import { copyFile, rm } from 'node:fs/promises'
import path from 'node:path'
import type { StoryboardProfissional } from '@/comum/storyboard'
import type { TransicoesConfig } from '@/comum/transicoes'
import type { SynchronizationValidation } from '@/comum/video-final'
import { salvarTransicoesConfig, TRANSICOES_CONFIG_PADRAO } from '@/lib/ajustes/transicoes'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico } from '@/lib/base/json'
import { darNome, removerRestos } from '@/lib/base/pastas'
import { arquivoQV, resolverAudioPath } from '@/lib/narracao/qv-audio-pipeline'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { validateContinuousAudioTimeline } from '@/lib/storyboard/clock/audio-clock'
import { buildFrameTimeline, type FrameTimeline, retimeShots } from '@/lib/storyboard/clock/frame-timeline'
import { loadProfessionalStoryboard, saveProfessionalStoryboard, storyboardFile } from '@/lib/storyboard/record'
import { createNormalizedAudioMaster, type DecodedAudioMetadata } from './audio-master'
import { type ClipesPorShot, clipesDanificados, encontrarClipes } from './clipes-do-filme'
import { SEM_ACABAMENTO, type SynchronizationRepairResult } from './resultado'
import { validateMasterSynchronization } from './validar-sincronia'
import { filmeComAudio, substituirMaster } from './versoes'
import { muxAudioIntoVisualMaster, renderVisualMasterComTransicoes } from './visual-master'

export interface RepairSynchronizationOptions {
  /** Decodes and computes only; nothing of the project's timeline is written. */
  dryRun?: boolean
  /** Stores the new times but makes no video. */
  skipCompilation?: boolean
  skipValidation?: boolean
  transicoes?: TransicoesConfig
}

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

const acharNarracao = (slug: string): Promise<string> =>
  resolverAudioPath(slug).catch((erro) => {
    throw new Error(`${mensagemDe(erro)}. ${OUTRA_NARRACAO}`, { cause: erro })
  })

async function decodificarNarracao(origem: string, registrar: Registrar): Promise<DecodedAudioMetadata> {
  registrar('Decodificando áudio → audio_master.wav ...')
  const audio = await createNormalizedAudioMaster(origem).catch((erro) => {
    if (!/invalid data/i.test(mensagemDe(erro))) throw erro
    throw new Error(`A narração está danificada (${path.basename(origem)}). ${OUTRA_NARRACAO}`, { cause: erro })
  })
  const { formatDurationMs, audioDurationMs, differenceToCointainerMs, totalSamples, sampleRate } = audio
  registrar(`Duração container MP3: ${formatDurationMs}ms`)
  registrar(`Duração decodificada WAV: ${audioDurationMs}ms (encoder delay removido: ${differenceToCointainerMs}ms)`)
  registrar(`Samples totais: ${totalSamples} @ ${sampleRate}Hz`)
  return audio
}

/** Brings blocks and shots onto the decoded sound: blocks keep their words, shots tile them to the sample. */
function refazerTempos(storyboard: StoryboardProfissional, audio: DecodedAudioMetadata, registrar: Registrar) {
  registrar('Recalculando timeline com duração exata do WAV...')
  const { wasRepaired, errors } = validateContinuousAudioTimeline(storyboard.blocks, audio.audioDurationMs)
  registrar(
    wasRepaired ? `Timeline reparada: ${errors.length} problema(s) corrigido(s)` : 'Timeline já estava contínua.',
  )
  const shotSampleRanges = retimeShots(storyboard, audio.sampleRate)
  registrar(`${shotSampleRanges.length} shots com sample ranges calculados.`)
  const timeline = buildFrameTimeline(storyboard, audio)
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

interface Filme {
  slug: string
  timeline: FrameTimeline
  clipes: ClipesPorShot
  audio: DecodedAudioMetadata
  transicoes: TransicoesConfig
}

type Montagem = Pick<
  SynchronizationRepairResult,
  'visualMasterPath' | 'visualMasterWithAudioPath' | 'cenasCortadasDir' | 'compilacaoPulada'
>

/**
 * The film's picture, the film with its narration, and the numbered scenes. Each takes the place of what an earlier run
 * made only when it is good. Without a film the reason is told; scenes that another program holds don't spoil one.
 */
async function montar({ slug, timeline, clipes, audio, transicoes }: Filme, registrar: Registrar): Promise<Montagem> {
  const emExport = (nome: string) => path.join(pastaProjeto(slug), 'export', nome)
  const feito: Montagem = {
    visualMasterPath: null,
    visualMasterWithAudioPath: null,
    cenasCortadasDir: null,
    compilacaoPulada: null,
  }
  const [emPreparo, cenas] = [emExport('.cenas_cortadas'), emExport('cenas_cortadas')]
  const [visual, comAudio] = [emExport('visual_master.mp4'), filmeComAudio(slug)]
  const { modo } = transicoes
  try {
    for (const pasta of ['', 'export', 'animacoes', 'imagens', 'qv/metadata'])
      await removerRestos(path.join(pastaProjeto(slug), pasta))
    await rm(emPreparo, { recursive: true, force: true })
    registrar(`Compilando visual_master.mp4 com ${clipes.size} clips (transições: "${modo}")...`)
    await substituirMaster(visual, (arquivo) =>
      renderVisualMasterComTransicoes(timeline, clipes, arquivo, modo, emPreparo),
    )
    feito.visualMasterPath = visual
    registrar('visual_master.mp4 gerado.')
    registrar('Muxando com a narração...')
    await substituirMaster(comAudio, (arquivo) => muxAudioIntoVisualMaster(visual, audio.wavPath, arquivo))
    feito.visualMasterWithAudioPath = comAudio
    registrar('visual_master_with_audio.mp4 gerado.')
  } catch (erro) {
    const danificados = await clipesDanificados(clipes)
    const motivo = danificados.length
      ? `há animações danificadas (${danificados.join(', ')}). Gere o vídeo final de novo para refazê-las.`
      : mensagemDe(erro).replace(/[.\s]*$/, '.')
    registrar(`Aviso: falha na compilação: ${motivo}`)
    const guardado = existsSync(comAudio) ? ' O último vídeo pronto continua guardado.' : ''
    feito.compilacaoPulada = `A montagem do vídeo falhou: ${motivo}${guardado}`
  }
  try {
    if (!feito.visualMasterPath) return feito
    await rm(cenas, { recursive: true, force: true })
    await darNome(emPreparo, cenas)
    feito.cenasCortadasDir = cenas
    const total = timeline.shots.length
    registrar(`${clipes.size} cenas cortadas exportadas em cenas_cortadas/ (de ${total} shots no storyboard).`)
  } catch (erro) {
    registrar(`Aviso: falha ao exportar cenas cortadas: ${mensagemDe(erro)}`)
  } finally {
    await rm(emPreparo, { recursive: true, force: true }).catch(() => {})
  }
  return feito
}

async function conferir(audio: string, video: string, registrar: Registrar): Promise<SynchronizationValidation | null> {
  try {
    const validacao = await validateMasterSynchronization(audio, video)
    const { isValid, differenceMs, differenceFrames } = validacao
    registrar(`Validação: ${isValid ? 'OK' : 'FALHOU'} (diff ${differenceMs}ms / ${differenceFrames} frames)`)
    return validacao
  } catch (erro) {
    registrar(`Aviso: validação falhou: ${mensagemDe(erro)}`)
    return null
  }
}

/**
 * Makes a project's final video from its narration, its storyboard and its clips. Narration and timeline are essential:
 * their failures end the run. Whatever fails later is told in the result, and the last good file goes on.
 */
export async function repairExistingProjectSynchronization(
  slug: string,
  opcoes: RepairSynchronizationOptions = {},
): Promise<SynchronizationRepairResult> {
  const { dryRun = false, skipCompilation = false, skipValidation = false } = opcoes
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
  const audio = await decodificarNarracao(originalAudioPath, registrar)
  // Read only now and stored at once: prompts that change while a long narration is decoded must not be lost.
  const storyboard = await exigirStoryboard(slug)
  const { shotSampleRanges, timeline } = refazerTempos(storyboard, audio, registrar)
  if (!dryRun) {
    await escreverJsonAtomico(arquivoQV(slug, 'frame_timeline.json'), timeline)
    registrar('frame_timeline.json salvo.')
    storyboard.version = 'professional-visual-director-v3-sample-accurate-timeline'
    await saveProfessionalStoryboard(slug, storyboard)
    registrar(`Storyboard salvo (versão: ${storyboard.version}).`)
  }
  const clipes = await encontrarClipes(slug, timeline, !dryRun && !skipCompilation, registrar)

  const resultado: SynchronizationRepairResult = {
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
    visualMasterPath: null,
    visualMasterWithAudioPath: null,
    visualMasterFinalPath: null,
    cenasCortadasDir: null,
    validation: null,
    backupPath,
    shotSampleRanges,
    log,
    transicoesUsadas: (opcoes.transicoes ?? TRANSICOES_CONFIG_PADRAO).modo,
    ...SEM_ACABAMENTO,
  }

  if (!resultado.compilacaoPulada) {
    const transicoes = opcoes.transicoes ?? TRANSICOES_CONFIG_PADRAO
    if (opcoes.transicoes) await salvarTransicoesConfig(slug, transicoes).catch(() => {})
    Object.assign(resultado, await montar({ slug, timeline, clipes, audio, transicoes }, registrar))
    const pronto = resultado.visualMasterWithAudioPath
    resultado.visualMasterFinalPath = pronto
    if (pronto && !skipValidation) resultado.validation = await conferir(audio.wavPath, pronto, registrar)
  }
  registrar('=== REPARO CONCLUÍDO ===')
  return resultado
}
