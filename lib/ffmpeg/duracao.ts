import { executarFfprobe } from './executar'

const SOMENTE_DURACAO = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'default=noprint_wrappers=1:nokey=1']

/** The duration of a media file in whole milliseconds. */
export async function medirDuracaoAudioMs(caminho: string): Promise<number> {
  const segundos = Number.parseFloat(await executarFfprobe([...SOMENTE_DURACAO, caminho], { limiteMs: 30_000 }))
  if (segundos > 0) return Math.round(segundos * 1000)
  throw new Error(`ffprobe não retornou duração válida para: ${caminho}`)
}
