import type { PalavraTranscrita } from '@/comum/bravelo'
import type { AlinhamentoNarracao } from '@/comum/narracao'
import { dividirFrases, semAcentos } from '@/comum/texto'
import { mensagemDe } from '@/lib/base/erro-app'
import { alinhamentoOuvido, alinhamentoProporcional } from '@/lib/narracao/alinhamento'
import { scriptExiste } from '@/lib/narracao/whisper'

/** What is said from one moment of the narration to the next. */
export interface EntradaTranscricao {
  texto: string
  inicioMs: number
  fimMs: number
}

export interface TranscricaoEpisodio {
  entradas: EntradaTranscricao[]
  method: AlinhamentoNarracao['method']
  palavras: PalavraTranscrita[]
}

const palavrasDe = (texto: string): Set<string> =>
  new Set(
    semAcentos(texto.toLowerCase())
      .replace(/[^a-z0-9\s]/g, '')
      .split(/\s+/)
      .filter((palavra) => palavra.length > 2),
  )

const contarComuns = (a: Set<string>, b: Set<string>) => [...a].filter((palavra) => b.has(palavra)).length

/** How much two texts say in the same words, from 0 to 1. */
export function sobreposicaoPalavras(umTexto: string, outroTexto: string): number {
  const [uma, outra] = [palavrasDe(umTexto), palavrasDe(outroTexto)]
  return uma.size && outra.size ? contarComuns(uma, outra) / Math.max(uma.size, outra.size) : 0
}

interface Lugares {
  entrada: number
  antes: Lugares | null
}

/** For each sentence the entry in which it is heard: never before that of the last one, and with most words in common. */
function acharEntradas(frases: string[], entradas: EntradaTranscricao[]): number[] {
  const ouvidas = entradas.map(({ texto }) => palavrasDe(texto))
  // For each entry, the best that can be had when the sentences so far end there or earlier.
  let melhores = ouvidas.map(() => ({ comuns: 0, lugares: null as Lugares | null }))
  for (const frase of frases) {
    const palavras = palavrasDe(frase)
    let melhor = { comuns: -1, lugares: null as Lugares | null }
    melhores = melhores.map((antes, entrada) => {
      const comuns = antes.comuns + contarComuns(palavras, ouvidas[entrada] as Set<string>)
      if (comuns > melhor.comuns) melhor = { comuns, lugares: { entrada, antes: antes.lugares } }
      return melhor
    })
  }
  const achadas: number[] = []
  for (let lugar = melhores.at(-1)?.lugares; lugar; lugar = lugar.antes) achadas.unshift(lugar.entrada)
  return achadas
}

const emUmaLinha = (texto: string) => texto.trim().replace(/\s+/g, ' ')

/**
 * Gives the entries the script's own words: each sentence once, in its order, whatever a recogniser has misheard, split or
 * joined. An entry that is left without a sentence belongs to the neighbour whose words it has.
 */
export function alinharTextoAoRoteiro(ouvidas: EntradaTranscricao[], roteiro: string): EntradaTranscricao[] {
  const frases = roteiro.split(/[\r\n]+/).flatMap(dividirFrases)
  if (!frases.length || emUmaLinha(ouvidas.map(({ texto }) => texto).join(' ')) === emUmaLinha(roteiro)) return ouvidas
  const lugares = acharEntradas(frases, ouvidas)
  const textos = ouvidas.map((_, entrada) => frases.filter((_, frase) => lugares[frase] === entrada).join(' '))

  const alinhadas: EntradaTranscricao[] = []
  let inicioMs = ouvidas[0]?.inicioMs ?? 0
  for (const [i, { texto: ouvido, fimMs }] of ouvidas.entries()) {
    const texto = textos[i]
    const anterior = alinhadas.at(-1)
    if (texto) {
      const acerto = sobreposicaoPalavras(ouvido, texto)
      if (acerto < 0.6) {
        console.warn(
          `[audio-first] ETAPA 2b — alinhamento roteiro↔SRT abaixo do limiar (${acerto.toFixed(2)}): "${ouvido}" → "${texto}"`,
        )
      }
      alinhadas.push({ texto, inicioMs, fimMs })
    } else {
      const seguinte = textos.slice(i).find(Boolean)
      const daSeguinte = seguinte ? sobreposicaoPalavras(ouvido, seguinte) : -1
      if (!anterior || sobreposicaoPalavras(ouvido, anterior.texto) < daSeguinte) continue
      anterior.fimMs = fimMs
    }
    inicioMs = fimMs
  }
  return alinhadas
}

async function ouvir(
  audioPath: string,
  durationMs: number,
  roteiro: string,
  modelo: string,
  aoProgresso?: (mensagem: string) => void,
): Promise<AlinhamentoNarracao> {
  const estimar = () => alinhamentoProporcional(roteiro, durationMs / 1000)
  if (!(await scriptExiste())) {
    aoProgresso?.('scripts/qv_align.py não encontrado — usando alinhamento proporcional.')
    return estimar()
  }
  try {
    const ouvido = await alinhamentoOuvido(roteiro, audioPath, durationMs / 1000, modelo)
    if (!ouvido.sentences.length) throw new Error('Nenhuma frase foi ouvida na narração.')
    aoProgresso?.(`Whisper: ${ouvido.sentences.length} frases detectadas com timestamp real.`)
    return ouvido
  } catch (erro) {
    aoProgresso?.(`Whisper falhou (${mensagemDe(erro).slice(0, 100)}) — usando alinhamento proporcional.`)
    return estimar()
  }
}

/** Finds out when each sentence and word of a narration is heard. */
export async function transcreverParaEntradas(
  audioPath: string,
  durationMs: number,
  roteiroCompleto: string,
  modelo = 'base',
  aoProgresso?: (mensagem: string) => void,
): Promise<TranscricaoEpisodio> {
  const { sentences, words, method } = await ouvir(audioPath, durationMs, roteiroCompleto, modelo, aoProgresso)
  const ouvidas = sentences.map(({ text, timelineStartMs, timelineEndMs }) => ({
    texto: text,
    inicioMs: timelineStartMs,
    fimMs: timelineEndMs,
  }))
  const entradas = method === 'whisper' ? alinharTextoAoRoteiro(ouvidas, roteiroCompleto) : ouvidas
  console.log(
    `[audio-first] ETAPA 2 — transcrição (${method}): ${entradas.length} entradas, ${words.length} palavras com timestamp (Fase 3.5 — legendas).`,
  )
  return { entradas, method, palavras: words }
}
