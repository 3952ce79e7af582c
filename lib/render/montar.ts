import { existsSync } from 'node:fs'
import path from 'node:path'
import { calcularTransicoesDaTimeline } from '@/comum/transicoes'
import type { SynchronizationValidation } from '@/comum/video-final'
import { TRANSICOES_CONFIG_PADRAO } from '@/lib/ajustes/transicoes'
import { mensagemDe } from '@/lib/base/erro-app'
import { descartar, removerRestos } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { noQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { cenasCortadas } from './cenas-cortadas'
import { clipesDanificados } from './clipes-do-filme'
import { type Etapa, type Filme, type Obra, percorrer, type Relato } from './etapa'
import { ACABAMENTO, ANTES_DO_SOM } from './etapas'
import { validateMasterSynchronization } from './validar-sincronia'
import { COM_AUDIO, filmeComAudio, substituirMaster } from './versoes'
import { muxAudioIntoVisualMaster, renderVisualMasterComTransicoes } from './visual-master'

async function prepararPastas({ slug, pastaDeTrabalho }: Obra): Promise<void> {
  for (const pasta of ['', 'export', 'animacoes', 'imagens', noQV('metadata')])
    await removerRestos(path.join(pastaProjeto(slug), pasta))
  await descartar(pastaDeTrabalho)
  await criarPasta(pastaDeTrabalho)
}

/** The film's picture by itself, on the narration's clock. */
export async function fazerImagem({
  opcoes,
  timeline,
  clipes,
  narracao,
  pastaExport,
  registrar,
}: Obra): Promise<Filme> {
  const video = path.join(pastaExport, 'visual_master.mp4')
  const { modo } = opcoes.transicoes ?? TRANSICOES_CONFIG_PADRAO
  registrar(`Compilando visual_master.mp4 com ${clipes.size} clips (transições: "${modo}")...`)
  await substituirMaster(video, (arquivo) =>
    renderVisualMasterComTransicoes(timeline, clipes, arquivo, (shots) =>
      calcularTransicoesDaTimeline(shots, modo, timeline.fps),
    ),
  )
  registrar('visual_master.mp4 gerado.')
  return { video, som: narracao.wavPath, inicioMs: 0, mixagens: {} }
}

async function juntarSom(filme: Filme, { pastaExport, registrar }: Obra): Promise<Filme> {
  const video = path.join(pastaExport, COM_AUDIO)
  registrar('Muxando com a narração...')
  await substituirMaster(video, (arquivo) => muxAudioIntoVisualMaster(filme.video, filme.som, arquivo))
  registrar('visual_master_with_audio.mp4 gerado.')
  return { ...filme, video }
}

/** Why there is no film, in a sentence that also tells what the project still has. */
async function explicar(erro: unknown, { slug, clipes, registrar }: Obra): Promise<string> {
  const danificados = await clipesDanificados(clipes)
  const motivo = danificados.length
    ? `há animações danificadas (${danificados.join(', ')}). Gere o vídeo final de novo para refazê-las.`
    : mensagemDe(erro).replace(/[.\s]*$/, '.')
  registrar(`Aviso: falha na compilação: ${motivo}`)
  const guardado = existsSync(filmeComAudio(slug)) ? ' O último vídeo pronto continua guardado.' : ''
  return `A montagem do vídeo falhou: ${motivo}${guardado}`
}

async function conferir({ som, video }: Filme, { registrar }: Obra): Promise<SynchronizationValidation | null> {
  try {
    const validacao = await validateMasterSynchronization(som, video)
    const { isValid, differenceMs, differenceFrames } = validacao
    registrar(`Validação: ${isValid ? 'OK' : 'FALHOU'} (diff ${differenceMs}ms / ${differenceFrames} frames)`)
    return validacao
  } catch (erro) {
    registrar(`Aviso: validação falhou: ${mensagemDe(erro)}`)
    return null
  }
}

/** The stages that a film goes through before its sound is joined to it, and after. */
interface Etapas {
  antesDoSom: Etapa[]
  acabamento: Etapa[]
}

/** Leads a picture to the finished film. What is known by then stands in `relato`, also when the sound can't be joined. */
export async function acabar(imagem: Filme, obra: Obra, { antesDoSom, acabamento }: Etapas, relato: Relato) {
  const comInicio = await percorrer(antesDoSom, imagem, obra)
  Object.assign(relato, comInicio.relato)
  const comSom = await juntarSom(comInicio.filme, obra)
  relato.visualMasterWithAudioPath = comSom.video
  const pronto = await percorrer(acabamento, comSom, obra)
  Object.assign(relato, pronto.relato)
  relato.visualMasterFinalPath = pronto.filme.video
  return { comSom, filme: pronto.filme, avisos: [...comInicio.avisos, ...pronto.avisos] }
}

/**
 * Makes the film. Only its picture and the joining of the sound are essential: without them the reason is told. From
 * then on there is a film, which every stage may better and none can lose. Each file takes the place of what an earlier
 * run made only when it is good.
 */
export async function montar(obra: Obra): Promise<Relato> {
  const relato: Relato = {}
  let filme: Filme | null = null
  try {
    await prepararPastas(obra)
    filme = await fazerImagem(obra)
    relato.visualMasterPath = filme.video
    const { comSom } = await acabar(filme, obra, { antesDoSom: ANTES_DO_SOM, acabamento: ACABAMENTO }, relato)
    if (!obra.opcoes.skipValidation) relato.validation = await conferir(comSom, obra)
  } catch (erro) {
    relato.compilacaoPulada = await explicar(erro, obra)
  }
  // Last, and also where only the sound could not be joined: they need nothing but the clips.
  if (filme) Object.assign(relato, (await percorrer([cenasCortadas], filme, obra)).relato)
  await descartar(obra.pastaDeTrabalho)
  return relato
}
