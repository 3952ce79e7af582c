import { existsSync } from 'node:fs'
import type { ColetorCusto } from '@/comum/custo'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { duplicarClipe } from '@/lib/ffmpeg/normalizar-clipes'
import { trocarSom } from '@/lib/narracao/guardar-narracao'
import { constaNoLivro, registrarCusto } from '@/lib/storage/custo'

/** What lies beside a narration: which text it speaks in which way, and how long that takes. */
export interface RegistroDaNarracao {
  cacheKey: string
  generatedAudioDurationMs: number
}

const arquivoDoRegistro = (som: string) => `${som}.narracao-meta.json`

const SONDA_DO_SOM = ['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'stream=codec_type', '-of', 'csv=p=0']

/** The length of a sound; fails for a file that is none. */
export async function validarAudioGerado(arquivo: string): Promise<number> {
  const tipo = await executarFfprobe([...SONDA_DO_SOM, arquivo]).catch(() => '')
  if (tipo.split(/\s/)[0] !== 'audio') throw new Error('O arquivo gerado não contém um stream de áudio válido.')
  return medirDuracaoAudioMs(arquivo)
}

/** Versions of ffprobe differ by less, two narrations by more. */
const TOLERANCIA_MS = 100

/**
 * Whether a sound is the one of which a record tells this length: a server that was killed between a new sound and its
 * record has left the old one there.
 */
export const duraComoDito = (som: string, ditaMs: number): Promise<boolean> =>
  validarAudioGerado(som).then(
    (duracaoMs) => Math.abs(duracaoMs - ditaMs) <= TOLERANCIA_MS,
    () => false,
  )

/** The record of a narration that was made in just this way, else null. */
export async function lerNarracaoGuardada<R extends RegistroDaNarracao>(
  som: string,
  cacheKey: string,
): Promise<R | null> {
  const registro = await lerJsonSeguro<R | null>(arquivoDoRegistro(som), null)
  if (registro?.cacheKey !== cacheKey) return null
  return (await duraComoDito(som, registro.generatedAudioDurationMs)) ? registro : null
}

/**
 * Puts what a narration has cost on record. One that was there before stands there already, unless the server was killed
 * between the two.
 */
export async function anotarCustoDaNarracao(
  coletor: ColetorCusto | undefined,
  modelo: 'azure-speech' | 'doreravizov',
  { generatedAudioDurationMs }: RegistroDaNarracao,
  nova: boolean,
): Promise<void> {
  const quantidade = generatedAudioDurationMs / 1000
  if (!coletor || (!nova && (await constaNoLivro(coletor, { etapa: 'tts', quantidade })))) return
  await registrarCusto(coletor, 'tts', modelo, 'segundo', quantidade)
}

/** Gives a new narration its place, and keeps the earlier one beside it. */
export async function trocarNarracao<R extends RegistroDaNarracao>(
  som: string,
  criar: (temporario: string) => Promise<unknown>,
  descrever: (duracaoMs: number) => R,
): Promise<R> {
  let duracaoMs = 0
  const criarSom = async (temporario: string) => {
    await criar(temporario)
    duracaoMs = await validarAudioGerado(temporario)
  }
  await trocarSom(som, criarSom, async () => {
    if (existsSync(som)) await duplicarClipe(som, `${som}.backup-anterior.mp3`).catch(() => {})
  })
  const registro = descrever(duracaoMs)
  await escreverJsonAtomico(arquivoDoRegistro(som), registro)
  return registro
}
