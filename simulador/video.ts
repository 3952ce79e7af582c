import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { executar } from '@/lib/base/executar'

interface Clipe {
  imagem: Buffer
  quadros: number
  quadrosPorSegundo: number
  largura: number
  altura: number
  /** A tone beside the picture. */
  comSom?: boolean
}

/** A short MP4 in which the camera slowly nears the picture. */
export async function filmar({ imagem, quadros, quadrosPorSegundo, largura, altura, comSom }: Clipe): Promise<Buffer> {
  const pasta = await mkdtemp(path.join(tmpdir(), 'lumora-clipe-'))
  try {
    const entrada = path.join(pasta, 'imagem')
    const saida = path.join(pasta, 'clipe.mp4')
    await writeFile(entrada, imagem)
    const aproximar = `zoompan=z='1+0.12*on/${quadros}':x='(iw-iw/zoom)/2':y='(ih-ih/zoom)/2':d=${quadros}:s=${largura}x${altura}:fps=${quadrosPorSegundo}`
    const codificar = ['-c:v', 'libx264', '-preset', 'ultrafast', '-pix_fmt', 'yuv420p', '-movflags', '+faststart']
    const som = comSom ? ['-f', 'lavfi', '-t', `${quadros / quadrosPorSegundo}`, '-i', 'sine=frequency=220'] : []
    const filme = await executar('ffmpeg', [
      ...['-v', 'error', '-y', '-i', entrada, ...som, '-vf', `scale=${Math.round(largura * 0.65) * 2}:-2,${aproximar}`],
      ...['-frames:v', `${quadros}`, ...codificar, saida],
    ])
    if (!filme.ok) throw new Error(`FFmpeg did not make the clip: ${filme.stderr}`)
    return await readFile(saida)
  } finally {
    await rm(pasta, { recursive: true, force: true })
  }
}
