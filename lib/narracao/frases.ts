/** The sentences that speech synthesis knows: "…" ends none. */
export const frasesFaladas = (texto: string): string[] =>
  texto
    .split(/(?<=[.!?])\s+/)
    .map((frase) => frase.trim())
    .filter(Boolean)

export const separarParagrafos = (texto: string): string[] =>
  texto
    .split(/\n\s*\n/)
    .map((paragrafo) => paragrafo.trim())
    .filter(Boolean)
