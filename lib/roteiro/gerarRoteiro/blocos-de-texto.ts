import { contarPalavras } from '@/comum/texto'

const FIM_DE_FRASE = /[.!?]["»]?$/

/** How far from its nominal end a block may be cut. */
const DESVIO = 60

/** How many words the block has that begins the list: up to the sentence end that is nearest to the limit. */
function tamanhoDoBloco(palavras: string[], limite: number): number {
  const termina = (fim: number) => fim > 0 && FIM_DE_FRASE.test(palavras[fim] ?? '')
  for (let distancia = 0; distancia <= DESVIO; distancia++) {
    if (termina(limite + distancia)) return limite + distancia + 1
    if (termina(limite - distancia)) return limite - distancia + 1
  }
  return limite
}

/** Cuts a script between its sentences into blocks of about so many words. */
export function dividirRoteiroEmBlocos(texto: string, limite = 400): string[] {
  if (contarPalavras(texto) <= limite) return [texto.trim()]
  const blocos: string[] = []
  let palavras = texto.trim().split(/\s+/)
  while (palavras.length > limite) {
    const fim = tamanhoDoBloco(palavras, limite)
    blocos.push(palavras.slice(0, fim).join(' '))
    palavras = palavras.slice(fim)
  }
  return palavras.length ? [...blocos, palavras.join(' ')] : blocos
}
