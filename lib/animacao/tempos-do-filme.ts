import { stat } from 'node:fs/promises'
import { FPS } from '@/comum/constantes'
import type { Episodio } from '@/comum/episodio'
import { registroGlobal } from '@/lib/base/processo-global'
import { buildFrameTimeline, retimeShots } from '@/lib/storyboard/clock/frame-timeline'
import { loadProfessionalStoryboard, storyboardFile } from '@/lib/storyboard/record'

async function calcular(slug: string): Promise<number[]> {
  const storyboard = await loadProfessionalStoryboard(slug)
  const audioDurationMs = storyboard?.blocks.at(-1)?.endMs
  if (!storyboard || !audioDurationMs) return []
  const sampleRate = 48_000
  retimeShots(storyboard, sampleRate)
  const clock = { sampleRate, totalSamples: (audioDurationMs * sampleRate) / 1000, audioDurationMs }
  return buildFrameTimeline(storyboard, clock).shots.map(({ durationFrames }) => durationFrames / FPS)
}

/**
 * How long the final video will show each scene of a documentary. It divides each block evenly, so clips made for the
 * times of the episode would be cut off or stand still. Null for an episode that is not made from a storyboard.
 */
export async function segundosNoFilme(slug: string, { cenas }: Episodio): Promise<number[] | null> {
  const arquivo = storyboardFile(slug)
  const mtimeMs = (await stat(arquivo).catch(() => null))?.mtimeMs
  if (!mtimeMs || cenas.some(({ numero, tomadas }, i) => numero !== i + 1 || tomadas.length !== 1)) return null
  // Asked for with every scene, and a long film's storyboard takes its time to read.
  const conhecidos = registroGlobal(
    '__lumoraTemposDoFilme',
    () => new Map<string, { mtimeMs: number; segundos: number[] }>(),
  )
  const conhecido = conhecidos.get(arquivo)
  const segundos = conhecido?.mtimeMs === mtimeMs ? conhecido.segundos : await calcular(slug)
  conhecidos.set(arquivo, { mtimeMs, segundos })
  return segundos.length === cenas.length ? segundos : null
}
