/*
 * Packs timed sentences into scenes of a wanted length without ever splitting a sentence. A first
 * pass fills blocks in order, a second joins those left too short to a neighbour, and the blocks
 * then become scenes in seconds. Minimum and ceiling are aims, not guarantees: a long sentence
 * stays whole, and a short block may push its neighbour over the ceiling. What is guaranteed is
 * coverage, as the summed durations must match the total within a small tolerance.
 */
import type { CenaSegmentada } from '@/comum/bravelo'
import type { EntradaTranscricao } from '../narracao/transcricao'

const TOLERANCIA_MS = 50

/**
 * A scene in the making, timed from the start of its first sentence to the end of its last, so the
 * pauses between them belong to it.
 */
interface BlocoSegmentacao {
  inicioMs: number
  fimMs: number
  textos: string[]
  /** A single sentence that is longer than a scene should be; nothing is added to it. */
  protegido: boolean
}

const registrar = (linha: string) => console.log(`[audio-first] ETAPA 3 — ${linha}`)
const duracaoMs = ({ inicioMs, fimMs }: Pick<BlocoSegmentacao, 'inicioMs' | 'fimMs'>) => fimMs - inicioMs
const segundos = (ms: number) => (ms / 1000).toFixed(2)

/** Packs sentences into blocks: each grows to the minimum, and on as long as it stays under the ceiling. */
function agrupar(entradas: EntradaTranscricao[], minMs: number, maxMs: number): BlocoSegmentacao[] {
  const blocos: BlocoSegmentacao[] = []
  for (const { texto, inicioMs, fimMs } of entradas) {
    // Strictly longer: at a ceiling of 8 seconds, a sentence of exactly 8 is not protected.
    const protegido = fimMs - inicioMs > maxMs
    if (protegido) {
      const inicio = `"${texto.slice(0, 60)}"`
      registrar(
        `entrada única de ${segundos(fimMs - inicioMs)}s excede o teto de ${maxMs / 1000}s — vira cena própria (protegida contra fusão): ${inicio}`,
      )
    }
    const aberto = blocos.at(-1)
    // Takes both conditions: the minimum is reached and this sentence would pass the ceiling. With
    // 5 and 8 seconds, 4 followed by 5 becomes one block of 9, while 6 followed by 3 starts a new
    // one.
    const cheio = aberto && duracaoMs(aberto) >= minMs && fimMs - aberto.inicioMs > maxMs
    if (!aberto || aberto.protegido || protegido || cheio) {
      blocos.push({ inicioMs, fimMs, textos: [texto], protegido })
    } else {
      aberto.fimMs = fimMs
      aberto.textos.push(texto)
    }
  }
  return blocos
}

/** Joins each block under the minimum with a neighbour that may take it, the one before it first. */
function fundirCurtos(blocos: BlocoSegmentacao[], minMs: number): BlocoSegmentacao[] {
  const fundidos = [...blocos]
  // The header has no step because i moves on only past a settled block. A lone block is left as
  // it is, however short.
  for (let i = 0; i < fundidos.length && fundidos.length > 1; ) {
    const bloco = fundidos[i] as BlocoSegmentacao
    if (bloco.protegido || duracaoMs(bloco) >= minMs) {
      i++
      continue
    }
    const curto = `bloco ${i + 1} (${segundos(duracaoMs(bloco))}s) abaixo do mínimo`
    const [anterior, proximo] = [fundidos[i - 1], fundidos[i + 1]]
    const unir = (posicao: number, primeiro: BlocoSegmentacao, segundo: BlocoSegmentacao) =>
      fundidos.splice(posicao, 2, {
        inicioMs: primeiro.inicioMs,
        fimMs: segundo.fimMs,
        textos: [...primeiro.textos, ...segundo.textos],
        protegido: false,
      })
    if (anterior && !anterior.protegido) {
      // Lengths 6, 6, 2.5 become 6, 8.5. The splice shifts the later blocks down by one, so i
      // already points at the next one to look at.
      unir(i - 1, anterior, bloco)
      registrar(`${curto} de ${minMs / 1000}s — fundido com o bloco anterior.`)
    } else if (proximo && !proximo.protegido) {
      unir(i, bloco, proximo)
      registrar(`${curto} de ${minMs / 1000}s — fundido com o próximo bloco.`)
    } else {
      registrar(`${curto}, mas ambos os vizinhos são protegidos — mantido curto (exceção esperada).`)
      // Without this step, a short block that nobody may take would be tried forever.
      i++
    }
  }
  return fundidos
}

function relatar(cenas: CenaSegmentada[], minSeg: number, maxSeg: number, somaMs: number, totalMs: number): void {
  const linhas = cenas.map(({ inicio, fim, duracao, texto }, i) => {
    const longa = duracao > maxSeg && ' ⚠ excede o teto (frase única mais longa que o máximo)'
    const curta = duracao < minSeg && ' ⚠ abaixo do piso (última cena, sem vizinho pra fundir)'
    const tempos = `${inicio.toFixed(2)}s → ${fim.toFixed(2)}s (${duracao.toFixed(2)}s)`
    return `  cena_${`${i + 1}`.padStart(3, '0')} ${tempos}${longa || curta || ''} ${texto.slice(0, 70)}`
  })
  const conta = `soma=${somaMs}ms vs total=${totalMs}ms (diff=${Math.abs(somaMs - totalMs)}ms)`
  registrar([`${cenas.length} cenas segmentadas (min=${minSeg}s, max=${maxSeg}s), ${conta}:`, ...linhas].join('\n'))
}

/** Cuts a narration into scenes, always between two sentences. Fails when they do not cover it whole. */
export function segmentarCenas(
  entradas: EntradaTranscricao[],
  minSeg = 5,
  maxSeg = 8,
  duracaoTotalMs?: number,
): CenaSegmentada[] {
  const [primeira, ultima] = [entradas[0], entradas.at(-1)]
  if (!primeira || !ultima) return []
  const blocos = fundirCurtos(agrupar(entradas, minSeg * 1000, maxSeg * 1000), minSeg * 1000)
  const cenas = blocos.map((bloco) => ({
    inicio: bloco.inicioMs / 1000,
    fim: bloco.fimMs / 1000,
    duracao: duracaoMs(bloco) / 1000,
    texto: bloco.textos.join(' '),
  }))
  // Rounded to whole milliseconds, since durations in seconds are fractions that floating point
  // can't always hold exactly.
  const somaMs = cenas.reduce((soma, { duracao }) => soma + Math.round(duracao * 1000), 0)
  // With a given total, silence before the first sentence and after the last counts as missing
  // too; without one, only pauses between scenes can make a difference.
  const totalMs = duracaoTotalMs ?? ultima.fimMs - primeira.inicioMs
  const diferencaMs = Math.abs(somaMs - totalMs)
  if (diferencaMs > TOLERANCIA_MS) {
    throw new Error(
      `[segmentarCenas] Validação falhou: soma das durações das cenas (${somaMs}ms) difere da duração total do áudio (${totalMs}ms) em ${diferencaMs}ms — tolerância é ${TOLERANCIA_MS}ms. Nunca seguir em silêncio com um resultado incompleto.`,
    )
  }
  // Comes after the check, so the log lists only scenes that are really returned.
  relatar(cenas, minSeg, maxSeg, somaMs, totalMs)
  return cenas
}
