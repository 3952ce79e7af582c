import { lerSilencios, lerVolumes, medir } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

/** How an effect sounds, in figures. Levels are in dB below full scale; null where FFmpeg could not tell. */
export interface MetricasAudioSfx {
  duracaoSeg: number
  meanDb: number | null
  peakDb: number | null
  /** The level of its first moment. */
  ataqueDb: number | null
  /** What is left of the level when only the bass sounds. */
  grave: number | null
  /** From 0 to 1: how much of it is not silence. */
  proporcaoAtiva: number
  energiaInicio: number | null
  energiaMeio: number | null
  energiaFim: number | null
}

const LIMITE_MS = 60_000

/** Measures an effect in one pass: its sound is split, and each branch cuts out and measures its own part. */
export async function analisarAudioSfx(caminho: string, duracaoSeg: number): Promise<MetricasAudioSfx> {
  const terco = duracaoSeg / 3
  const trecho = (inicio: number, duracao: number) => `atrim=start=${inicio.toFixed(3)}:duration=${duracao.toFixed(3)}`
  const ramos = {
    total: 'anull',
    grave: 'lowpass=f=200',
    ataque: trecho(0, Math.min(0.08, duracaoSeg * 0.3)),
    inicio: trecho(0, terco),
    meio: trecho(terco, terco),
    fim: trecho(2 * terco, terco),
  }
  const nomes = Object.keys(ramos)
  const grafo = [
    `[0:a:0]asplit=${nomes.length + 1}${nomes.map((nome) => `[${nome}]`).join('')}[resto]`,
    ...Object.entries(ramos).map(([nome, filtro]) => `[${nome}]${filtro},volumedetect@${nome},anullsink`),
    '[resto]silencedetect=noise=-40dB:d=0.15',
  ]
  const args = [...SEM_LISTAS, '-threads', '1', '-i', caminho, '-filter_complex', grafo.join(';'), '-vn']
  const { log } = await medir(args, LIMITE_MS)

  const linhas = log.split('\n')
  const volumesDe = (ramo: keyof typeof ramos) =>
    lerVolumes(linhas.filter((linha) => linha.includes(`volumedetect@${ramo} `)).join('\n'))
  const { medioDb: meanDb, picoDb: peakDb } = volumesDe('total')
  const grave = volumesDe('grave').medioDb
  const silencio = lerSilencios(log).reduce((soma, { duracao }) => soma + duracao, 0)
  return {
    duracaoSeg,
    meanDb,
    peakDb,
    ataqueDb: volumesDe('ataque').medioDb,
    grave: grave === null || meanDb === null ? null : grave - meanDb,
    proporcaoAtiva: duracaoSeg > 0 ? Math.min(1, Math.max(0, 1 - silencio / duracaoSeg)) : 0,
    energiaInicio: volumesDe('inicio').medioDb,
    energiaMeio: volumesDe('meio').medioDb,
    energiaFim: volumesDe('fim').medioDb,
  }
}
