export const TAXA = 44_100

/** Left and right. */
export type Som = [Float32Array, Float32Array]

export const silencio = (segundos: number): Som => {
  const amostras = Math.round(segundos * TAXA)
  return [new Float32Array(amostras), new Float32Array(amostras)]
}

/** Noise between -1 and 1, the same at every run. */
export function criarRuido(semente: number): () => number {
  let estado = semente
  return () => {
    estado = (estado + 0x6d2b79f5) | 0
    let x = Math.imul(estado ^ (estado >>> 15), 1 | estado)
    x ^= x + Math.imul(x ^ (x >>> 7), 61 | x)
    return ((x ^ (x >>> 14)) >>> 0) / 2 ** 31 - 1
  }
}

/** The pitch of a note, counted in semitones as keyboards number them (69 is the A of 440 Hz). */
export const altura = (nota: number): number => 440 * 2 ** ((nota - 69) / 12)

/** Adds a sound to another. What would pass the end goes on at the start, so that the whole can be repeated. */
export function somar(destino: Som, inicioSeg: number, segundos: number, onda: (t: number, lado: 0 | 1) => number) {
  const inicio = Math.round(inicioSeg * TAXA)
  for (const lado of [0, 1] as const) {
    const canal = destino[lado]
    for (let i = 0; i < segundos * TAXA; i++) {
      const lugar = (inicio + i) % canal.length
      canal[lugar] = (canal[lugar] ?? 0) + onda(i / TAXA, lado)
    }
  }
}

/** From 0 up to 1 and back to 0, without a corner. */
export const envelope = (t: number, segundos: number, subida: number, descida: number): number => {
  const parte = Math.max(0, Math.min(1, t / subida, (segundos - t) / descida))
  return parte * parte * (3 - 2 * parte)
}

/** Noise around a pitch that may move. */
export function sopro(semente: number, pitch: (t: number) => number, largura = 0.7): (t: number) => number {
  const ruido = criarRuido(semente)
  let [grave, banda] = [0, 0]
  return (t) => {
    const passo = 2 * Math.sin((Math.PI * Math.min(pitch(t), TAXA / 7)) / TAXA)
    grave += passo * banda
    banda += passo * (ruido() - grave - largura * banda)
    return banda * largura
  }
}

const ECOS = [1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617]
const DIFUSORES = [556, 441, 341, 225]

/** One side of a room: echoes that lose their brightness, then get blurred. */
function criarSala(desvio: number, tamanho: number) {
  const ecos = ECOS.map((atraso) => ({ linha: new Float32Array(atraso + desvio), i: 0, abafado: 0 }))
  const difusores = DIFUSORES.map((atraso) => ({ linha: new Float32Array(atraso + desvio), i: 0 }))
  return (entrada: number): number => {
    let saida = 0
    for (const eco of ecos) {
      const volta = eco.linha[eco.i] ?? 0
      saida += volta
      eco.abafado += 0.65 * (volta - eco.abafado)
      eco.linha[eco.i] = entrada * 0.02 + eco.abafado * tamanho
      eco.i = (eco.i + 1) % eco.linha.length
    }
    for (const difusor of difusores) {
      const volta = difusor.linha[difusor.i] ?? 0
      difusor.linha[difusor.i] = saida + volta * 0.5
      difusor.i = (difusor.i + 1) % difusor.linha.length
      saida = volta - saida
    }
    return saida
  }
}

/** Puts a sound into a room. One that repeats is heard twice, so that its end already sounds in its beginning. */
export function ecoar(som: Som, quanto: number, { tamanho = 0.86, repete = false } = {}): void {
  for (const [lado, canal] of som.entries()) {
    const sala = criarSala(lado * 23, tamanho)
    if (repete) for (const amostra of canal) sala(amostra)
    for (const [i, amostra] of canal.entries()) canal[i] = amostra + quanto * sala(amostra)
  }
}

/** Brings the loudest moment to a level, in dB below full scale. */
export function nivelar(som: Som, picoDb: number): Som {
  let pico = 0
  for (const canal of som) for (const amostra of canal) pico = Math.max(pico, Math.abs(amostra))
  const ganho = 10 ** (picoDb / 20) / pico
  return som.map((canal) => canal.map((amostra) => amostra * ganho)) as Som
}
