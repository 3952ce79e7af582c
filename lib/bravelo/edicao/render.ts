import { copyFile, rm } from 'node:fs/promises'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import { gerarSRTGenerico } from '@/comum/srt'
import { calcularTransicoesDaTimeline } from '@/comum/transicoes'
import { trocarArquivo } from '@/lib/base/pastas'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { escolherFaixaPorTema } from '@/lib/bibliotecas/escolher-musica'
import { escanearBiblioteca } from '@/lib/bibliotecas/musica'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { createNormalizedAudioMaster } from '@/lib/render/audio-master'
import { desenharNoFilme } from '@/lib/render/etapas/legendas-e-marca-dagua/desenhar-no-filme'
import { prepararMarca } from '@/lib/render/etapas/legendas-e-marca-dagua/marca-dagua'
import { roteiroDasPalavras, roteiroDoSrt } from '@/lib/render/etapas/legendas-e-marca-dagua/queimar-legendas'
import { misturarMusicaDeFundo } from '@/lib/render/etapas/musica'
import { muxAudioIntoVisualMaster, renderVisualMasterComTransicoes } from '@/lib/render/visual-master'
import { quadrosDasCenas } from '../quadros'
import { comoAmbiente } from './ambientes'
import { oQueImpedeAEdicao, prepararClipes } from './clipes'
import { filtroDasCores } from './cores'
import type { PlanoEdicaoProfissional } from './plano'
import { falaDaCena, type ProjetoCanonico } from './projeto'

export interface OpcoesDaEdicao {
  /** The finished film. */
  destino: string
  /** For this run alone; it goes at the end. */
  dirTemp: string
  onStatus?: ((status: string) => void) | undefined
}

export interface ResultadoEdicaoProfissional {
  ok: boolean
  videoPath?: string
  /** What the film lacks, and why. */
  avisos: string[]
  etapasAplicadas: string[]
  /** Why the episode cannot be edited. */
  mensagemErro?: string
}

/** What all steps know, and what they tell. */
interface Obra extends Pick<ResultadoEdicaoProfissional, 'avisos' | 'etapasAplicadas'> {
  projeto: ProjetoCanonico
  plano: PlanoEdicaoProfissional
  pasta: string
  dizer: (status: string) => void
}

/** The picture of the film: its scenes, coloured and joined. */
async function montarImagem({ projeto, plano, pasta, etapasAplicadas, dizer }: Obra) {
  const { scenes, editingSettings, assets } = projeto
  const { transicoesModo: modo, atmosferaAmbiente } = editingSettings
  const ambiente = comoAmbiente(atmosferaAmbiente)
  const cores = filtroDasCores(ambiente)
  const quadros = quadrosDasCenas(scenes.map(({ durationMs }) => ({ duracao: durationMs / 1000 })))
  const totalFrames = quadros.reduce((soma, n) => soma + n, 0)

  dizer('Preparando os clipes das cenas...')
  const clipes = await prepararClipes(projeto, plano, { pasta, quadros, cores })
  const movidas = scenes.length - assets.totalClips
  const mistos = `clipes-mistos:${assets.totalClips}-pre-produzidos+${movidas}-ken-burns-protegido`
  etapasAplicadas.push(assets.totalClips ? mistos : `ken-burns-protegido:${movidas}`)

  dizer('Montando o vídeo final...')
  const shots = scenes.map(({ sceneId }, i) => ({ shotId: sceneId, durationFrames: quadros[i] ?? 0 }))
  const video = path.join(pasta, 'imagem.mp4')
  await renderVisualMasterComTransicoes({ fps: FPS, totalFrames, shots }, clipes, video, (visiveis) =>
    calcularTransicoesDaTimeline(visiveis, modo),
  )
  etapasAplicadas.push(`transicoes:${modo}`, ...(cores ? [`color-grading:${ambiente}`] : []))
  return { video, segundos: totalFrames / FPS }
}

async function escolherMusica({ projeto, avisos }: Obra) {
  const { title, script, musicSettings } = projeto
  if (musicSettings.volume <= 0) return null
  const faixas = await escanearBiblioteca()
  if (!faixas.length) {
    avisos.push('Biblioteca de música vazia/não configurada — vídeo final sem música (nunca inventa um arquivo).')
    return null
  }
  const { caminho, nome, aviso } = escolherFaixaPorTema(`${title} ${script}`, faixas, null)
  if (caminho) return { caminho, nome: nome ?? 'automatica' }
  avisos.push(`Nenhuma faixa selecionável (${aviso ?? 'sem correspondência'}) — vídeo final sem música.`)
  return null
}

async function criarSilencio(arquivo: string, segundos: number): Promise<string> {
  const silencio = ['-f', 'lavfi', '-i', 'anullsrc=r=48000:cl=mono', '-t', segundos.toFixed(3)]
  await executarFfmpeg(['-y', ...silencio, '-c:a', 'pcm_s16le', arquivo])
  return arquivo
}

/** Narration, and music under it. The picture is copied. */
async function porSom(obra: Obra, imagem: { video: string; segundos: number }): Promise<string> {
  const { projeto, pasta, avisos, etapasAplicadas, dizer } = obra
  const { narration, musicSettings } = projeto
  dizer('Sincronizando a narração...')
  const narracao = narration.audioPath && (await createNormalizedAudioMaster(narration.audioPath, pasta)).wavPath
  if (narracao) etapasAplicadas.push('narracao')
  else avisos.push('Projeto sem narration.audioPath — vídeo final sem áudio de narração.')

  const video = path.join(pasta, 'com_som.mp4')
  const musica = await escolherMusica(obra)
  if (musica) {
    dizer('Adicionando música...')
    const som = narracao || (await criarSilencio(path.join(pasta, 'silencio.wav'), imagem.segundos))
    const { volume: volumePercent, modoMixagem, duckingIntensidade } = musicSettings
    const opcoes = { volumePercent, modoMixagem, duckingIntensidade, fadeIn: true, fadeOut: true }
    await misturarMusicaDeFundo(imagem.video, video, { faixaPath: musica.caminho, ...opcoes }, { som })
    etapasAplicadas.push(`musica:${musica.nome}`)
    return video
  }
  if (!narracao) return imagem.video
  await muxAudioIntoVisualMaster(imagem.video, narracao, video)
  return video
}

/** What is written on the film, as its captions are set; nothing when there is nothing to write. */
function escreverLegendas({ projeto, avisos, etapasAplicadas }: Obra): string | undefined {
  const { captions, narrationAlignment: words, durationMs, scenes, outputSettings } = projeto
  const tela = { largura: outputSettings.larguraPx, altura: outputSettings.alturaPx }
  if (!captions.ativado) return
  if (captions.modo === 'speed' && !words.length) {
    avisos.push('Legendas ativadas mas narrationAlignment está vazio — etapa pulada (nunca estima 1/N).')
    return
  }
  if (captions.modo === 'speed') {
    etapasAplicadas.push(`legendas:speed:${words.length}-palavras`)
    return roteiroDasPalavras({ words, totalDurationMs: durationMs }, { cor: 'branco' }, tela)
  }
  const falas = scenes.map((cena) => {
    const { inicioMs, fimMs } = falaDaCena(cena)
    return { inicioSeg: inicioMs / 1000, fimSeg: fimMs / 1000, texto: cena.narrationText }
  })
  etapasAplicadas.push('legendas:normal')
  return roteiroDoSrt(gerarSRTGenerico(falas), { estilo: captions.estilo }, tela)
}

/** Captions and watermark, which share one encode. */
async function desenhar(obra: Obra, video: string): Promise<string> {
  const { projeto, pasta, avisos, etapasAplicadas, dizer } = obra
  const { watermarkAtivado, watermarkPath: arquivo, ...marca } = projeto.branding
  const roteiro = escreverLegendas(obra)
  if (roteiro) dizer('Adicionando legendas...')
  const imagem =
    watermarkAtivado && arquivo
      ? await prepararMarca(video, {
          ...{ arquivo, posicao: marca.watermarkPosicao || 'inferior-direita', margem: 4, fadeIn: false },
          ...{ tamanho: marca.watermarkTamanho || 4, opacidade: marca.watermarkOpacidade || 30, duracaoSeg: null },
        })
      : undefined
  if (imagem) {
    dizer("Aplicando marca d'água...")
    etapasAplicadas.push('marca-dagua')
  } else avisos.push("Marca-d'água: nenhum arquivo configurado para este projeto — etapa pulada.")
  if (!roteiro && !imagem) return video
  const pronto = path.join(pasta, 'pronto.mp4')
  await desenharNoFilme(video, pronto, { ...(roteiro && { roteiro }), ...(imagem && { imagem }) })
  return pronto
}

/**
 * Makes the film of an episode: its scenes in motion, joined and coloured, with narration, music, captions and watermark.
 * An episode that cannot be edited is refused before anything is written; what fails later reaches the caller.
 */
export async function renderizarEdicaoProfissional(
  projeto: ProjetoCanonico,
  plano: PlanoEdicaoProfissional,
  { destino, dirTemp: pasta, onStatus: dizer = () => {} }: OpcoesDaEdicao,
): Promise<ResultadoEdicaoProfissional> {
  const avisos = [...plano.avisos]
  const etapasAplicadas: string[] = []
  const mensagemErro = await oQueImpedeAEdicao(projeto)
  if (mensagemErro) return { ok: false, avisos, etapasAplicadas, mensagemErro }

  const obra: Obra = { projeto, plano, pasta, avisos, etapasAplicadas, dizer }
  try {
    await criarPasta(pasta)
    const comSom = await porSom(obra, await montarImagem(obra))
    avisos.push(
      'SFX: nenhum catálogo de assets de SFX foi conectado a este render — etapa pulada (nunca inventa efeito sonoro).',
    )
    const pronto = await desenhar(obra, comSom)
    await trocarArquivo(destino, (temporario) => copyFile(pronto, temporario))
    dizer('Vídeo pronto.')
    return { ok: true, videoPath: destino, avisos, etapasAplicadas }
  } finally {
    await rm(pasta, { recursive: true, force: true }).catch(() => {})
  }
}
