import { frasesFaladas, separarParagrafos } from './frases'

/** What one synthesis request should hold at most. */
export const MAX_CARACTERES_POR_BLOCO = 2000

/** Only a sentence beyond this is cut inside. */
const MAX_DA_FRASE = 2500

function partirFrase(frase: string): string[] {
  const partes: string[] = []
  let resto = frase
  while (resto.length > MAX_DA_FRASE) {
    const branco = resto.lastIndexOf(' ', MAX_DA_FRASE)
    const corte = branco > 0 ? branco : MAX_DA_FRASE
    partes.push(resto.slice(0, corte).trim())
    resto = resto.slice(corte).trim()
  }
  return resto ? [...partes, resto] : partes
}

/** Cuts a text into requests of whole sentences, in order. */
export function dividirTextoEmBlocos(texto: string, limite = MAX_CARACTERES_POR_BLOCO): string[] {
  const blocos: string[] = []
  for (const parte of separarParagrafos(texto).flatMap(frasesFaladas).flatMap(partirFrase)) {
    const atual = blocos.at(-1)
    if (atual === undefined || atual.length + 1 + parte.length > limite) blocos.push(parte)
    else blocos[blocos.length - 1] = `${atual} ${parte}`
  }
  return blocos
}
