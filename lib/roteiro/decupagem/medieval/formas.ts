// What the rules look for in a passage. A rule holds forms, parted by "; ", and fires when any of them occurs, also inside
// longer words: "‹" must begin a word and "›" end one, "…" stands for anything on the same line, a blank for any blanks.
// Brackets, "|" and "?" mean what they mean in a regular expression.

const LETRA = '[\\p{L}\\p{N}_]'

const expressaoDe = (formas: string): RegExp =>
  new RegExp(
    formas
      .split('; ')
      .map((forma) =>
        forma
          .replace(/ ?… ?/g, '.*')
          .replaceAll(' ', '\\s+')
          .replaceAll('‹', `(?<!${LETRA})`)
          .replaceAll('›', `(?!${LETRA})`),
      )
      .join('|'),
    'iu',
  )

const compiladas = new Map<string, RegExp>()

/** Whether any of these forms occurs in a text. */
export function ocorre(formas: string, texto: string): boolean {
  const expressao = compiladas.get(formas) ?? expressaoDe(formas)
  compiladas.set(formas, expressao)
  return expressao.test(texto)
}

export type Regra<T = string> = readonly [formas: string, resultado: T]

/** What the first rule that fires gives. */
export const primeiraQueOcorre = <T>(regras: readonly Regra<T>[], texto: string): T | undefined =>
  regras.find(([formas]) => ocorre(formas, texto))?.[1]
