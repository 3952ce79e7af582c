export { dividirFrases, frasesComMaiuscula, frasesFaladas, TITULOS } from './frases.mjs'

export const contarPalavras = (texto: string): number => texto.trim().split(/\s+/).filter(Boolean).length

/** So much longer than a heading the line below it is; lines of one paragraph are about equally long. */
const SOB_O_TITULO = 2

/**
 * A script whose headings and paragraphs end as sentences do: without a full stop a heading is the beginning of the
 * sentence below it, for whoever reads it aloud or looks for its pictures.
 */
export function fecharTitulos(texto: string): string {
  const linhas = texto.split('\n')
  const fecha = (linha: string, i: number) => {
    const abaixo = linhas[i + 1]?.trim()
    if (abaixo === undefined || !/[\p{L}\p{N}%]["”)]?\s*$/u.test(linha)) return false
    if (!abaixo) return linhas.slice(i + 1).some((outra) => outra.trim())
    return /^["“]?[\p{Lu}\p{N}]/u.test(abaixo) && abaixo.length > SOB_O_TITULO * linha.trim().length
  }
  return linhas.map((linha, i) => (fecha(linha, i) ? linha.replace(/\s*$/, (resto) => `.${resto}`) : linha)).join('\n')
}

/** A phrase without the blanks and the full stop at its end. */
export const semPontoFinal = (frase: string): string => frase.replace(/[.!?\s]+$/, '')

/** A text of at most so many letters: a longer one ends with a whole word and "…". */
export function encurtar(texto: string, limite: number): string {
  if (texto.length <= limite) return texto
  const inteiras = texto.slice(0, limite).replace(/\s+\S*$/, '')
  return `${inteiras.slice(0, limite - 1).replace(/[\s,;:–—-]+$/, '')}…`
}

/** The last component of a path or slug; "/" and "\" both separate, on every system. */
export const ultimoComponente = (caminho: string): string => caminho.split(/[\\/]+/).findLast(Boolean) ?? ''

export const semAcentos = (texto: string): string => texto.normalize('NFD').replace(/\p{M}/gu, '')

/** Rounds as `toFixed` does; stored times depend on it. */
export const arredondar = (valor: number, casas: number): number => Number(valor.toFixed(casas))

const compiladas = new WeakMap<readonly string[], RegExp>()

/** Accented letters belong to words, which \b does not know. */
function expressaoDe(entradas: readonly string[]): RegExp {
  const conhecida = compiladas.get(entradas)
  if (conhecida) return conhecida
  const alternativas = entradas.map((entrada) => entrada.replace(/\*$/, '[\\p{L}\\p{N}_]*')).join('|')
  const expressao = new RegExp(`(?<![\\p{L}\\p{N}_])(?:${alternativas})(?![\\p{L}\\p{N}_])`, 'giu')
  compiladas.set(entradas, expressao)
  return expressao
}

/** Whether a text holds one of these words. An entry may hold alternatives ("rio|mar"), and one that ends in "*" is a stem. */
export const contemPalavra = (texto: string, entradas: readonly string[]): boolean =>
  texto.search(expressaoDe(entradas)) >= 0

/** Whether one of these letters, lower case and without accents, stands anywhere in a text, also inside a word. */
export const contemRadical = (texto: string, radicais: readonly string[]): boolean => {
  const simples = semAcentos(texto).toLowerCase()
  return radicais.some((radical) => simples.includes(radical))
}

/** Every place where a text holds one of these words, with what stands there. */
export const acharPalavras = (texto: string, entradas: readonly string[]): { palavra: string; indice: number }[] =>
  Array.from(texto.matchAll(expressaoDe(entradas)), ({ 0: palavra, index }) => ({ palavra, indice: index }))

/** A channel's id as files and addresses carry it: only letters without accents, digits, "_" and "-" stay. */
export const limparChannelId = (id: string): string => id.replace(/[^\w-]/g, '')

/** Any value as trimmed text; an absent one gives the default. */
export const safeString = (valor: unknown, padrao = ''): string => String(valor ?? padrao).trim()

/** A text without the blanks around it; anything else gives the empty text. */
export const aparar = (valor: unknown): string => (typeof valor === 'string' ? valor.trim() : '')

/** What a model lists, as text: some describe an entry by a record. */
export const emTexto = (valor: unknown): string =>
  valor && typeof valor === 'object' ? Object.values(valor).join(', ') : String(valor)
