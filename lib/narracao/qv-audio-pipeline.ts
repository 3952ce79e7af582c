import { existsSync } from 'node:fs'
import { stat } from 'node:fs/promises'
import path from 'node:path'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao, ProvedorNarracao } from '@/comum/narracao'
import { lerJsonSeguro } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { arquivoQV, noQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

export const arquivoDosMetadados = (slug: string): string => arquivoQV(slug, 'narration_metadata.json')

/** The record of a new narration until it takes the place of the old one, and the sound that it describes. */
export interface Sucessor {
  som: string | null
  metadados: MetadadosNarracao
}

export const arquivoDoSucessor = (slug: string): string => arquivoQV(slug, 'narration_metadata-nova.json')

/** Tells a recording from the one that it replaces; a new name changes nothing. */
export const marcaDoSom = (arquivo: string): Promise<string | null> =>
  stat(arquivo).then(
    ({ size, mtimeMs }) => `${size}-${mtimeMs}`,
    () => null,
  )

/** The record that describes the sound as it is: a server may have been killed between the two. */
async function lerRegistro(slug: string): Promise<MetadadosNarracao | null> {
  const sucessor = await lerJsonSeguro<Sucessor | null>(arquivoDoSucessor(slug), null)
  const som = sucessor && (await marcaDoSom(path.join(pastaProjeto(slug), sucessor.metadados.audioPath)))
  if (som && som === sucessor.som) return sucessor.metadados
  return lerJsonSeguro<MetadadosNarracao | null>(arquivoDosMetadados(slug), null)
}

/** The record of the project's narration, or null when there is no readable one. */
export async function lerMetadataExistente(slug: string): Promise<MetadadosNarracao | null> {
  try {
    const metadados = await lerRegistro(slug)
    if (!metadados?.audioPath) return metadados
    // A copied or moved project brings its own sound along, while the absolute path still names the old place.
    const proprio = path.join(pastaProjeto(slug), ultimoComponente(metadados.audioPath))
    return existsSync(proprio) ? { ...metadados, audioAbsPath: proprio } : metadados
  } catch {
    return null // the slug is no name
  }
}

/** The narration's record when it still speaks this script (and, where asked, by this service and voice), else null. */
export async function audioAtualizado(
  slug: string,
  roteiro: string,
  quem?: { provedor: ProvedorNarracao; vozId: string },
): Promise<MetadadosNarracao | null> {
  const metadados = await lerMetadataExistente(slug)
  if (metadados?.scriptHash !== hashRoteiro(roteiro)) return null
  const { ttsProvider = 'doreravizov', voiceId, audioAbsPath } = metadados
  if (quem && (quem.provedor !== ttsProvider || quem.vozId !== voiceId)) return null
  return existsSync(audioAbsPath) ? metadados : null
}

/** Where narrations lie that no record describes, the likeliest first. */
const LUGARES_DO_AUDIO = [
  'narracao.mp3',
  'narracao.wav',
  'narracao-arno-belkis.mp3',
  'narracao_completa.mp3',
  noQV('audio/narracao_completa.mp3'),
]

/** The sound of the project's narration; fails with the places it looked at. */
export async function resolverAudioPath(slug: string): Promise<string> {
  const pasta = pastaProjeto(slug)
  const registrado = (await lerMetadataExistente(slug))?.audioAbsPath
  const lugares = LUGARES_DO_AUDIO.map((lugar) => path.join(pasta, lugar))
  const achado = [registrado, ...lugares].find((arquivo) => arquivo && existsSync(arquivo))
  if (achado) return achado
  const procurados = lugares.map((lugar) => lugar.slice(path.dirname(pasta).length))
  throw new Error(`Áudio não encontrado para o projeto "${slug}". Procurado em: ${procurados.join(', ')}`)
}
