import { availableParallelism } from 'node:os'
import path from 'node:path'
import pLimit from 'p-limit'
import { nomeDaTomada } from '@/comum/animacao'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { normalizeClipToExactFrames } from '@/lib/ffmpeg/normalizar-clipes'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import type { FrameTimeline } from './frame-timeline'

/** The clip of each shot; a shot that has none stays black. */
export type ClipesPorShot = ReadonlyMap<string, string>

const aosPoucos = () => pLimit(2 * availableParallelism())

/** Finds the clip of every shot, by the shot's running number. What cannot be read counts as missing. */
export async function encontrarClipes(
  slug: string,
  { shots }: FrameTimeline,
  registrar: (linha: string) => void,
): Promise<ClipesPorShot> {
  const animacoes = path.join(pastaProjeto(slug), 'animacoes')
  const nomes = shots.map((_, i) => `${nomeDaTomada(i + 1, 0)}.mp4`)
  const sondagens = await aosPoucos().map(nomes, (nome) => probarClipeAnimacao(path.join(animacoes, nome)))
  const clipes = new Map<string, string>()
  for (const [i, { shotId }] of shots.entries()) {
    const nome = nomes[i] as string
    if (sondagens[i]) clipes.set(shotId, path.join(animacoes, nome))
    else registrar(`Clip não encontrado (ainda não animado): ${nome}`)
  }
  registrar(`Clips: ${clipes.size} encontrados, ${shots.length - clipes.size} ausentes.`)
  return clipes
}

/**
 * Brings every clip to the exact length of its shot, as a numbered scene in this folder, and gives the clips to render:
 * the scenes, or the clip itself where it goes on beyond its shot, so that a crossfade shows it still moving.
 */
export async function cortarCenas(
  { shots }: FrameTimeline,
  clipes: ClipesPorShot,
  pasta: string,
  registrar: (linha: string) => void,
): Promise<ClipesPorShot> {
  const cortadas = await aosPoucos().map(shots, async ({ shotId, durationFrames }, i) => {
    const clipe = clipes.get(shotId)
    if (!clipe || !durationFrames) return null
    const cena = path.join(pasta, `cena_${String(i + 1).padStart(3, '0')}.mp4`)
    return { shotId, ...(await normalizeClipToExactFrames(clipe, durationFrames, cena)) }
  })
  const paraRenderizar = new Map<string, string>()
  for (const cortada of cortadas) {
    if (!cortada) continue
    const { shotId, clipPath, outPath, method, requestedFrames, actualFramesBefore } = cortada
    paraRenderizar.set(shotId, method === 'trim' ? clipPath : outPath)
    const nome = path.basename(clipPath)
    registrar(`Normalizando ${nome}: ${requestedFrames} frames...`)
    registrar(`  ${nome}: ${actualFramesBefore}→${requestedFrames} frames (${method})`)
  }
  return paraRenderizar
}
