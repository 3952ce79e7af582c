import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { frasesDitas } from '@/comum/frases.mjs'
import type { FaltaDosTempos, RespostaTemposPalavras, TemposPalavras } from '@/comum/narracao'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { sha256 } from '@/lib/base/sha'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { naFilaDoAlinhamento } from './alinhamento'
import { lerAlinhamento, lerFalados } from './ler-alinhamento'
import { resolverAudioPath } from './qv-audio-pipeline'
import { chamarWhisperQV } from './whisper'

/** Changes with the project's subtitles and the sound of its narration. */
async function hashDasFontes(slug: string): Promise<string> {
  const legendas = await readFile(caminhoSRT(slug), 'utf8').catch(() => '')
  const som = await resolverAudioPath(slug)
    .then((arquivo) => stat(arquivo))
    .catch(() => null)
  return sha256(som ? `${legendas}${som.size}:${som.mtimeMs}` : legendas)
}

/** Sources whose words could not be heard: nobody tries again before they change or Lumora is restarted. */
const naoOuvidas = () => registroGlobal('__lumoraNarracoesNaoOuvidas', () => new Set<string>())

/** What the times of a project's words come from, or why there are none. */
async function lerFontes(slug: string) {
  const alinhamento = await lerAlinhamento(slug)
  if (!alinhamento.words.length) return 'sem-alinhamento'
  const sourceHash = await hashDasFontes(slug)
  if (alinhamento.method !== 'whisper' && naoOuvidas().has(sourceHash)) return 'sem-whisper-real'
  return { ...alinhamento, sourceHash }
}

/**
 * Why a film can't show the narration word by word; null where it can. What has to be heard first counts as known: only
 * the film itself is worth the wait.
 */
export async function faltaDosTempos(slug: string): Promise<FaltaDosTempos | null> {
  const fontes = await lerFontes(slug)
  return typeof fontes === 'string' ? fontes : null
}

/** The words of an estimate, as the sound tells them; null where they can't be heard. */
async function ouvirPalavras(slug: string, estimadas: { word: string }[]): Promise<TemposPalavras['words'] | null> {
  try {
    const texto = estimadas.map(({ word }) => word).join(' ')
    const { words } = await chamarWhisperQV(await resolverAudioPath(slug), 'base', undefined, texto)
    if (words.length) return lerFalados(words, 'word')
  } catch (erro) {
    console.warn(`[Narração] As palavras de "${slug}" não foram ouvidas: ${mensagemDe(erro)}`)
  }
  return null
}

/**
 * The real times of every spoken word, for subtitles that show one word at a time. An estimate is not enough: the sound
 * is heard then. The estimate stays on record, since the scenes were timed by it.
 */
export const obterWordTimings = (slug: string): Promise<RespostaTemposPalavras> =>
  naFilaDoAlinhamento(slug, async () => {
    const fontes = await lerFontes(slug)
    if (typeof fontes === 'string') return { disponivel: false, motivo: fontes }
    const { method, totalDurationMs, sourceHash } = fontes
    const arquivo = path.join(pastaProjeto(slug), 'word-timings.json')
    const guardados = await lerJsonSeguro<TemposPalavras | null>(arquivo, null)
    if (guardados?.sourceHash === sourceHash) return { disponivel: true, ...guardados }

    const words = method === 'whisper' ? fontes.words : await ouvirPalavras(slug, fontes.words)
    if (!words) {
      naoOuvidas().add(sourceHash)
      return { disponivel: false, motivo: 'sem-whisper-real' }
    }
    const tempos: TemposPalavras = {
      words: words.map(({ word, startMs, endMs }) => ({ word, startMs, endMs })),
      method: 'whisper',
      totalDurationMs,
      sourceHash,
      generatedAt: new Date().toISOString(),
    }
    await escreverJsonAtomico(arquivo, tempos)
    return { disponivel: true, ...tempos }
  })

/** When the words and sentences of a project are heard, for who looks for the pauses between them: an estimate has none. */
export async function lerAlinhamentoFalado(slug: string) {
  const alinhamento = await lerAlinhamento(slug)
  const tempos = alinhamento.method === 'proportional' ? await obterWordTimings(slug) : null
  if (!tempos?.disponivel) return alinhamento
  const sentences = frasesDitas(tempos.words).map(({ text, faladas }) => ({
    text,
    startMs: faladas[0]?.startMs ?? 0,
    endMs: faladas.at(-1)?.endMs ?? 0,
  }))
  return { words: tempos.words, sentences }
}
