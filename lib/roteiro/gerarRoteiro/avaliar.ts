import type { Episodio } from '@/comum/episodio'
import { avaliarQualidadeEpisodio } from '@/comum/roteiro'

/** A review never costs the user the script. */
export function avaliarOuNulo(episodio: Episodio) {
  try {
    return avaliarQualidadeEpisodio(episodio)
  } catch {
    return null
  }
}
