import { execFileSync } from 'node:child_process'

const POR_SEGUNDO = 30
const ffmpeg = (...args: string[]) => execFileSync('ffmpeg', ['-v', 'error', ...args], { maxBuffer: 2 ** 30 })

/** Where something begins again after a fifth of a second without it. */
const comecos = (presente: boolean[], porSegundo: number): number[] =>
  presente.flatMap((ha, i) => {
    const antes = presente.slice(Math.max(0, i - porSegundo / 5), i)
    return ha && !antes.includes(true) ? [i / porSegundo] : []
  })

/** When a voice begins after its pauses, in seconds. */
export function comecosDaVoz(som: string): number[] {
  const bytes = ffmpeg('-i', som, '-ac', '1', '-ar', '16000', '-f', 's16le', '-')
  const volumes = Array.from({ length: Math.floor(bytes.length / 160) }, (_, i) =>
    Math.max(...Array.from({ length: 80 }, (_, n) => Math.abs(bytes.readInt16LE(i * 160 + n * 2)))),
  )
  const limite = Math.max(...volumes) / 50
  return comecos(
    volumes.map((volume) => volume > limite),
    200,
  )
}

/** When green letters come into a film after moments without any, in seconds. */
export function comecosDasLetras(filme: string): number[] {
  const [largura, altura] = [320, 36]
  const faixa = `fps=${POR_SEGUNDO},crop=iw:ih/5:0:ih*0.75,scale=${largura}:${altura}:flags=neighbor`
  const bytes = ffmpeg('-i', filme, '-vf', faixa, '-pix_fmt', 'rgb24', '-f', 'rawvideo', '-')
  const verdes = (quadro: Buffer) => {
    let soma = 0
    for (let i = 0; i < quadro.length; i += 3) {
      const [r = 0, g = 0, b = 0] = quadro.subarray(i, i + 3)
      if (Math.abs(r - 46) + Math.abs(g - 204) + Math.abs(b - 113) < 60) soma++
    }
    return soma
  }
  const tamanho = largura * altura * 3
  const quadros = Array.from({ length: bytes.length / tamanho }, (_, i) =>
    bytes.subarray(i * tamanho, (i + 1) * tamanho),
  )
  return comecos(
    quadros.map((quadro) => verdes(quadro) > 10),
    POR_SEGUNDO,
  )
}
