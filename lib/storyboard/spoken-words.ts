import type { PalavraAlinhada } from '@/comum/narracao'

/** The words heard between two times, in seconds. Words lie in spoken order, so those before are not read one by one. */
export function wordsHeard(words: PalavraAlinhada[], startSec: number, endSec: number): PalavraAlinhada[] {
  let first = 0
  let after = words.length
  while (first < after) {
    const middle = (first + after) >> 1
    if ((words[middle]?.endSec ?? 0) > startSec) after = middle
    else first = middle + 1
  }
  while (after < words.length && (words[after]?.startSec ?? 0) < endSec) after++
  return words.slice(first, after)
}
