import type { AlinhamentoNarracao, FraseAlinhada, FraseFalada, PalavraAlinhada } from '@/comum/narracao'
import { arredondar, contarPalavras, dividirFrases, fecharTitulos } from '@/comum/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import { escreverJsonAtomico } from '@/lib/base/json'
import { emFila } from '@/lib/base/processo-global'
import { arquivoQV } from '@/lib/storage/arquivos-do-projeto'
import { chamarWhisperQV, scriptExiste } from './whisper'

export const arquivoDoAlinhamento = (slug: string): string => arquivoQV(slug, 'narration_alignment.json')

/** One alignment of a project at a time: the text lies beside the sound while that is heard. */
export const naFilaDoAlinhamento = <T>(slug: string, fn: () => Promise<T>): Promise<T> =>
  emFila(`alinhamento:${arquivoDoAlinhamento(slug)}`, fn)

export const paraMs = (segundos: number): number => Math.round(segundos * 1000)

/**
 * Gives each sentence its slot of the narration. Silence before the first sentence belongs to the first slot,
 * and each pause to the sentence before it.
 */
export function computeWallClockForSentences(
  frases: FraseFalada[],
  totalDurationMs: number,
): asserts frases is FraseAlinhada[] {
  let timelineStartMs = 0
  frases.forEach((frase, i) => {
    const seguinte = frases[i + 1]
    const startMs = paraMs(frase.startSec)
    const endMs = paraMs(frase.endSec)
    const timelineEndMs = seguinte ? paraMs(seguinte.startSec) : totalDurationMs
    Object.assign(frase, {
      startMs,
      endMs,
      activeSpeechMs: endMs - startMs,
      timelineStartMs,
      timelineEndMs,
      wallClockDurationMs: timelineEndMs - timelineStartMs,
    })
    timelineStartMs = timelineEndMs
  })
}

/** Nobody speaks so many words in one breath. */
const MAX_PALAVRAS_DA_FRASE = 60
/** What still fits on the screen as one subtitle. */
const PALAVRAS_DO_PEDACO = 20

/** A transcript without full stops is one endless sentence, which would be one subtitle and a handful of pictures. */
function cortarFrasesSemFim(frases: FraseFalada[], palavras: PalavraAlinhada[]): FraseFalada[] {
  let ditas = 0
  return frases.flatMap((frase) => {
    const faladas = palavras.slice(ditas, ditas + contarPalavras(frase.text))
    ditas += faladas.length
    if (faladas.length <= MAX_PALAVRAS_DA_FRASE) return [frase]
    const tamanho = Math.ceil(faladas.length / Math.ceil(faladas.length / PALAVRAS_DO_PEDACO))
    const pedacos: FraseFalada[] = []
    for (let i = 0; i < faladas.length; i += tamanho) {
      const pedaco = faladas.slice(i, i + tamanho)
      pedacos.push({
        text: pedaco.map(({ word }) => word).join(' '),
        startSec: pedaco[0]?.startSec ?? frase.startSec,
        endSec: pedaco.at(-1)?.endSec ?? frase.endSec,
        wordCount: pedaco.length,
      })
    }
    return pedacos
  })
}

/** When each word would be heard if every sentence took its share of the characters. */
export function alinhamentoProporcional(texto: string, totalDurationSec: number): AlinhamentoNarracao {
  const frases = dividirFrases(texto)
  const words: PalavraAlinhada[] = []
  const inteiras: FraseFalada[] = []
  if (!frases.length || totalDurationSec <= 0) {
    return { words, sentences: [], totalDurationSec, method: 'proportional' }
  }

  const letras = frases.reduce((soma, frase) => soma + frase.length, 0)
  let inicio = 0
  for (const text of frases) {
    const duracao = (totalDurationSec * text.length) / letras
    const palavras = text.split(/\s+/)
    const instante = (palavra: number) => arredondar(inicio + (palavra * duracao) / palavras.length, 3)
    words.push(...palavras.map((word, i) => ({ word, startSec: instante(i), endSec: instante(i + 1) })))
    const endSec = arredondar(inicio + duracao, 3)
    inteiras.push({ text, startSec: arredondar(inicio, 3), endSec, wordCount: palavras.length })
    inicio = endSec // stored times chain on rounded ends
  }
  for (const ultima of [words.at(-1), inteiras.at(-1)]) {
    if (ultima) ultima.endSec = arredondar(totalDurationSec, 3)
  }

  const totalDurationMs = paraMs(totalDurationSec)
  const sentences = cortarFrasesSemFim(inteiras, words)
  computeWallClockForSentences(sentences, totalDurationMs)
  return { words, sentences, totalDurationSec, totalDurationMs, method: 'proportional' }
}

/** The times that the alignment script hears in the sound. */
export async function alinhamentoOuvido(
  texto: string,
  audioPath: string,
  totalDurationSec: number,
  modelo: string,
  log?: (linha: string) => void,
): Promise<AlinhamentoNarracao> {
  const { words, sentences: inteiras, ...resto } = await chamarWhisperQV(audioPath, modelo, log, texto)
  const totalDurationMs = paraMs(totalDurationSec)
  const sentences = cortarFrasesSemFim(inteiras, words)
  computeWallClockForSentences(sentences, totalDurationMs)
  log?.(`Alinhamento Whisper: ${words.length} palavras, ${sentences.length} frases.`)
  return { ...resto, words, sentences, totalDurationSec, totalDurationMs }
}

/**
 * Finds out when each word and sentence of a narration is heard and stores it: the clock of all that follows.
 * Where the sound cannot be aligned, an estimate takes its place.
 */
export function alinharNarracaoQV(
  roteiro: string,
  audioPath: string,
  totalDurationSec: number,
  slug: string,
  modelo = 'base',
  log?: (linha: string) => void,
): Promise<AlinhamentoNarracao> {
  const texto = fecharTitulos(roteiro)
  return naFilaDoAlinhamento(slug, async () => {
    let alinhamento: AlinhamentoNarracao | undefined
    if (await scriptExiste()) {
      alinhamento = await alinhamentoOuvido(texto, audioPath, totalDurationSec, modelo, log).catch((erro) => {
        log?.(`Whisper falhou (${mensagemDe(erro).slice(0, 80)}). Usando alinhamento proporcional.`)
        return undefined
      })
    } else {
      log?.('scripts/qv_align.py não encontrado — usando alinhamento proporcional.')
    }
    alinhamento ??= alinhamentoProporcional(texto, totalDurationSec)
    await escreverJsonAtomico(arquivoDoAlinhamento(slug), alinhamento)
    return alinhamento
  })
}
