import { open, rm } from 'node:fs/promises'
import path from 'node:path'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao } from '@/comum/narracao'
import { origemDaNarracao } from '@/comum/situacao'
import { arredondar } from '@/comum/texto'
import { atualizarJson, escreverJsonAtomico } from '@/lib/base/json'
import { removerRestos, trocarArquivo } from '@/lib/base/pastas'
import { archivePreviousVersion } from '@/lib/base/versoes'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { arquivoDoSucessor, arquivoDosMetadados, marcaDoSom, type Sucessor } from '@/lib/storage/registro-da-narracao'
import { lerMetadataExistente } from './qv-audio-pipeline'

/** A power cut must not take what is paid once its order, or the blocks that it was joined of, are forgotten. */
async function levarAoDisco(arquivo: string): Promise<void> {
  const aberto = await open(arquivo, 'r+')
  await aberto.sync().finally(() => aberto.close())
}

/**
 * Replaces a recording once the new one, made under a name beside it, proved to be a sound. `antes` is called with it
 * right before it takes the place.
 */
export async function trocarSom(
  destino: string,
  criar: (temporario: string) => Promise<unknown>,
  antes?: (temporario: string, duracaoMs: number) => Promise<void>,
): Promise<void> {
  await removerRestos(path.dirname(destino)) // an hour of sound that a killed server left takes 350 MB
  await trocarArquivo(destino, async (temporario) => {
    await criar(temporario)
    const duracaoMs = await medirDuracaoAudioMs(temporario)
    await levarAoDisco(temporario)
    await antes?.(temporario, duracaoMs)
  })
}

type Narracao = Pick<
  MetadadosNarracao,
  'ttsProvider' | 'voiceId' | 'perfilNarracaoAzure' | 'duracaoPlanejadaSeg' | 'blocos'
> & {
  audioPath: 'narracao.mp3' | 'narracao.wav'
  roteiro: string
}

export const caminhoDaNarracao = (slug: string, audioPath: Narracao['audioPath']): string =>
  path.join(pastaProjeto(slug), audioPath)

/** Nobody could make anew what the user has brought: it is kept before another sound takes its place. */
async function guardarSomDoUsuario(slug: string, som: string): Promise<void> {
  const registrado = await lerMetadataExistente(slug)
  if (registrado?.audioAbsPath !== som || registrado.postaAMao) await archivePreviousVersion(som)
}

/**
 * Gives a project its new narration: the sound, then its record. The record is written beside the old one before the
 * sound takes its place, and names it: wherever a server is killed, each sound has the record that is its own.
 */
export async function guardarNarracao(
  slug: string,
  { roteiro, audioPath, duracaoPlanejadaSeg = null, ...quem }: Narracao,
  criar: (temporario: string) => Promise<unknown>,
): Promise<MetadadosNarracao> {
  const audioAbsPath = caminhoDaNarracao(slug, audioPath)
  const metadados: MetadadosNarracao = {
    audioPath,
    audioAbsPath,
    totalDurationSec: 0,
    ...quem,
    scriptHash: hashRoteiro(roteiro),
    feitoDe: origemDaNarracao(roteiro),
    duracaoPlanejadaSeg,
    generatedAt: '',
    hasNativeTimestamps: false,
  }
  const sucessor = arquivoDoSucessor(slug)
  await trocarSom(audioAbsPath, criar, async (temporario, duracaoMs) => {
    metadados.totalDurationSec = arredondar(duracaoMs / 1000, 3)
    metadados.generatedAt = new Date().toISOString()
    await guardarSomDoUsuario(slug, audioAbsPath)
    await escreverJsonAtomico(sucessor, { som: await marcaDoSom(temporario), metadados } satisfies Sucessor)
  })
  await atualizarJson(arquivoDosMetadados(slug), metadados, () => metadados)
  await rm(sucessor, { force: true }).catch(() => {})
  return metadados
}
