import { readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { beforeAll, expect, test } from 'vitest'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { gerarClipe, gerarClipeEstatico } from './ken-burns'

const em = (nome: string) => path.join(tmpdir(), nome)
beforeAll(async () => {
  const cruz = '<rect x="638" width="4" height="720" fill="#fff"/><rect y="358" width="1280" height="4" fill="#fff"/>'
  await sharp(Buffer.from(`<svg width="1280" height="720"><rect width="100%" height="100%"/>${cruz}</svg>`))
    .jpeg({ quality: 95 })
    .toFile(em('cruz.jpg'))
})

/** Where the light of a line has its middle; the encoder leaves a faint haze elsewhere. */
const meio = (linha: Uint8Array) => {
  const luz = Array.from(linha, (valor) => Math.max(0, valor - 40))
  const soma = luz.reduce((total, valor) => total + valor, 0)
  return luz.reduce((total, valor, i) => total + valor * (i + 0.5), 0) / soma
}

/** Where the cross lies in the first and the last frame, measured near two edges of the picture. */
async function acharCruz(clipe: string) {
  const { stdout } = await executarFfmpeg(['-i', clipe, '-vf', 'format=gray', '-f', 'rawvideo', '-'])
  const quadros = stdout.length / (1280 * 720)
  const achar = (quadro: number) => {
    const luz = stdout.subarray(quadro * 1280 * 720, (quadro + 1) * 1280 * 720)
    return [meio(luz.subarray(40 * 1280, 41 * 1280)), meio(luz.filter((_, i) => i % 1280 === 40))]
  }
  return { quadros, inicio: achar(0), fim: achar(quadros - 1) }
}

// A pan crosses 6.5 % of the frame; with 15 frames its last one stands a little before the end.
test.each([
  [1, [640, 360], [640, 360]],
  [2, [681.6, 360], [599.5, 360]],
  [4, [640, 336.6], [640, 382.8]],
  [11, [640, 360], [619.5, 348.5]],
])('motion %i leads the middle of the picture from %j to %j', async (movimento, inicio, fim) => {
  const clipe = em(`${movimento}.mp4`)
  await gerarClipe(em('cruz.jpg'), clipe, movimento, 0.5, false, 'cinematografico')
  const cruz = await acharCruz(clipe)
  const longe = (a: (number | undefined)[], b: number[]) =>
    Math.max(...b.map((valor, i) => Math.abs(valor - (a[i] ?? 0))))
  expect(cruz.quadros).toBe(15)
  expect(longe(cruz.inicio, inicio)).toBeLessThan(0.6)
  expect(longe(cruz.fim, fim)).toBeLessThan(0.6)
})

test('a picture whose bytes look like film is still a picture', async () => {
  const cruz = await readFile(em('cruz.jpg'))
  const pacotes = Buffer.alloc(188 * 300) // what a broadcast begins each of its packets with
  for (let i = 0; i < pacotes.length; i += 188) pacotes.writeUInt32BE(0x47000010, i)
  const comentario = Buffer.from([0xff, 0xfe, (pacotes.length + 2) >> 8, (pacotes.length + 2) & 255])
  await writeFile(em('filme.jpg'), Buffer.concat([cruz.subarray(0, 2), comentario, pacotes, cruz.subarray(2)]))
  await gerarClipe(em('filme.jpg'), em('filme.mp4'), 0, 0.1)
})

test('a clip shows the colours of its image, and a square image is not squeezed', async () => {
  const cores = ['#e01010', '#10c010', '#1020e0', '#e0c090']
  const faixas = cores.map((cor, i) => `<rect y="${i * 250}" width="1000" height="250" fill="${cor}"/>`)
  await sharp(Buffer.from(`<svg width="1000" height="1000">${faixas.join('')}</svg>`))
    .jpeg()
    .toFile(em('cores.jpg'))
  await gerarClipeEstatico(em('cores.jpg'), em('cores.mp4'), 0.1)
  const lerCores = 'scale=in_color_matrix=bt709:in_range=tv,format=rgb24,crop=1:720:640:0'
  const { stdout } = await executarFfmpeg([
    '-i',
    em('cores.mp4'),
    '-frames:v',
    '1',
    '-vf',
    lerCores,
    '-f',
    'rawvideo',
    '-',
  ])
  // Of 1280 rows that the filled frame would need, the middle 720 are seen.
  for (const [i, y] of [20, 200, 520, 700].entries()) {
    const esperada = Buffer.from((cores[i] ?? '').slice(1), 'hex')
    const achada = stdout.subarray(y * 3, y * 3 + 3)
    expect(Math.max(...esperada.map((valor, canal) => Math.abs(valor - (achada[canal] ?? 0)))), `${i}`).toBeLessThan(6)
  }
})
