/** Centuries as they are said, from the first to the twenty-first. */
const POR_EXTENSO = [
  ...['um|primeiro', 'dois|segundo', 'três|terceiro', 'quatro|quarto', 'cinco|quinto', 'seis|sexto', 'sete|sétimo'],
  ...['oito|oitavo', 'nove|nono', 'dez|décimo', 'onze', 'doze', 'treze', 'catorze|quatorze', 'quinze'],
  ...['dezesseis|dezasseis', 'dezessete|dezassete', 'dezoito', 'dezenove|dezanove', 'vinte(?! e um)', 'vinte e um'],
]

/** What stands behind "século" where it names one: "XIX", "19" and "dezenove". "Século de ouro" names none. */
export const NUMERO_DO_SECULO = `(?:[ivxlcdm]+|\\d{1,2}|${POR_EXTENSO.join('|')})(?!\\p{L})`

const VALORES: Record<string, number> = { i: 1, v: 5, x: 10 }

function deRomanos(letras: string): number {
  const valores = [...letras].map((letra) => VALORES[letra] ?? Number.NaN)
  return valores.reduce((soma, valor, i) => soma + (valor < (valores[i + 1] ?? 0) ? -valor : valor), 0)
}

const FORMAS = POR_EXTENSO.map((formas) => new RegExp(`^(?:${formas})(?!\\p{L})`, 'u'))

/** Which century these words name behind "século"; 0 for none. */
export function lerSeculo(texto: string): number {
  const dito = texto.toLowerCase()
  const primeira = dito.split(' ')[0] ?? ''
  const numero = /^\d{1,2}$/.test(primeira) ? Number(primeira) : deRomanos(primeira)
  return numero || FORMAS.findIndex((forma) => forma.test(dito)) + 1
}
