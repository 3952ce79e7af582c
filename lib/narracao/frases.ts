import { frasesFaladas } from '@/comum/texto'

const separarParagrafos = (texto: string): string[] =>
  texto
    .split(/\n\s*\n/)
    .map((paragrafo) => paragrafo.trim())
    .filter(Boolean)

/** What one request can speak before the service breaks off: a transcript without any full stop is one endless sentence. */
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

/** The sentences of all paragraphs; only one that is too long for a request is cut inside. */
export const frasesParaSintese = (texto: string): string[] =>
  separarParagrafos(texto).flatMap(frasesFaladas).flatMap(partirFrase)
