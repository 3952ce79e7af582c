import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import { type Onda, prepararOnda, procurarOnda } from './procurar-onda'

const TAXA = 24_000
const AMOSTRAS_DO_QUADRO = 840
const QUADROS = 20
/** How much of an effect is compared. */
const EFEITO_SEG = (QUADROS * AMOSTRAS_DO_QUADRO) / TAXA
/** An effect rarely strikes on the very frame: it is looked for from so much before its moment until as much after it. */
const FOLGA_SEG = 0.1

/** The whole sound, its bass and its treble, as one sound of three channels. */
const BANDAS = [
  `[0:a:0]aformat=sample_rates=${TAXA}:channel_layouts=mono,asplit=3[tudo][baixo][alto]`,
  '[baixo]lowpass=f=300[grave]',
  '[alto]highpass=f=4000[aguda]',
  '[tudo][grave][aguda]amerge=inputs=3',
].join(';')
const TOTAL_DE_BANDAS = 3

export interface Som {
  onda: Onda
  /** How loud it is frame by frame, in each band, from where it strikes: its first frame with half the peak. */
  envelope: number[][]
}

function medirEnvelope(bandas: Float32Array[]): number[][] {
  const volumes = bandas.map((banda) =>
    Array.from({ length: Math.ceil(banda.length / AMOSTRAS_DO_QUADRO) }, (_, i) => {
      const quadro = banda.subarray(i * AMOSTRAS_DO_QUADRO, (i + 1) * AMOSTRAS_DO_QUADRO)
      return Math.sqrt(quadro.reduce((soma, valor) => soma + valor ** 2, 0) / AMOSTRAS_DO_QUADRO)
    }),
  )
  const [tudo = []] = volumes
  const metade = Math.max(...tudo) / 2
  const golpe = tudo.findIndex((volume) => volume >= metade)
  return volumes.map((banda) => Array.from({ length: QUADROS }, (_, i) => banda[golpe + i] ?? 0))
}

async function ouvir(caminho: string, inicioSeg: number, duracaoSeg: number): Promise<Som> {
  const trecho = ['-ss', inicioSeg.toFixed(3), '-t', duracaoSeg.toFixed(3)]
  const saida = ['-filter_complex', BANDAS, '-vn', '-f', 'f32le', 'pipe:1']
  const { stdout } = await executarFfmpeg([...SEM_LISTAS, ...trecho, '-i', caminho, ...saida], { limiteMs: 30_000 })
  const total = Math.floor(stdout.length / 4 / TOTAL_DE_BANDAS)
  const bandas = Array.from({ length: TOTAL_DE_BANDAS }, (_, banda) =>
    Float32Array.from({ length: total }, (_, i) => stdout.readFloatLE(4 * (i * TOTAL_DE_BANDAS + banda))),
  )
  return { onda: prepararOnda(bandas[0] ?? new Float32Array()), envelope: medirEnvelope(bandas) }
}

export const ouvirEfeito = (caminho: string): Promise<Som> => ouvir(caminho, 0, EFEITO_SEG)

/** What a film sounds like around a moment. */
export const ouvirMomento = (caminho: string, t: number): Promise<Som> => {
  const inicio = Math.max(0, t - FOLGA_SEG)
  return ouvir(caminho, inicio, t - inicio + EFEITO_SEG + FOLGA_SEG)
}

function cosseno(a: number[], b: number[]): number {
  const produto = (x: number[], y: number[]) => x.reduce((soma, valor, i) => soma + valor * (y[i] ?? 0), 0)
  const normas = Math.sqrt(produto(a, a) * produto(b, b))
  return normas ? produto(a, b) / normas : 0
}

/** From this match of the waves on, it is no chance. */
const ACHADO = 0.3

/**
 * How much a moment of a film sounds like an effect, from 0 to 1. An effect that is heard there itself, be it under
 * music, comes before all that only rise and fall as the moment does.
 */
export function compararSons(momento: Som, efeito: Som): number {
  const achado = procurarOnda(momento.onda, efeito.onda, 2 * FOLGA_SEG * TAXA)
  if (achado >= ACHADO) return 0.9 + achado / 10
  const semelhancas = momento.envelope.map((banda, i) => cosseno(banda, efeito.envelope[i] ?? []))
  return Math.min(0.89, semelhancas.reduce((soma, valor) => soma + valor, 0) / TOTAL_DE_BANDAS)
}
