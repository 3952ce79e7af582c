import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import type { RespostaTemposPalavras, TemposPalavras } from '@/comum/narracao'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { sha256 } from '@/lib/base/sha'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { lerAlinhamento } from './ler-alinhamento'
import { resolverAudioPath } from './qv-audio-pipeline'

/** Changes with the project's subtitles and the sound of its narration. */
async function hashDasFontes(slug: string): Promise<string> {
  const legendas = await readFile(caminhoSRT(slug), 'utf8').catch(() => '')
  const som = await resolverAudioPath(slug)
    .then((arquivo) => stat(arquivo))
    .catch(() => null)
  return sha256(som ? `${legendas}${som.size}:${som.mtimeMs}` : legendas)
}

/** The real times of every spoken word, for subtitles that show one word at a time; an estimate is not enough. */
export async function obterWordTimings(slug: string): Promise<RespostaTemposPalavras> {
  const { words, method, totalDurationMs } = await lerAlinhamento(slug)
  if (!words.length) return { disponivel: false, motivo: 'sem-alinhamento' }
  if (method !== 'whisper') return { disponivel: false, motivo: 'sem-whisper-real' }

  const arquivo = path.join(pastaProjeto(slug), 'word-timings.json')
  const sourceHash = await hashDasFontes(slug)
  const guardados = await lerJsonSeguro<TemposPalavras | null>(arquivo, null)
  if (guardados?.sourceHash === sourceHash) return { disponivel: true, ...guardados }

  const tempos: TemposPalavras = {
    words: words.map(({ word, startMs, endMs }) => ({ word, startMs, endMs })),
    method: 'whisper',
    totalDurationMs,
    sourceHash,
    generatedAt: new Date().toISOString(),
  }
  await escreverJsonAtomico(arquivo, tempos)
  return { disponivel: true, ...tempos }
}
