import { existsSync } from 'node:fs'
import path from 'node:path'
import { hashRoteiro } from '@/comum/hash'
import type { MetadadosNarracao, ProvedorNarracao } from '@/comum/narracao'
import { arredondar } from '@/comum/texto'
import { atualizarJson } from '@/lib/base/json'
import { ultimoComponente } from '@/lib/base/pastas'
import { noQV } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { arquivoDosMetadados, lerRegistroDaNarracao } from '@/lib/storage/registro-da-narracao'
import { duracaoDoSomMs } from './duracao-do-som'

/** A length that differs by more is that of another recording. */
const OUTRO_SOM_SEG = 0.1

/** Where the user has put another recording in the place of the narration, that one counts as made anew. */
async function comoSoa(slug: string, metadados: MetadadosNarracao): Promise<MetadadosNarracao> {
  const { audioAbsPath, totalDurationSec, generatedAt } = metadados
  const seg = arredondar(((await duracaoDoSomMs(audioAbsPath)) ?? 0) / 1000, 3)
  if (!seg || !totalDurationSec || Math.abs(seg - totalDurationSec) <= OUTRO_SOM_SEG) return metadados
  const posta = { totalDurationSec: seg, generatedAt: new Date().toISOString(), postaAMao: true } as const
  const guardada = await atualizarJson<MetadadosNarracao>(arquivoDosMetadados(slug), metadados, (atual) =>
    atual.generatedAt === generatedAt ? { ...atual, ...posta } : atual,
  ).catch(() => ({ ...metadados, ...posta })) // a full disk keeps nobody out
  return { ...guardada, audioAbsPath }
}

/** The record of the project's narration, or null when there is no readable one. */
export async function lerMetadataExistente(slug: string): Promise<MetadadosNarracao | null> {
  try {
    const metadados = await lerRegistroDaNarracao(slug)
    if (!metadados?.audioPath) return metadados
    // A copied or moved project brings its own sound along, while the absolute path still names the old place.
    const proprio = path.join(pastaProjeto(slug), ultimoComponente(metadados.audioPath))
    return existsSync(proprio) ? await comoSoa(slug, { ...metadados, audioAbsPath: proprio }) : metadados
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
