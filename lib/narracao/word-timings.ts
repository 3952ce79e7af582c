import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { frasesDitas } from '@/comum/frases.mjs'
import type {
  AlinhamentoNarracao,
  FaltaDosTempos,
  FraseFalada,
  PalavraAlinhada,
  RespostaTemposPalavras,
  TemposPalavras,
} from '@/comum/narracao'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { registroGlobal } from '@/lib/base/processo-global'
import { sha256 } from '@/lib/base/sha'
import { caminhoSRT, pastaProjeto } from '@/lib/storage/pasta-projeto'
import { arquivoDoAlinhamento, computeWallClockForSentences, naFilaDoAlinhamento, paraMs } from './alinhamento'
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

const lerAlinhamento = (slug: string) =>
  lerJsonSeguro<Partial<AlinhamentoNarracao> | null>(arquivoDoAlinhamento(slug), null)

interface Fontes extends Partial<AlinhamentoNarracao> {
  words: PalavraAlinhada[]
  sourceHash: string
}

/** What the times of a project's words come from, or why there are none. */
async function lerFontes(slug: string): Promise<Fontes | FaltaDosTempos> {
  const alinhamento = await lerAlinhamento(slug)
  if (!alinhamento?.words?.length) return 'sem-alinhamento'
  const sourceHash = await hashDasFontes(slug)
  if (alinhamento.method !== 'whisper' && naoOuvidas().has(sourceHash)) return 'sem-whisper-real'
  return { ...alinhamento, words: alinhamento.words, sourceHash }
}

/**
 * Why a film can't show the narration word by word; null where it can. What has to be heard first counts as known: only
 * the film itself is worth the wait.
 */
export async function faltaDosTempos(slug: string): Promise<FaltaDosTempos | null> {
  const fontes = await lerFontes(slug)
  return typeof fontes === 'string' ? fontes : null
}

/**
 * The words of an estimate, as the sound tells them; null where they can't be heard. The estimate stays on record: the
 * scenes were timed by it.
 */
async function ouvirPalavras(slug: string, { words, sourceHash }: Fontes): Promise<PalavraAlinhada[] | null> {
  try {
    const texto = words.map(({ word }) => word).join(' ')
    const ouvidas = await chamarWhisperQV(await resolverAudioPath(slug), 'base', undefined, texto)
    if (ouvidas.words.length) return ouvidas.words
  } catch (erro) {
    console.warn(`[Narração] As palavras de "${slug}" não foram ouvidas: ${mensagemDe(erro)}`)
  }
  naoOuvidas().add(sourceHash)
  return null
}

/** The real times of every spoken word, for subtitles that show one word at a time; an estimate is not enough. */
export const obterWordTimings = (slug: string): Promise<RespostaTemposPalavras> =>
  naFilaDoAlinhamento(slug, async () => {
    const fontes = await lerFontes(slug)
    if (typeof fontes === 'string') return { disponivel: false, motivo: fontes }
    const { method, sourceHash, totalDurationMs, totalDurationSec = 0 } = fontes
    const arquivo = path.join(pastaProjeto(slug), 'word-timings.json')
    const guardados = await lerJsonSeguro<TemposPalavras | null>(arquivo, null)
    if (guardados?.sourceHash === sourceHash) return { disponivel: true, ...guardados }

    const words = method === 'whisper' ? fontes.words : await ouvirPalavras(slug, fontes)
    if (!words) return { disponivel: false, motivo: 'sem-whisper-real' }
    const tempos: TemposPalavras = {
      words: words.map(({ word, startSec, endSec, startMs, endMs }) => ({
        word,
        startMs: startMs ?? paraMs(startSec),
        endMs: endMs ?? paraMs(endSec),
      })),
      method: 'whisper',
      totalDurationMs: totalDurationMs ?? paraMs(totalDurationSec),
      sourceHash,
      generatedAt: new Date().toISOString(),
    }
    await escreverJsonAtomico(arquivo, tempos)
    return { disponivel: true, ...tempos }
  })

/**
 * When the words and sentences of a project are heard. In the place of an estimate, which knows no pauses, stands what
 * the sound tells, where it can be heard.
 */
export async function lerAlinhamentoFalado(slug: string): Promise<Partial<AlinhamentoNarracao>> {
  const alinhamento = (await lerAlinhamento(slug)) ?? {}
  const tempos = alinhamento.method === 'proportional' ? await obterWordTimings(slug) : null
  if (!tempos?.disponivel) return alinhamento
  const words = tempos.words.map((palavra) => ({
    ...palavra,
    startSec: palavra.startMs / 1000,
    endSec: palavra.endMs / 1000,
  }))
  const sentences: FraseFalada[] = frasesDitas(words)
  computeWallClockForSentences(sentences, tempos.totalDurationMs)
  return { ...alinhamento, words, sentences, method: tempos.method }
}
