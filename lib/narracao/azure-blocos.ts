import { frasesParaSintese } from './frases'

/** What one synthesis request should hold at most. */
export const MAX_CARACTERES_POR_BLOCO = 2000

/** Cuts a text into requests of whole sentences, in order. */
export function dividirTextoEmBlocos(texto: string, limite = MAX_CARACTERES_POR_BLOCO): string[] {
  const blocos: string[] = []
  for (const parte of frasesParaSintese(texto)) {
    const atual = blocos.at(-1)
    if (atual === undefined || atual.length + 1 + parte.length > limite) blocos.push(parte)
    else blocos[blocos.length - 1] = `${atual} ${parte}`
  }
  return blocos
}
