import path from 'node:path'
import { ESCOLHA_APROXIMADA, type EscolhaFaixaAutomatica } from '@/comum/bibliotecas'
import type { MusicaConfig } from '@/comum/edicao'
import { mensagemDe } from '@/lib/base/erro-app'
import { descartar, pastaTemporaria } from '@/lib/base/pastas'
import { escolherFaixaAutomaticaParaProjeto } from '@/lib/bibliotecas/escolher-musica'
import { medirDuracaoMidiaSeg } from '@/lib/ffmpeg/duracao'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS, validarArquivoAudio } from '@/lib/ffmpeg/sondas'
import { readDecodedAudioMetadata } from '@/lib/render/audio-master'
import type { Etapa } from '@/lib/render/etapa'
import { semSilencioInicial } from './introducao/sons'
import { FORMATO_DA_MIXAGEM, mixar, type Sons, TAXA, trocarSom } from './mixagem'

export interface OpcoesMusicaDeFundo
  extends Partial<
    Pick<
      MusicaConfig,
      'duckingIntensidade' | 'duckingAttackMs' | 'duckingReleaseMs' | 'fadeIn' | 'fadeOut' | 'ignorarSilencioInicial'
    >
  > {
  faixaPath: string
  volumePercent: number
  /** "ducking" lowers the music under the voice; any other keeps its level. */
  modoMixagem: string
  limiterAtivado?: boolean
  /** Silence before the music. */
  atrasoInicialSeg?: number
  /** Whether a track that is too short comes again. */
  loopEnabled?: boolean
}

/** A track that would come more often is no music: it ends. */
const VEZES_NO_MAXIMO = 60

/** A track's length and the part of it that passes into its own beginning, in samples. */
function medirLaco(faixa: number): { passagem: number; volta: number } {
  const passagem = Math.round(Math.max(0.05 * TAXA, Math.min(1.5 * TAXA, 0.15 * faixa, faixa / 2)))
  return { passagem, volta: faixa - passagem }
}

/** What FFmpeg reads of a track, and how that leads to [faixa]. */
interface FaixaPronta {
  entradas: string[]
  filtros: string[]
  amostras: number
}

/**
 * A track as long as the film needs it. To come again it passes softly into its own beginning: that round is made once
 * and played over and over, which takes no more memory for an hour than for a minute.
 */
async function prepararFaixa(opcoes: OpcoesMusicaDeFundo, duracaoSeg: number, pasta: string): Promise<FaixaPronta> {
  const { faixaPath, ignorarSilencioInicial, loopEnabled = true } = opcoes
  const arquivo = path.join(pasta, 'faixa.wav')
  const filtros = [...(ignorarSilencioInicial ? [semSilencioInicial(0, -50)] : []), FORMATO_DA_MIXAGEM].join()
  const limiteMs = limiteDoFilmeMs(duracaoSeg)
  // A second more, for the rounding of a track that is as long as the film.
  const ateOFim = ['-af', filtros, '-t', `${duracaoSeg + 1}`, '-c:a', 'pcm_s16le']
  await executarFfmpeg(['-y', ...SEM_LISTAS, '-i', faixaPath, '-map', '0:a:0', ...ateOFim, arquivo], { limiteMs })
  const { totalSamples: faixa } = await readDecodedAudioMetadata(arquivo)
  if (!faixa) throw new Error('A faixa de música só tem silêncio.')
  const pedidas = Math.round(duracaoSeg * TAXA)
  const inteira = { entradas: ['-i', arquivo], filtros: ['[1:a]anull[faixa]'], amostras: Math.min(faixa, pedidas) }
  const { passagem, volta } = medirLaco(faixa)
  if (!loopEnabled || faixa >= pedidas || volta <= 0) return inteira

  const rodada = path.join(pasta, 'volta.wav')
  const laco = `[0:a][1:a]acrossfade=ns=${passagem}:c1=tri:c2=tri,atrim=start_sample=${passagem}:end_sample=${faixa}`
  await executarFfmpeg(['-y', '-i', arquivo, '-i', arquivo, '-filter_complex', laco, '-c:a', 'pcm_s16le', rodada])
  return {
    entradas: ['-i', arquivo, '-stream_loop', `${VEZES_NO_MAXIMO}`, '-i', rodada],
    filtros: [`[1:a]atrim=end_sample=${passagem}[inicio]`, '[inicio][2:a]concat=n=2:v=0:a=1[faixa]'],
    amostras: Math.min(pedidas, faixa + (VEZES_NO_MAXIMO - 1) * volta),
  }
}

/** Lays music under a sound. */
export async function mixarMusica(som: string, opcoes: OpcoesMusicaDeFundo, mixagem: string): Promise<void> {
  const { atrasoInicialSeg = 0, limiterAtivado = true, loopEnabled = true } = opcoes
  const totalSeg = await medirDuracaoMidiaSeg(som)
  const atrasoSeg = Math.min(Math.max(0, atrasoInicialSeg), totalSeg)
  const espacoSeg = totalSeg - atrasoSeg
  const pasta = await pastaTemporaria(path.dirname(mixagem), 'musica')
  try {
    const { entradas, filtros, amostras } = await prepararFaixa(opcoes, espacoSeg, pasta)
    const fimSeg = loopEnabled ? espacoSeg : amostras / TAXA
    const musica = [
      `[faixa]atrim=end_sample=${amostras}`,
      `volume=${(Math.max(0, opcoes.volumePercent) / 100).toFixed(4)}`,
      ...(opcoes.fadeIn ? ['afade=t=in:st=0:d=2'] : []),
      ...(opcoes.fadeOut ? [`afade=t=out:st=${Math.max(0, fimSeg - 3).toFixed(3)}:d=3`] : []),
      ...(atrasoSeg ? [`adelay=delays=${Math.round(1000 * atrasoSeg)}:all=1`] : []),
    ]
    const { duckingIntensidade = 0, duckingAttackMs = 110, duckingReleaseMs = 600 } = opcoes
    const ratio = 2 + (Math.min(100, Math.max(0, duckingIntensidade)) / 100) * 12
    const ducking = `threshold=0.05:ratio=${ratio.toFixed(2)}:attack=${duckingAttackMs}:release=${duckingReleaseMs}`
    const camada = {
      entradas,
      filtros: [...filtros, `${musica.join()}[camada]`],
      limiterAtivado,
      ...(opcoes.modoMixagem === 'ducking' && { ducking }),
    }
    await mixar(som, camada, mixagem)
  } finally {
    await descartar(pasta)
  }
}

/** Gives a film background music, as long as the film is. */
export async function misturarMusicaDeFundo(
  video: string,
  saida: string,
  opcoes: OpcoesMusicaDeFundo,
  sons?: Sons,
): Promise<void> {
  const validacao = await validarArquivoAudio(opcoes.faixaPath)
  if (!validacao.valido) throw new Error(validacao.erro)
  await trocarSom(video, saida, (som, mixagem) => mixarMusica(som, opcoes, mixagem), sons).catch((cause) => {
    throw new Error(`Falha ao mixar música de fundo (FFmpeg): ${mensagemDe(cause)}`, { cause })
  })
}

const SEM_FAIXA: EscolhaFaixaAutomatica = {
  ...{ caminho: null, nome: null, motivo: null, aproximada: false, aviso: null, origem: null },
}

async function escolherFaixaManual(arquivo: string | null): Promise<EscolhaFaixaAutomatica> {
  if (!arquivo) return { ...SEM_FAIXA, aviso: 'Nenhum arquivo de música selecionado no modo Manual.' }
  const validacao = await validarArquivoAudio(arquivo)
  if (validacao.valido) return { ...SEM_FAIXA, caminho: arquivo, nome: path.basename(arquivo) }
  const sumiu = 'A faixa de música salva não existe mais no caminho indicado — compilando somente com a narração.'
  return { ...SEM_FAIXA, aviso: validacao.erro.includes('não encontrado') ? sumiu : validacao.erro }
}

/** The track that the project's settings show and play; only without one is a new one picked. */
async function escolherFaixaAutomatica(slug: string, config: MusicaConfig): Promise<EscolhaFaixaAutomatica> {
  const { ultimaFaixaAutomatica: caminho, ultimaFaixaAutomaticaMotivo: motivo = null } = config
  if (!caminho || !(await validarArquivoAudio(caminho)).valido) return escolherFaixaAutomaticaParaProjeto(slug)
  const origem = config.ultimaFaixaAutomaticaOrigem ?? null
  const aproximada = motivo === ESCOLHA_APROXIMADA
  return { caminho, nome: path.basename(caminho), motivo, aproximada, aviso: null, origem }
}

export interface ResultadoMusicaNoMaster extends Pick<EscolhaFaixaAutomatica, 'motivo' | 'aproximada' | 'origem'> {
  aplicouMusica: boolean
  faixaUsada: string | null
  /** Where the track lies that is heard. */
  faixaPath: string | null
  /** Why there is no music; null also when none is wanted. */
  aviso: string | null
}

const SEM_MUSICA: ResultadoMusicaNoMaster = {
  ...{
    aplicouMusica: false,
    faixaUsada: null,
    faixaPath: null,
    motivo: null,
    aproximada: false,
    aviso: null,
    origem: null,
  },
}

/** Gives a film the music that its project's settings ask for. What is wrong with the track or the mix is told. */
export async function aplicarMusicaNoMaster(
  slug: string,
  video: string,
  saida: string,
  config: MusicaConfig,
  limiterAtivado = true,
  atrasoInicialSeg = 0,
  sons?: Sons,
): Promise<ResultadoMusicaNoMaster> {
  const { modo, arquivoManual, volume: volumePercent } = config
  if (modo === 'desligada') return SEM_MUSICA
  const escolha = await (modo === 'manual' ? escolherFaixaManual(arquivoManual) : escolherFaixaAutomatica(slug, config))
  const { caminho: faixaPath, nome: faixaUsada, motivo, aproximada, origem } = escolha
  if (!faixaPath) return { ...SEM_MUSICA, aviso: escolha.aviso ?? 'Música indisponível.' }
  try {
    const opcoes = { ...config, faixaPath, volumePercent, limiterAtivado, atrasoInicialSeg }
    await misturarMusicaDeFundo(video, saida, opcoes, sons)
    return { aplicouMusica: true, faixaUsada, faixaPath, motivo, aproximada, aviso: null, origem }
  } catch (erro) {
    return { ...SEM_MUSICA, aviso: mensagemDe(erro) }
  }
}

export const musica: Etapa = {
  campoDoAviso: 'musicaAviso',
  avisar: (motivo) => `falha ao aplicar música: ${motivo}`,
  async aplicar(filme, { slug, opcoes, pastaExport, pastaDeTrabalho, registrar }) {
    const { musica: config, preMix } = opcoes
    if (!config || config.modo === 'desligada') return {}
    registrar(`Aplicando música de fundo (modo "${config.modo}", mixagem "${config.modoMixagem}")...`)
    const video = path.join(pastaExport, 'visual_master_with_music.mp4')
    const mixagem = path.join(pastaDeTrabalho, 'musica.wav')
    const { aplicouMusica, faixaUsada, faixaPath, motivo, aproximada, aviso } = await aplicarMusicaNoMaster(
      ...([slug, filme.video, video, config, preMix?.limiterAtivado, filme.inicioMs / 1000] as const),
      { som: filme.som, mixagem },
    )
    const escolha = { musicaMotivo: motivo, musicaAproximada: aproximada, musicaAviso: aviso }
    if (!aplicouMusica) {
      registrar(`Aviso: música não aplicada: ${aviso}`)
      return { relato: escolha }
    }
    registrar(`visual_master_with_music.mp4 gerado (faixa: "${faixaUsada}"${motivo ? ` — ${motivo}` : ''}).`)
    return {
      filme: {
        ...{ ...filme, video, som: mixagem, mixagens: { ...filme.mixagens, musica: mixagem } },
        ...(faixaPath && { faixaDaMusica: faixaPath }),
      },
      relato: { ...escolha, visualMasterWithMusicPath: video, musicaFaixaUsada: faixaUsada },
    }
  },
}
