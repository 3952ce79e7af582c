import { DIZER_PICOS, lerPicos, medir } from '@/lib/ffmpeg/medicoes'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'

/** One keystroke in a recording of typing. */
export interface CliqueTeclado {
  inicioSeg: number
  duracaoSeg: number
  /** It sounds deep, as a space bar does. */
  grave: boolean
}

type Pico = ReturnType<typeof lerPicos>[number]

async function medirPicosPorJanela(arquivo: string, antes: string[] = []): Promise<Pico[]> {
  const filtros = [...antes, 'asetnsamples=n=1024', 'astats=metadata=1:reset=1', DIZER_PICOS].join()
  const { log } = await medir([...SEM_LISTAS, '-i', arquivo, '-t', '15.00', '-af', filtros, '-vn'], 30_000)
  return lerPicos(log)
}

const VIZINHAS = 3
const SALTO_DB = 6
const SILENCIO_DB = -40
const DISTANCIA_SEG = 0.05

const mediana = (valores: number[]): number =>
  valores.toSorted((a, b) => a - b)[Math.floor(valores.length / 2)] ?? Number.NEGATIVE_INFINITY

/** Windows that stand out from those around them; of several close together the loudest. */
function acharBatidas(picos: Pico[]): Pico[] {
  const batidas: Pico[] = []
  for (const [i, pico] of picos.entries()) {
    const perto = picos.slice(Math.max(0, i - VIZINHAS), i + VIZINHAS + 1).map(({ db }) => db)
    if (pico.db <= SILENCIO_DB || pico.db - mediana(perto) < SALTO_DB) continue
    const anterior = batidas.at(-1)
    if (!anterior || pico.tempoSeg - anterior.tempoSeg >= DISTANCIA_SEG) batidas.push(pico)
    else if (pico.db > anterior.db) batidas.splice(-1, 1, pico)
  }
  return batidas
}

/** How much of a keystroke lies in the bass, in dB; null where that was not measured. */
function gravidade(batida: Pico, graves: Pico[]): number | null {
  const distancia = ({ tempoSeg }: Pico) => Math.abs(tempoSeg - batida.tempoSeg)
  const [perto] = graves.toSorted((a, b) => distancia(a) - distancia(b))
  return perto && distancia(perto) <= DISTANCIA_SEG ? perto.db - batida.db : null
}

/** The single keystrokes of a recording; none when it holds none that can be told apart. */
export async function detectarCliquesTeclado(arquivo: string): Promise<CliqueTeclado[]> {
  try {
    const picos = await medirPicosPorJanela(arquivo)
    const batidas = picos.length < 5 ? [] : acharBatidas(picos)
    if (!batidas.length) return []
    const graves = await medirPicosPorJanela(arquivo, ['lowpass=f=300'])
    const gravidades = batidas.map((batida) => gravidade(batida, graves))
    const medidas = gravidades.filter((valor) => valor !== null)
    const media = medidas.reduce((soma, valor) => soma + valor, 0) / (medidas.length || 1)
    return batidas.map(({ tempoSeg }, i) => ({
      inicioSeg: Math.max(0, tempoSeg - 0.006),
      duracaoSeg: 0.09,
      grave: (gravidades[i] ?? Number.NEGATIVE_INFINITY) > media + 3,
    }))
  } catch {
    return []
  }
}
