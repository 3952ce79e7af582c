import { outras, titulos } from './abreviacoes.json'

export const contarPalavras = (texto: string): number => texto.trim().split(/\s+/).filter(Boolean).length

/** The last component of a path or slug; "/" and "\" both separate, on every system. */
export const ultimoComponente = (caminho: string): string => caminho.split(/[\\/]+/).findLast(Boolean) ?? ''

/** "Dr", "Sras", "Profa" and the like, as alternatives of an expression. */
export const TITULOS = titulos.join('|')

/**
 * "O Dr. Lima", "D. Pedro II" and "séc. XIX" go on after their full stop, and so does a name with an initial: "John F.
 * Kennedy". "Vitamina C." ends its sentence. I, V and X are more often numbers.
 */
const ABREVIADA = String.raw`(?<![^\s.("“])(?:${[...titulos, ...outras].join('|')})`
const INICIAL = String.raw`(?<=(?:^|[.!?…("“]\s*|(?<!\p{L})\p{Lu}\p{L}*\s+)[A-HJ-UWYZ])`
const ABREVIACAO = String.raw`(?:${ABREVIADA}|${INICIAL})\.`

/** "C. S. Lewis" is one name, whatever stands before it. */
const ENTRE_INICIAIS = String.raw`(?<=(?<!\p{L})\p{Lu}\.)\s+(?=\p{Lu}\.)`

const cortarDepoisDe = (marcas: string) => {
  const fim = new RegExp(`(?<=[${marcas}])(?<!${ABREVIACAO})(?!${ENTRE_INICIAIS})\\s+`, 'u')
  return (texto: string): string[] =>
    texto
      .split(fim)
      .map((frase) => frase.trim())
      .filter(Boolean)
}

/** The sentences of a text: it is cut at the blanks after ".", "!", "?" or "…", and the mark stays. */
export const dividirFrases = cortarDepoisDe('.!?…')

/** The same as speech synthesis knows them: "…" ends none. */
export const frasesFaladas = cortarDepoisDe('.!?')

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

/** Every place where a text holds one of these words, with what stands there. */
export const acharPalavras = (texto: string, entradas: readonly string[]): { palavra: string; indice: number }[] =>
  Array.from(texto.matchAll(expressaoDe(entradas)), ({ 0: palavra, index }) => ({ palavra, indice: index }))

/** A channel's id as files and addresses carry it: only letters without accents, digits, "_" and "-" stay. */
export const limparChannelId = (id: string): string => id.replace(/[^\w-]/g, '')

/** Any value as trimmed text; an absent one gives the default. */
export const safeString = (valor: unknown, padrao = ''): string => String(valor ?? padrao).trim()

/** A text without the blanks around it; anything else gives the empty text. */
export const aparar = (valor: unknown): string => (typeof valor === 'string' ? valor.trim() : '')
