import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'

/** The first number that one of these expressions finds in a prompt. */
export function numeroEm(prompt: string, ...expressoes: RegExp[]): number | undefined {
  for (const expressao of expressoes) {
    const achado = expressao.exec(prompt)?.[1]
    if (achado) return Number(achado.replace(',', '.'))
  }
}

export const cenasPedidas = (prompt: string, padrao: number): number =>
  numeroEm(prompt, /exatamente\s+\**(\d+)\**\s+(?:novas\s+)?cenas/i, /\b(\d+)\s+(?:novas\s+)?cenas/i) ?? padrao

export const segundosEmPalavras = (segundos: number): number =>
  Math.round((segundos * PALAVRAS_POR_MINUTO_NARRADOR) / 60)

/** The theme: the last text in quotation marks after a label such as "TEMA:", else the last one in quotation marks. */
export function temaDe(prompt: string): string {
  const rotulado = [
    ...prompt.matchAll(
      /(?:tema|ideia|pergunta|palavra|assunto|t[íi]tulo|theme|topic)[^"“\n]{0,40}["“]([^"”\n]{2,300})["”]/gi,
    ),
  ]
  const citado = rotulado.at(-1) ?? [...prompt.matchAll(/["“]([^"”\n]{3,200})["”]/g)].at(-1)
  return citado?.[1]?.trim() || 'grandes descobertas'
}
