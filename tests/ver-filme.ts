import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import sharp from 'sharp'
import { executar } from '@/lib/base/executar'

/** The colours of a film's pictures, by which its frames are told apart. */
export const CORES = ['#c01818', '#18a030', '#2038d0', '#d0b020', '#a028b0', '#20b0b0']
export const imagem = (i: number) =>
  sharp({ create: { width: 1280, height: 720, channels: 3, background: CORES[i] ?? '' } })
    .jpeg()
    .toBuffer()

/** A clip of one colour, in a foreign format and with a sound that would be heard among the narration's tones. */
export async function animarFora(pasta: string, nome: string, cor: number, segundos: number) {
  await mkdir(pasta, { recursive: true })
  const fontes = [`color=${CORES[cor]}:s=640x480:r=25:d=${segundos}`, `sine=f=1000:d=${segundos}`]
  const entradas = fontes.flatMap((fonte) => ['-f', 'lavfi', '-i', fonte])
  await executar('ffmpeg', ['-y', ...entradas, '-c:v', 'mpeg4', '-q:v', '2', path.join(pasta, nome)])
}

export const decodificar = async (arquivo: string, args: string) =>
  (await executar('ffmpeg', ['-v', 'error', '-i', arquivo, ...args.split(' '), '-'])).stdout

/** Of each frame, which picture it shows: the one whose colour is nearest, or none while two pass into one another. */
export async function lerImagens(filme: string): Promise<number[]> {
  const cor = 'crop=16:16:640:360,scale=1:1:in_color_matrix=bt709:in_range=tv,format=rgb24'
  const rgb = await decodificar(filme, `-vf ${cor} -f rawvideo`)
  return Array.from({ length: rgb.length / 3 }, (_, i) => {
    const longe = (hex: string) =>
      Math.max(...Buffer.from(hex.slice(1), 'hex').map((valor, canal) => Math.abs(valor - (rgb[i * 3 + canal] ?? 0))))
    return CORES.findIndex((hex) => longe(hex) <= 8)
  })
}

/** When each tone of the narration begins, in seconds. */
export async function lerTons(filme: string): Promise<number[]> {
  const bytes = await decodificar(filme, '-af bandpass=f=1000:w=1 -ac 1 -ar 8000 -f s16le')
  const alto = Array.from({ length: bytes.length / 2 }, (_, i) => Math.abs(bytes.readInt16LE(i * 2)) > 3000)
  return alto.flatMap((som, i) => (som && !alto.slice(Math.max(0, i - 400), i).includes(true) ? [i / 8000] : []))
}
