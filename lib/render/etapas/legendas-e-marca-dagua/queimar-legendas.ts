import { isUtf8 } from 'node:buffer'
import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { escaparAss, QUEBRA_ASS, roteiroAss, tempoAssCortado } from '@/comum/ass'
import { ALTURA, LARGURA } from '@/comum/constantes'
import {
  CORES_LEGENDA,
  ESTILO_SPEED,
  ESTILOS_LEGENDA,
  type EstiloLegenda,
  type LegendaConfig,
  partesDaLegenda,
  repartirNoTempo,
} from '@/comum/legendas'
import type { TemposPalavras } from '@/comum/narracao'
import { adiarSrt, lerCuesSrt } from '@/comum/srt'
import { mensagemDe } from '@/lib/base/erro-app'
import { trocarArquivo } from '@/lib/base/pastas'
import { lerResolucaoVideo } from '@/lib/ffmpeg/sondas'
import { desenharNoFilme } from './desenhar-no-filme'

interface Tamanho {
  largura: number
  altura: number
}

interface Falas {
  startMs: number
  endMs: number
  /** The lines, as they are shown. */
  linhas: string[]
}

/** How wide a letter is, as a share of the font's size. */
const LARGURA_DA_LETRA = 0.52
const LARGURA_DA_MAIUSCULA = 0.62
const LETRAS_POR_LINHA_NO_MINIMO = 20

interface Aparencia {
  cor?: LegendaConfig['cor'] | undefined
  offsetMs?: number | undefined
}

function escreverRoteiro(
  falas: Falas[],
  estilo: EstiloLegenda,
  tamanho: number,
  { largura, altura }: Tamanho,
  { cor = 'branco', offsetMs = 0 }: Aparencia,
): string {
  const { nome, fonte, negrito, margens, corContorno, larguraContorno, sombra } = estilo
  const lateral = Math.round(margens.lateral * largura)
  const larguraDaLetra = estilo === ESTILO_SPEED ? LARGURA_DA_MAIUSCULA : LARGURA_DA_LETRA
  /** A word that is wider than the picture is written smaller. */
  const caber = (linhas: string[]) => {
    const maior = Math.max(...linhas.map((linha) => linha.length))
    const cabe = Math.floor((largura - lateral) / (larguraDaLetra * maior))
    return cabe < tamanho ? `{\\fs${cabe}}` : ''
  }
  return roteiroAss({
    titulo: `Legendas ${nome} (Dududozu Varuri)`,
    largura,
    altura,
    estilo: {
      ...{ fonte, tamanho, negrito, larguraContorno, sombra },
      cor: CORES_LEGENDA[cor].cor,
      contorno: corContorno,
      alinhamento: 2,
      margens: { esquerda: lateral, direita: lateral, vertical: Math.round(margens.inferior * altura) },
    },
    eventos: falas
      .filter(({ startMs, endMs }) => endMs > startMs)
      .map(({ startMs, endMs, linhas }) => ({
        inicio: tempoAssCortado(startMs + offsetMs),
        fim: tempoAssCortado(endMs + offsetMs),
        texto: caber(linhas) + linhas.map(escaparAss).join(QUEBRA_ASS),
      })),
  })
}

const SEM_LEGENDA_VALIDA = 'O arquivo SRT não contém nenhuma legenda válida'

/** What a SubRip text shows, in a style, on a picture of this size. */
export function roteiroDoSrt(
  srt: string,
  { estilo, ...aparencia }: Aparencia & Pick<LegendaConfig, 'estilo'>,
  tela: Tamanho,
): string {
  const cues = lerCuesSrt(srt)
  if (!cues.length) throw new Error(`${SEM_LEGENDA_VALIDA} — nada para queimar.`)
  const escolhido = ESTILOS_LEGENDA[estilo]
  // On an upright picture the shortest line would not fit otherwise.
  const maior = (0.86 * tela.largura) / (LARGURA_DA_LETRA * LETRAS_POR_LINHA_NO_MINIMO)
  const tamanho = Math.min(Math.round(escolhido.tamanho * tela.altura), Math.floor(maior))
  const limite = Math.floor((0.86 * tela.largura) / (LARGURA_DA_LETRA * tamanho))
  const falas = cues.flatMap(({ texto, ...tempos }) => repartirNoTempo(tempos, partesDaLegenda(texto, limite)))
  return escreverRoteiro(falas, escolhido, tamanho, tela, aparencia)
}

type Palavras = Pick<TemposPalavras, 'words' | 'totalDurationMs'>

const MINIMO_DA_PALAVRA_MS = 220

/** One word at a time, each as long as it is spoken, but never too short to be read while there is room. */
export function roteiroDasPalavras({ words, totalDurationMs }: Palavras, aparencia: Aparencia, tela: Tamanho): string {
  if (!words.length) throw new Error('Nenhum timestamp por palavra disponível — nada para queimar.')
  const falas = words.map(({ word, startMs, endMs }, i) => ({
    startMs,
    endMs: Math.min(Math.max(endMs, startMs + MINIMO_DA_PALAVRA_MS), words[i + 1]?.startMs ?? totalDurationMs),
    linhas: [/[a-zà-ú]/i.test(word) ? word.toUpperCase() : word],
  }))
  return escreverRoteiro(falas, ESTILO_SPEED, Math.round(ESTILO_SPEED.tamanho * tela.altura), tela, aparencia)
}

/**
 * The picture that a script is written for. It has the film's shape but always the same height, so that outlines and
 * shadows, which have fixed sizes, grow with the film as its letters do.
 */
export const tamanhoDaTela = (video: string): Promise<Tamanho> =>
  lerResolucaoVideo(video).then(
    ({ largura, altura }) => ({ largura: Math.round((ALTURA * largura) / altura), altura: ALTURA }),
    () => ({ largura: LARGURA, altura: ALTURA }),
  )

/** Writes a script of subtitles into a film. */
export const queimarRoteiro = (video: string, roteiro: string, saida: string): Promise<void> =>
  desenharNoFilme(video, saida, { roteiro }).catch((cause) => {
    throw new Error(`Falha ao queimar legendas no vídeo (FFmpeg): ${mensagemDe(cause)}`, { cause })
  })

/** The text of a SubRip file, whichever way its program writes accents. */
export async function lerArquivoSrt(caminho: string): Promise<string> {
  const bytes = await readFile(caminho)
  const marca = bytes.toString('hex', 0, 2)
  const codificacao = marca === 'fffe' ? 'utf-16le' : marca === 'feff' ? 'utf-16be' : 'windows-1252'
  return new TextDecoder(isUtf8(bytes) ? 'utf-8' : codificacao).decode(bytes)
}

interface Pedido extends Aparencia, Pick<LegendaConfig, 'estilo'> {
  videoPath: string
  srtPath: string
  saida: string
}

/** Burns a SubRip file into a video. */
export async function queimarLegendasSRT({ videoPath, srtPath, saida, ...aparencia }: Pedido): Promise<void> {
  const [srt, tela] = await Promise.all([lerArquivoSrt(srtPath), tamanhoDaTela(videoPath)])
  await queimarRoteiro(videoPath, roteiroDoSrt(srt, aparencia, tela), saida)
}

/** Lays a copy of the subtitles beside an export, on the clock of its film, and gives its path. */
export async function exportarSRTSeparado(srt: string, pasta: string, atrasoMs = 0): Promise<string> {
  const destino = path.join(pasta, 'legenda.srt')
  const legendas = adiarSrt(await lerArquivoSrt(srt), atrasoMs)
  if (!lerCuesSrt(legendas).length) throw new Error(SEM_LEGENDA_VALIDA)
  await trocarArquivo(destino, (temporario) => writeFile(temporario, legendas))
  return destino
}
