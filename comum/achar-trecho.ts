import { semAcentos } from './texto'

/** One word of a text. */
export interface Palavra {
  /** As it is compared: without case, accents and marks. */
  forma: string
  /** Where it begins in its text, with the dash or quote before it. */
  em: number
}

export const palavrasDe = (texto: string): Palavra[] =>
  Array.from(texto.matchAll(/(?:[^\p{L}\p{N}\s]+\s+)*\S+/gu), ({ 0: palavra, index }) => ({
    forma: semAcentos(palavra.toLowerCase()).replace(/[^\p{L}\p{N}]/gu, ''),
    em: index,
  })).filter(({ forma }) => forma)

/** Where an excerpt stands in a script, counted in the script's words. */
export interface Lugar {
  /** Where it begins, and the first word that both share: models reword beginnings too. */
  inicio: number
  comum: number
  /** Behind the last word that both share, and behind the excerpt's own last. */
  fim: number
  ate: number
}

/** Short excerpts must agree almost whole: "o rei" stands in many places. */
const basta = (palavras: number): number => Math.max(palavras / 2, Math.min(1.5 * palavras, 10))

/**
 * The first place, from a word of the script on, that tells what an excerpt tells, be it shortened or reworded there. Each
 * word that both share counts two, and each that only one of them has takes one away.
 */
export function acharTrecho(trecho: Palavra[], roteiro: Palavra[], de: number): Lugar | undefined {
  const total = trecho.length
  // For each word of the excerpt: how well both agree up to there, and the pair of words with which that began.
  const pontos = new Int32Array(total)
  const origens = new Int32Array(total)
  let recorde = basta(total) - 1
  let lugar: Lugar | undefined
  for (let i = de; i < roteiro.length && !(lugar && i > lugar.fim + total); i++) {
    const forma = roteiro[i]?.forma
    let [antes, origemAntes, aoLado, origemAoLado] = [0, 0, 0, 0]
    for (let k = 0; k < total; k++) {
      const acima = pontos[k] ?? 0
      const origemAcima = origens[k] ?? 0
      if (trecho[k]?.forma === forma) {
        origemAoLado = antes ? origemAntes : i * total + k
        aoLado = antes + 2
      } else {
        if (antes > aoLado) [aoLado, origemAoLado] = [antes, origemAntes]
        if (acima > aoLado) [aoLado, origemAoLado] = [acima, origemAcima]
        if (aoLado) aoLado--
      }
      pontos[k] = aoLado
      origens[k] = origemAoLado
      antes = acima
      origemAntes = origemAcima
      if (aoLado <= recorde) continue
      recorde = aoLado
      const comum = Math.floor(origemAoLado / total)
      lugar = { inicio: Math.max(0, comum - (origemAoLado % total)), comum, fim: i + 1, ate: i + total - k }
    }
  }
  return lugar
}
