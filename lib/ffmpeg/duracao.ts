import { executarFfprobe } from './executar'

const SOMENTE_DURACAO = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'default=noprint_wrappers=1:nokey=1']

/** The length that a file states, in whole milliseconds; not a number when it states none. */
export const probeContainerDurationMs = async (caminho: string): Promise<number> =>
  Math.round(Number.parseFloat(await executarFfprobe([...SOMENTE_DURACAO, caminho], { limiteMs: 30_000 })) * 1000)

/** The same of a file that must have a length. */
export async function medirDuracaoAudioMs(caminho: string): Promise<number> {
  const duracaoMs = await probeContainerDurationMs(caminho)
  if (duracaoMs > 0) return duracaoMs
  throw new Error(`ffprobe não retornou duração válida para: ${caminho}`)
}

/** How long a film or a sound is, in seconds. */
export async function medirDuracaoMidiaSeg(caminho: string): Promise<number> {
  const duracaoMs = await probeContainerDurationMs(caminho).catch(() => 0)
  if (duracaoMs > 0) return duracaoMs / 1000
  throw new Error(`Não foi possível determinar a duração de ${caminho}.`)
}
