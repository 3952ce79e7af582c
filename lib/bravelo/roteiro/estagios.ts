import type { EstagioBRV } from '@/comum/bravelo'
import { semAcentos } from '@/comum/texto'

/** The words of a text that tell what it is about, without accents. */
export const palavrasSignificativas = (texto: string): Set<string> =>
  new Set(
    semAcentos(texto.toLowerCase())
      .split(/\W+/)
      .filter((palavra) => palavra.length > 3),
  )

/** The stage in which a passage of the narration is told: the first of those that share most words with it. */
export function encontrarEstagioParaTexto(texto: string, estagios: EstagioBRV[]): EstagioBRV | undefined {
  const procuradas = [...palavrasSignificativas(texto)]
  let melhor = { estagio: estagios[0], comuns: 0 }
  for (const estagio of estagios) {
    const narradas = palavrasSignificativas(estagio.texto_narracao)
    const comuns = procuradas.filter((palavra) => narradas.has(palavra)).length
    if (comuns > melhor.comuns) melhor = { estagio, comuns }
  }
  return melhor.estagio
}
