import { executar, motivoDaFalha } from '@/lib/base/executar'
import { caminhoFfmpeg } from './executar'

const LIMITE_BYTES = 64 * 1024 ** 2

/**
 * Runs a measuring pass, which writes no file, and gives what FFmpeg printed, also when it failed or ran out of time:
 * what was measured until then counts. A program that can't be started measures nothing, and fails.
 */
export async function medir(args: string[], limiteMs: number): Promise<{ log: string; terminou: boolean }> {
  const completos = ['-hide_banner', '-nostdin', '-nostats', ...args, '-f', 'null', '-']
  const execucao = await executar(caminhoFfmpeg(), completos, { limiteMs, limiteBytes: LIMITE_BYTES })
  if (execucao.interrupcao === 'inicio') throw new Error(motivoDaFalha('FFmpeg', execucao), { cause: execucao.erro })
  return { log: execucao.stderr, terminou: execucao.ok }
}

const numeros = (log: string, padrao: RegExp): number[] => [...log.matchAll(padrao)].map(([, valor]) => Number(valor))

/** The levels that `volumedetect` has printed, in dB below full scale; null where there is none. */
export const lerVolumes = (log: string): { medioDb: number | null; picoDb: number | null } => ({
  medioDb: numeros(log, /mean_volume:\s*(-?[\d.]+) dB/g)[0] ?? null,
  picoDb: numeros(log, /max_volume:\s*(-?[\d.]+) dB/g)[0] ?? null,
})

/** In seconds. */
export interface Intervalo {
  inicio: number
  duracao: number
}

/** What `silencedetect` has found, in order. */
export function lerSilencios(log: string): Intervalo[] {
  const duracoes = numeros(log, /silence_duration:\s*(-?[\d.]+)/g)
  return numeros(log, /silence_start:\s*(-?[\d.]+)/g).flatMap((inicio, i) => {
    const duracao = duracoes[i]
    return duracao === undefined ? [] : [{ inicio, duracao }]
  })
}

/** Stands before `blackdetect`, which else leaves out the last frame of a picture that ends black. */
export const PRETO_ATE_O_FIM = 'tpad=stop=1:color=white'

/** What `blackdetect` has found, in order. */
export const lerPretos = (log: string): Intervalo[] =>
  [...log.matchAll(/black_start:([\d.]+) black_end:[\d.]+ black_duration:([\d.]+)/g)].map(([, inicio, duracao]) => ({
    inicio: Number(inicio),
    duracao: Number(duracao),
  }))

/** What `metadata=print` has told of each frame, of sounds `ametadata=print`. Of silence, levels are -Infinity. */
export const lerMetadados = (log: string): { t: number; valor: number }[] =>
  [...log.matchAll(/pts_time:(\S+)\s+(?:\[[^\]]*\]\s+)?lavfi\.[\w.]+=(\S+)/g)].map(([, t, texto]) => {
    const valor = Number(texto) // of silence "-inf" or "nan" is printed
    return { t: Number(t), valor: Number.isFinite(valor) ? valor : Number.NEGATIVE_INFINITY }
  })

/** What `lerPicos` reads: to stand at the end of a chain of sound filters, behind `astats=metadata=1`. */
export const DIZER_PICOS = 'ametadata=print:key=lavfi.astats.Overall.Peak_level'

/** The peak of each window of a sound, in dB below full scale. */
export const lerPicos = (log: string): { tempoSeg: number; db: number }[] =>
  lerMetadados(log).map(({ t, valor }) => ({ tempoSeg: t, db: valor }))
