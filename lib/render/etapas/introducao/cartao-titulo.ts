import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { FPS } from '@/comum/constantes'
import type { AberturaConfig } from '@/comum/edicao'
import { criarPasta } from '@/lib/base/pastas-do-pedido'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { comGrafo } from '@/lib/ffmpeg/filtros'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { type Cartao, desenharNoPreto } from './cartao-preto'
import { type CliqueTeclado, detectarCliquesTeclado } from './cliques-teclado'
import { roteiroDaAbertura, type TemposDaAbertura, temposDaAbertura } from './letreiro'
import { semSilencioInicial } from './sons'

export interface AberturaRenderizada extends Cartao {
  /** How many keystrokes are heard. */
  cliquesReais: number
  /** They are single ones found in the recording. */
  cliquesDoPool: boolean
  tecladoArquivo: string | null
}

interface Sons {
  /** A recording of typing. */
  teclado: string | null
  /** What is heard when the card turns black. */
  boom: string | null
}

/** A piece of a recording, and where it is heard. */
interface Toque {
  inicio: number
  duracao: number
  aosMs: number
}

/** One keystroke for each letter of the title; blanks take the deep ones, and are silent where there is none. */
function distribuirToques(titulo: string, digitacao: number, cliques: CliqueTeclado[]): Toque[] {
  const passo = digitacao / titulo.length
  const qualquer = { inicioSeg: 0.02, duracaoSeg: Math.max(0.02, Math.min(0.08, 0.85 * passo)) }
  const leves = cliques.filter(({ grave }) => !grave)
  const deLetras = cliques.length ? (leves.length ? leves : cliques) : [qualquer]
  const deEspacos = cliques.filter(({ grave }) => grave)
  const vez = { letras: 0, espacos: 0 }
  return titulo.split('').flatMap((letra, k) => {
    const clique =
      letra === ' ' ? deEspacos[vez.espacos++ % deEspacos.length] : deLetras[vez.letras++ % deLetras.length]
    if (!clique) return []
    return [{ inicio: clique.inicioSeg, duracao: clique.duracaoSeg, aosMs: Math.round(k * passo * 1000) }]
  })
}

/** Fades that keep a cut sound from cracking, then its place. */
const colocar = (duracao: number, fade: number, fadeFinal: number, aosMs: number): string =>
  [
    `asetpts=PTS-STARTPTS,afade=t=in:d=${fade.toFixed(4)}`,
    `afade=t=out:st=${Math.max(0, duracao - fadeFinal).toFixed(4)}:d=${fadeFinal.toFixed(4)}`,
    `adelay=delays=${aosMs}:all=1`,
  ].join()

function grafoDoSom(toques: Toque[], comBoom: boolean, { corte, total }: TemposDaAbertura): string {
  const filtros = toques.map(({ inicio, duracao, aosMs }, k) => {
    const recorte = `atrim=${inicio.toFixed(4)}:${(inicio + duracao).toFixed(4)}`
    const fade = Math.min(0.004, duracao / 3)
    return `[tk${k}]${recorte},${colocar(duracao, fade, fade, aosMs)}[cd${k}]`
  })
  const sons = toques.map((_, k) => `[cd${k}]`)
  if (toques.length) filtros.unshift(`[0:a]asplit=${toques.length}${toques.map((_, k) => `[tk${k}]`).join('')}`)
  if (comBoom) {
    const duracao = Math.min(1.2, Math.max(0.2, total - corte))
    // It is longer than the card, as a rule: it dies away instead of breaking off.
    const lugar = colocar(duracao, Math.min(0.008, duracao / 4), duracao / 2, Math.round(corte * 1000))
    filtros.push(`[${toques.length ? 1 : 0}:a]${semSilencioInicial()},atrim=0:${duracao.toFixed(3)},${lugar}[boom]`)
    sons.push('[boom]')
  }
  const juntos = `amix=inputs=${sons.length}:duration=longest:dropout_transition=0:normalize=0`
  const formato = 'aformat=sample_rates=48000:channel_layouts=stereo'
  return [...filtros, `${sons.join('')}${juntos},apad=whole_dur=${total.toFixed(3)},${formato}[pronto]`].join(';')
}

async function sonorizar(toques: Toque[], { teclado, boom }: Sons, tempos: TemposDaAbertura, saida: string) {
  const arquivos = [toques.length ? teclado : null, boom].filter((arquivo) => arquivo !== null)
  if (!arquivos.length) return null
  const entradas = arquivos.flatMap((arquivo) => [...SEM_LISTAS, '-i', arquivo])
  await comGrafo(grafoDoSom(toques, boom !== null, tempos), (args) =>
    executarFfmpeg(['-y', ...entradas, ...args, '-map', '[pronto]', '-t', tempos.total.toFixed(3), saida], {
      limiteMs: 300_000,
    }),
  )
  return saida
}

/** The title card: the title is typed on black, stands a moment with its year, and the picture cuts to black. */
export async function renderizarAbertura(
  abertura: AberturaConfig,
  pasta: string,
  { teclado, boom }: Sons,
): Promise<AberturaRenderizada> {
  await criarPasta(pasta)
  const tempos = temposDaAbertura(abertura)
  const quadros = Math.round(abertura.duracaoSeg * FPS)
  const videoPath = path.join(pasta, 'abertura_video.mp4')
  await writeFile(path.join(pasta, 'abertura.ass'), roteiroDaAbertura(abertura, tempos))
  await desenharNoPreto({ quadros, grafo: '[0:v]ass=abertura.ass[pronto]', saida: videoPath, pasta })

  const titulo = abertura.titulo.trim()
  const tecladoArquivo = titulo ? teclado : null
  const cliques = tecladoArquivo ? await detectarCliquesTeclado(tecladoArquivo) : []
  const pool = cliques.length >= 3 ? cliques : []
  const toques = tecladoArquivo ? distribuirToques(titulo, tempos.digitacao, pool) : []
  const sons = { teclado: tecladoArquivo, boom }
  const audioPath = await sonorizar(toques, sons, tempos, path.join(pasta, 'abertura_audio.wav')).catch((erro) => {
    console.warn(`[Abertura] Sem som: ${erro}`)
    return null
  })
  return {
    videoPath,
    audioPath,
    duracaoSeg: quadros / FPS,
    cliquesReais: audioPath ? toques.length : 0,
    cliquesDoPool: pool.length > 0,
    tecladoArquivo,
  }
}
