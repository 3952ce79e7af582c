import { registroGlobal } from '@/lib/base/processo-global'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { medir } from '@/lib/ffmpeg/medicoes'
import { marcaDoSom } from '@/lib/storage/registro-da-narracao'

const medidos = () => registroGlobal('__lumoraSonsMedidos', () => new Map<string, { marca: string; ms: number }>())

/** Measures a sound once as long as it stays the same; undefined where there is none that can be played. */
async function umaVezPorSom(
  oQue: string,
  arquivo: string,
  medirMs: (arquivo: string) => Promise<number>,
): Promise<number | undefined> {
  const marca = await marcaDoSom(arquivo)
  if (!marca) return undefined
  const chave = `${oQue} ${arquivo}`
  const medido = medidos().get(chave)
  if (medido?.marca === marca) return medido.ms
  const ms = await medirMs(arquivo).catch(() => undefined)
  if (ms !== undefined) medidos().set(chave, { marca, ms })
  return ms
}

/** How long a sound says that it is. */
export const duracaoDoSomMs = (arquivo: string): Promise<number | undefined> =>
  umaVezPorSom('declarada', arquivo, medirDuracaoAudioMs)

const AMOSTRAS_POR_MS = 48

async function contarAmostras(arquivo: string): Promise<number> {
  const contagem = 'aresample=48000,astats=measure_perchannel=none:measure_overall=Number_of_samples'
  const { log } = await medir(['-i', arquivo, '-af', contagem], 120_000)
  const amostras = Number(/Number of samples: (\d+)/.exec(log)?.[1])
  if (amostras > 0) return amostras / AMOSTRAS_POR_MS
  throw new Error(`Não há som em ${arquivo}.`)
}

/**
 * How long a sound is heard. An MP3 says some 40 ms more, the silence in its first and last frame: where the sounds of
 * many scenes follow each other, that adds up to seconds.
 */
export const duracaoOuvidaMs = (arquivo: string): Promise<number | undefined> =>
  umaVezPorSom('ouvida', arquivo, contarAmostras)
