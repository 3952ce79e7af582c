import { randomUUID } from 'node:crypto'
import { rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'

/** One line of a list for FFmpeg's concat reader, whatever the path holds. */
export const linhaConcat = (caminho: string): string =>
  `file '${caminho.replaceAll('\\', '/').replaceAll("'", "'\\''")}'`

/** How every finished picture is encoded: the same everywhere, so that films can be joined without encoding again. */
export const ARGS_MASTER = [
  ['-c:v', 'libx264'],
  ['-crf', '16'],
  ['-preset', 'fast'],
  ['-pix_fmt', 'yuv420p'],
  ['-color_range', 'tv'],
  ['-colorspace', 'bt709'],
  ['-color_primaries', 'bt709'],
  ['-color_trc', 'bt709'],
  ['-video_track_timescale', '15360'],
  ['-movflags', '+faststart'],
].flat()

// FFmpeg's own way back from RGB assumes another colour matrix than our tags: red would come out lighter.
export const PARA_RGB = 'scale=in_color_matrix=bt709:in_range=tv:out_range=full,format=gbrp'
export const DE_RGB = 'scale=out_color_matrix=bt709:in_range=full:out_range=tv,format=yuv420p'

/** Hands a filter graph over in a file: long films make graphs that no command line holds. */
export async function comGrafo<T>(grafo: string, usar: (args: string[]) => Promise<T>): Promise<T> {
  const arquivo = path.join(tmpdir(), `lumora-grafo-${randomUUID()}.txt`)
  await writeFile(arquivo, grafo)
  try {
    return await usar(['-filter_complex_script', arquivo])
  } finally {
    await rm(arquivo, { force: true })
  }
}
