import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

const TAXA = 24_000
const AMOSTRAS_DO_QUADRO = 840
const QUADROS = 20
/** How much of a sound is compared. */
export const TRECHO_SEG = (QUADROS * AMOSTRAS_DO_QUADRO) / TAXA

/** The whole sound, its bass and its treble, as one sound of three channels. */
const BANDAS = [
  `[0:a:0]aformat=sample_rates=${TAXA}:channel_layouts=mono,asplit=3[tudo][baixo][alto]`,
  '[baixo]lowpass=f=300[grave]',
  '[alto]highpass=f=4000[aguda]',
  '[tudo][grave][aguda]amerge=inputs=3',
].join(';')
const TOTAL_DE_BANDAS = 3

/** How loud a stretch of sound is, frame by frame, in each band. */
export type Envelope = number[][]

/** Measures a stretch of a file from its first frame with half the peak on: sounds are compared from where they strike. */
export async function medirEnvelope(caminho: string, inicioSeg: number, duracaoSeg: number): Promise<Envelope> {
  const trecho = ['-ss', inicioSeg.toFixed(3), '-t', duracaoSeg.toFixed(3)]
  const saida = ['-filter_complex', BANDAS, '-vn', '-f', 'f32le', 'pipe:1']
  const { stdout } = await executarFfmpeg([...SEM_LISTAS, ...trecho, '-i', caminho, ...saida], { limiteMs: 30_000 })
  const amostras = new Float32Array(stdout.buffer.slice(stdout.byteOffset, stdout.byteOffset + (stdout.length & ~3)))
  const totalDeQuadros = Math.ceil(amostras.length / TOTAL_DE_BANDAS / AMOSTRAS_DO_QUADRO)
  const bandas = Array.from({ length: TOTAL_DE_BANDAS }, (_, banda) =>
    Array.from({ length: totalDeQuadros }, (_, quadro) => {
      let soma = 0
      for (let i = 0; i < AMOSTRAS_DO_QUADRO; i++) {
        soma += (amostras[(quadro * AMOSTRAS_DO_QUADRO + i) * TOTAL_DE_BANDAS + banda] ?? 0) ** 2
      }
      return Math.sqrt(soma / AMOSTRAS_DO_QUADRO)
    }),
  )
  const [tudo = []] = bandas
  const metade = Math.max(...tudo) / 2
  const golpe = Math.max(
    0,
    tudo.findIndex((volume) => volume >= metade),
  )
  return bandas.map((banda) => Array.from({ length: QUADROS }, (_, i) => banda[golpe + i] ?? 0))
}

function cosseno(a: number[], b: number[]): number {
  const produto = (x: number[], y: number[]) => x.reduce((soma, valor, i) => soma + valor * (y[i] ?? 0), 0)
  const normas = Math.sqrt(produto(a, a) * produto(b, b))
  return normas ? produto(a, b) / normas : 0
}

/** How alike two sounds are, from 0 to 100. */
export function compararEnvelopes(a: Envelope, b: Envelope): number {
  const soma = a.reduce((total, banda, i) => total + cosseno(banda, b[i] ?? []), 0)
  return Math.round(100 * Math.min(1, Math.max(0, soma / a.length)))
}
