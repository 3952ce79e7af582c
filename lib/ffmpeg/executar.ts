import { type Execucao, executar, motivoDaFalha } from '@/lib/base/executar'
import { ffprobeAoLado } from './localizar'

interface Opcoes {
  limiteMs?: number
  limiteBytes?: number
  cwd?: string
  sinal?: AbortSignal
  entrada?: string | Uint8Array
}

/** The start hook publishes the located pair in these variables. */
export const caminhoFfmpeg = () => process.env.FFMPEG_PATH || 'ffmpeg'

const caminhoFfprobe = () => process.env.FFPROBE_PATH || ffprobeAoLado(caminhoFfmpeg())

/** On a full disk FFmpeg may report success over half a file. */
const DISCO_CHEIO = /no space left on device/i

/** A failure tells whether the program was cut off: then the files that it was given are not to blame. */
function exigirSucesso(nome: string, execucao: Execucao): Execucao {
  const { ok, stderr, erro: cause, interrupcao } = execucao
  if (ok && !DISCO_CHEIO.test(stderr)) return execucao
  throw Object.assign(new Error(motivoDaFalha(nome, execucao), { cause }), { interrupcao })
}

/** Whether the program could not even be started: that says nothing of the file it was to read. */
const naoIniciou = (erro: unknown): boolean => erro instanceof Error && erro.cause !== undefined

/** For `catch`: stands for what can't be told of a file. Without the program nothing can be told, and all fails. */
export const seIlegivel =
  <T>(valor: T) =>
  (erro: unknown): T => {
    if (naoIniciou(erro)) throw erro
    return valor
  }

/**
 * How long a pass over a film of this length may take: half an hour for each ten minutes begun. Only an FFmpeg that hangs
 * needs more; one on a slow or busy machine may still be at work after the time in which the film is watched.
 */
export const limiteDoFilmeMs = (segundos: number): number => Math.max(1, Math.ceil(segundos / 600)) * 1_800_000

/**
 * Runs FFmpeg; fails when it fails. A list with a missing file and a full disk can end in success all the same,
 * so probe what was written before it takes its name.
 */
export async function executarFfmpeg(
  args: string[],
  { limiteMs = 600_000, ...opcoes }: Opcoes = {},
): Promise<Execucao> {
  const calado = ['-hide_banner', '-nostdin', '-nostats', ...args]
  return exigirSucesso('FFmpeg', await executar(caminhoFfmpeg(), calado, { limiteMs, ...opcoes }))
}

/** Runs ffprobe and gives what it printed, trimmed. */
export async function executarFfprobe(args: string[], { limiteMs = 15_000, ...opcoes }: Opcoes = {}): Promise<string> {
  const execucao = exigirSucesso('ffprobe', await executar(caminhoFfprobe(), args, { limiteMs, ...opcoes }))
  return execucao.stdout.toString().trim()
}
