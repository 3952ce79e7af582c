import sharp from 'sharp'

const LARGURA = 1792
const ALTURA = 1008

/** Grain of this size over the whole picture, as rough surfaces have it. */
async function grao(tamanho: number, forca: number) {
  const [width, height] = [Math.ceil(LARGURA / tamanho), Math.ceil(ALTURA / tamanho)]
  const ruido = await sharp({
    create: { width, height, channels: 3, background: '#808080', noise: { type: 'gaussian', mean: 128, sigma: forca } },
  })
    .grayscale()
    .png()
    .toBuffer()
  return sharp(ruido).resize(LARGURA, ALTURA, { kernel: 'cubic' }).png().toBuffer()
}

const formas = (i: number) =>
  Array.from({ length: 40 }, (_, n) => {
    const acaso = (semente: number) => (Math.sin(i * 57.3 + n * 12.9 + semente) * 43758.5453) % 1
    const [x, y, r] = [Math.abs(acaso(1)) * LARGURA, Math.abs(acaso(2)) * ALTURA, 8 + 150 * acaso(3) ** 4]
    return `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r * 0.7}" fill="hsl(${(i * 47 + n * 9) % 360} 45% ${25 + (n % 5) * 11}%)"/>`
  }).join('')

/** A picture with as much detail as a photograph: surfaces from coarse to fine, edges, soft light. */
export async function foto(i: number): Promise<Buffer> {
  const fundo = `<linearGradient id="f" y2="1"><stop stop-color="hsl(${(i * 47) % 360} 40% 60%)"/><stop offset="1" stop-color="hsl(${(i * 47 + 60) % 360} 35% 25%)"/></linearGradient>`
  const svg = `<svg width="${LARGURA}" height="${ALTURA}">${fundo}<rect width="100%" height="100%" fill="url(#f)"/>${formas(i)}</svg>`
  const camadas = await Promise.all([grao(64, 40), grao(16, 24), grao(5, 16), grao(2, 10)])
  const composta = sharp(Buffer.from(svg)).composite(camadas.map((input) => ({ input, blend: 'soft-light' })))
  return composta.jpeg({ quality: 90 }).toBuffer()
}
