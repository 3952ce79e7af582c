import { DIZER_PICOS, lerPicos, medir } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

interface Ponto {
  tempoSeg: number
  /** From 0 to 1, which is the loudest moment. */
  amplitude: number
}

/** How a sound swells and fades. */
export interface EnvelopeAmplitude {
  pontos: Ponto[]
  picoSeg: number
  inicioCrescimentoSeg: number
  fimDecaimentoSeg: number
  duracaoSeg: number
}

const SILENCIO_DB = -90
/** Below this a sound has not begun yet, or is over. */
const AUDIVEL = 0.08

export async function extrairEnvelopeAmplitude(arquivo: string): Promise<EnvelopeAmplitude> {
  const filtros = `aresample=48000,aformat=channel_layouts=mono,astats=metadata=1:reset=960,${DIZER_PICOS}`
  const { log } = await medir([...SEM_LISTAS, '-i', arquivo, '-af', filtros], 30_000)
  const niveis = lerPicos(log).map(({ tempoSeg, db }) => ({ tempoSeg, valor: db <= SILENCIO_DB ? 0 : 10 ** (db / 20) }))
  const maior = Math.max(...niveis.map(({ valor }) => valor))
  const pontos = niveis.map(({ tempoSeg, valor }) => ({ tempoSeg, amplitude: valor / (maior || 1) }))
  const pico = niveis.findIndex(({ valor }) => valor === maior)
  const [primeiro, ultimo, alto] = [pontos[0], pontos.at(-1), pontos[pico]]
  if (!primeiro || !ultimo || !alto) throw new Error('Nada foi medido neste som.')
  const calado = ({ amplitude }: Ponto) => amplitude < AUDIVEL
  return {
    pontos,
    picoSeg: alto.tempoSeg,
    inicioCrescimentoSeg: (pontos.slice(0, pico + 1).findLast(calado) ?? primeiro).tempoSeg,
    fimDecaimentoSeg: (pontos.slice(pico).find(calado) ?? ultimo).tempoSeg,
    duracaoSeg: ultimo.tempoSeg,
  }
}

/** At most so many of the points between two moments, evenly spread. */
function amostrarPontos(pontos: Ponto[], de: number, ate: number, quantos: number): Ponto[] {
  const dentro = pontos.filter(({ tempoSeg }) => tempoSeg >= de && tempoSeg <= ate)
  if (dentro.length <= quantos) return dentro
  return Array.from({ length: quantos }, (_, k) => Math.round((k * (dentro.length - 1)) / (quantos - 1))).flatMap(
    (i) => dentro[i] ?? [],
  )
}

/** A moment and what holds there; in between the value moves evenly. */
type QuadroChave = [tempoSeg: number, valor: number]

/** How visible an image is that appears with a sound from `inicio` on and is gone at `fim`. */
export function acompanharSom(envelope: EnvelopeAmplitude, inicio: number, fim: number): QuadroChave[] {
  const { pontos, picoSeg, inicioCrescimentoSeg, fimDecaimentoSeg } = envelope
  const quadro = ({ tempoSeg, amplitude }: Ponto): QuadroChave => [inicio + tempoSeg, 0.03 + 0.97 * amplitude]
  const sustentaAte = Math.max(inicio, fim - 0.15)
  const depois = amostrarPontos(pontos, picoSeg, fimDecaimentoSeg, 10)
    .filter(({ tempoSeg }) => tempoSeg > picoSeg && inicio + tempoSeg < sustentaAte)
    .map(quadro)
  const quadros: QuadroChave[] = [
    [0, 0.03],
    [inicio, 0.03],
    ...amostrarPontos(pontos, inicioCrescimentoSeg, picoSeg, 6).map(quadro),
    [inicio + picoSeg, 1],
    ...depois,
    [sustentaAte, depois.at(-1)?.[1] ?? 1],
    [fim, 0],
  ]
  return quadros.filter(([tempo], i) => i === 0 || tempo > (quadros[i - 1]?.[0] ?? 0))
}

/** The same as an expression of FFmpeg, in which the time is called `variavel`. */
export function expressaoLinearPorPartes(quadros: QuadroChave[], variavel: 't' | 'T'): string {
  const n = (valor: number) => valor.toFixed(4)
  const [primeiro, ultimo] = [quadros[0], quadros.at(-1)]
  if (!primeiro || !ultimo) return '0'
  if (quadros.length === 1) return n(primeiro[1])
  let expressao = n(ultimo[1])
  for (let i = quadros.length - 2; i >= 0; i--) {
    const [[t0, v0], [t1, v1]] = [quadros[i], quadros[i + 1]] as [QuadroChave, QuadroChave]
    const passo = t1 - t0
    const reta = passo > 0.0001 ? `${n(v0)}+(${n(v1 - v0)})*(${variavel}-${n(t0)})/${n(passo)}` : n(v1)
    expressao = `if(lt(${variavel},${n(t1)}),${reta},${expressao})`
  }
  return `if(lt(${variavel},${n(primeiro[0])}),${n(primeiro[1])},${expressao})`
}
