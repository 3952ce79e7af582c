import { availableParallelism } from 'node:os'
import path from 'node:path'
import pLimit from 'p-limit'
import { nomeDaTomada } from '@/comum/animacao'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { normalizeClipToExactFrames } from '@/lib/ffmpeg/normalizar-clipes'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import type { FrameTimeline } from './frame-timeline'

export interface ClipesDoFilme {
  /** By shot: the clip to render. */
  clipes: Map<string, string>
  encontrados: number
  ausentes: number
}

interface Achado {
  clipe: string | null
  linhas: string[]
}

/** The shot's clip in its exact length: kept as a cut scene, and the film's picture unless the clip itself goes on longer. */
async function normalizar(clipe: string, quadros: number, cena: string): Promise<Achado> {
  const nome = path.basename(clipe)
  const { outPath, method, actualFramesBefore, actualFramesAfter } = await normalizeClipToExactFrames(
    clipe,
    quadros,
    cena,
  )
  return {
    // A crossfade shows what is left of a clip beyond its shot.
    clipe: method === 'trim' ? clipe : outPath,
    linhas: [
      `Normalizando ${nome}: ${quadros} frames...`,
      `  ${nome}: ${actualFramesBefore}→${actualFramesAfter} frames (${method})`,
    ],
  }
}

/**
 * Finds the clip of every shot by the shot's running number. With `pastaDasCenas` each is also brought to the exact
 * length of its shot, into that folder. A missing or unreadable clip leaves its shot black; any other failure is one.
 */
export async function collectNormalizedClips(
  slug: string,
  timeline: FrameTimeline,
  pastaDasCenas: string | null,
  registrar: (linha: string) => void,
): Promise<ClipesDoFilme> {
  const animacoes = path.join(pastaProjeto(slug), 'animacoes')
  const achados = await pLimit(2 * availableParallelism()).map(timeline.shots, async ({ durationFrames }, i) => {
    const nome = `${nomeDaTomada(i + 1, 0)}.mp4`
    const clipe = path.join(animacoes, nome)
    if (!(await probarClipeAnimacao(clipe))) {
      return { clipe: null, linhas: [`Clip não encontrado (ainda não animado): ${nome}`] }
    }
    if (!pastaDasCenas || !durationFrames) return { clipe, linhas: [] }
    const cena = path.join(pastaDasCenas, `cena_${String(i + 1).padStart(3, '0')}.mp4`)
    return normalizar(clipe, durationFrames, cena)
  })

  const clipes = new Map<string, string>()
  for (const [i, { clipe, linhas }] of achados.entries()) {
    linhas.forEach(registrar)
    const shotId = timeline.shots[i]?.shotId
    if (clipe && shotId) clipes.set(shotId, clipe)
  }
  const encontrados = achados.filter(({ clipe }) => clipe).length
  const ausentes = achados.length - encontrados
  registrar(`Clips: ${encontrados} encontrados, ${ausentes} ausentes.`)
  return { clipes, encontrados, ausentes }
}
