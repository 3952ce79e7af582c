import { availableParallelism } from 'node:os'
import path from 'node:path'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { clipeDanificado, contarFramesVideo, probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { nomeDoClipe } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import type { FrameTimeline } from '@/lib/storyboard/clock/frame-timeline'

/** The clip of each shot; a shot that has none stays black. */
export type ClipesPorShot = ReadonlyMap<string, string>

const METODOS = ['trim', 'unchanged', 'extend']

/** Finds the clip of every shot, by the shot's running number. With `ajustar` it tells what bringing it to length means. */
export async function encontrarClipes(
  slug: string,
  { shots }: FrameTimeline,
  ajustar: boolean,
  registrar: (linha: string) => void,
): Promise<ClipesPorShot> {
  const animacoes = path.join(pastaProjeto(slug), 'animacoes')
  const achados = await mapearComLimite(shots, 2 * availableParallelism(), async ({ shotId, durationFrames }, i) => {
    const nome = nomeDoClipe(i + 1, 0)
    const clipe = path.join(animacoes, nome)
    // What cannot be read counts as missing.
    if (!(await probarClipeAnimacao(clipe))) return { linhas: [`Clip não encontrado (ainda não animado): ${nome}`] }
    if (!ajustar) return { shotId, clipe, linhas: [] }
    const quadros = await contarFramesVideo(clipe)
    const metodo = METODOS[Math.sign(durationFrames - quadros) + 1]
    const linhas = [
      `Normalizando ${nome}: ${durationFrames} frames...`,
      `  ${nome}: ${quadros}→${durationFrames} frames (${metodo})`,
    ]
    return { shotId, clipe, linhas }
  })
  for (const { linhas } of achados) linhas.forEach(registrar)
  const clipes = new Map(achados.flatMap(({ shotId, clipe }) => (clipe ? [[shotId, clipe]] : [])))
  registrar(`Clips: ${clipes.size} encontrados, ${shots.length - clipes.size} ausentes.`)
  return clipes
}

/** The names of the clips that cannot be read to their end; from then on they count as missing. */
export async function clipesDanificados(clipes: ClipesPorShot): Promise<string[]> {
  const arquivos = [...clipes.values()]
  const danificados = await mapearComLimite(arquivos, availableParallelism(), clipeDanificado)
  return arquivos.filter((_, i) => danificados[i]).map((arquivo) => path.basename(arquivo))
}
