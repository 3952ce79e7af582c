/** Room for the longest stretch of sound that is searched, in samples: a power of two. */
const TAMANHO = 32_768

const angulos = Array.from({ length: TAMANHO / 2 }, (_, i) => (-2 * Math.PI * i) / TAMANHO)
const COSSENOS = Float64Array.from(angulos, Math.cos)
const SENOS = Float64Array.from(angulos, Math.sin)

interface Espectro {
  re: Float64Array
  im: Float64Array
}

/** The fast Fourier transform, in place. */
function transformar({ re, im }: Espectro): void {
  for (let i = 1, j = 0; i < TAMANHO; i++) {
    let bit = TAMANHO >> 1
    for (; j & bit; bit >>= 1) j ^= bit
    j ^= bit
    if (i >= j) continue
    for (const parte of [re, im]) {
      const guardado = parte[i] as number
      parte[i] = parte[j] as number
      parte[j] = guardado
    }
  }
  for (let metade = 1; metade < TAMANHO; metade *= 2) {
    const passo = TAMANHO / (2 * metade)
    for (let inicio = 0; inicio < TAMANHO; inicio += 2 * metade) {
      for (let k = 0; k < metade; k++) {
        const cosseno = COSSENOS[k * passo] as number
        const seno = SENOS[k * passo] as number
        const a = inicio + k
        const b = a + metade
        const x = (re[b] as number) * cosseno - (im[b] as number) * seno
        const y = (re[b] as number) * seno + (im[b] as number) * cosseno
        re[b] = (re[a] as number) - x
        im[b] = (im[a] as number) - y
        re[a] = (re[a] as number) + x
        im[a] = (im[a] as number) + y
      }
    }
  }
}

export interface Onda extends Espectro {
  /** The energy of all samples before each. */
  energia: Float64Array
  total: number
}

export function prepararOnda(todas: Float32Array): Onda {
  const amostras = todas.subarray(0, TAMANHO)
  const onda = { re: new Float64Array(TAMANHO), im: new Float64Array(TAMANHO) }
  onda.re.set(amostras)
  const energia = new Float64Array(TAMANHO + 1)
  onda.re.forEach((valor, i) => {
    energia[i + 1] = (energia[i] as number) + valor ** 2
  })
  transformar(onda)
  return { ...onda, energia, total: amostras.length }
}

/**
 * How much of a stretch of sound is this very effect, from 0 to 1, whatever else is heard with it: the best match of the
 * two waves when the effect begins within the first `atrasos` samples.
 */
export function procurarOnda(trecho: Onda, efeito: Onda, atrasos: number): number {
  const produto = { re: new Float64Array(TAMANHO), im: new Float64Array(TAMANHO) }
  for (let i = 0; i < TAMANHO; i++) {
    const a = trecho.re[i] as number
    const b = trecho.im[i] as number
    const c = efeito.re[i] as number
    const d = efeito.im[i] as number
    produto.re[i] = a * c + b * d
    produto.im[i] = a * d - b * c
  }
  transformar(produto)

  const energiaAte = ({ energia }: Onda, i: number) => energia[Math.min(i, TAMANHO)] as number
  const doEfeito = energiaAte(efeito, efeito.total)
  let melhor = 0
  for (let atraso = 0; atraso < atrasos; atraso++) {
    const coberta = energiaAte(trecho, atraso + efeito.total) - energiaAte(trecho, atraso)
    const norma = Math.sqrt(doEfeito * coberta)
    if (norma > 1e-6) melhor = Math.max(melhor, Math.abs(produto.re[atraso] as number) / TAMANHO / norma)
  }
  return Math.min(1, melhor)
}
