import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { contarPalavras, dividirFrases } from '@/comum/texto'
import { MUNDOS, type Mundo } from './mundos'
import { mundoDe } from './narrador'

/** What a prompt must hold, by its JSON keys, and how it is answered. */
export interface Formato {
  chaves: string[]
  /** `medida` stretches narrations: 1 is the asked length. */
  escrever: (prompt: string, medida: number) => unknown
}

/** The first number that one of these expressions finds in a prompt. */
export function numeroEm(prompt: string, ...expressoes: RegExp[]): number | undefined {
  for (const expressao of expressoes) {
    const achado = expressao.exec(prompt)?.[1]
    if (achado) return Number(achado)
  }
}

export const cenasPedidas = (prompt: string, padrao: number): number =>
  numeroEm(prompt, /exatamente\s+(\d+)\s+(?:novas\s+)?cenas/i, /\b(\d+)\s+(?:novas\s+)?cenas/i) ?? padrao

export const segundosEmPalavras = (segundos: number): number =>
  Math.round((segundos * PALAVRAS_POR_MINUTO_NARRADOR) / 60)

export const palavrasEmSegundos = (texto: string): number =>
  Math.round((contarPalavras(texto) * 600) / PALAVRAS_POR_MINUTO_NARRADOR) / 10

const CITADO = '["“]([^"”\\n]{2,300})["”]'

/** What the prompt is about: the text in quotation marks after a label such as "TEMA:", else after "sobre". */
export function temaDe(prompt: string): string {
  const rotulado = new RegExp(`\\b(?:tema|ideia|pergunta|palavra|assunto)\\b[^"“\\n]{0,40}:\\s*${CITADO}`, 'gi')
  const citado = new RegExp(
    `\\b(?:sobre|tema|documentário|t[íi]tulo|title|documentary)\\b[^"“\\n:]{0,30}:?\\s+${CITADO}`,
    'i',
  )
  return ([...prompt.matchAll(rotulado)].at(-1) ?? citado.exec(prompt))?.[1]?.trim() || 'grandes descobertas'
}

/** The user's own script, which prompts carry between triple quotation marks. */
export const roteiroDe = (prompt: string): string =>
  [...prompt.matchAll(/"""\s*([\s\S]*?)\s*"""/g)]
    .map(([, texto = '']) => texto)
    .reduce((maior, texto) => (texto.length > maior.length ? texto : maior), '')

/** Cuts a script into passages of about so many words; joined, they give it back. */
export function cortar(roteiro: string, palavras: number): string[] {
  const trechos: string[] = []
  for (const frase of dividirFrases(roteiro)) {
    const aberto = trechos.at(-1)
    const cabe = aberto !== undefined && contarPalavras(aberto) + contarPalavras(frase) <= palavras * 1.2
    if (cabe) trechos[trechos.length - 1] = `${aberto} ${frase}`
    else trechos.push(frase)
  }
  return trechos
}

/** The world that a documentary was given before, else the one that its text speaks of. */
export function mundoDoPedido(prompt: string, texto = prompt): Mundo {
  const ambiente = /\bSetting: ([^|\n]+?) \|/.exec(prompt)?.[1]
  const conhecido = MUNDOS.find((mundo) => (ambiente ?? prompt).includes(mundo.ambiente))
  if (conhecido || !ambiente) return conhecido ?? mundoDe(texto)
  return { ...mundoDe(texto), ambiente, geografia: [ambiente], lugares: [['', `the landscape of ${ambiente}`]] }
}

/** Where the JSON value that begins at this place ends. */
function fimDoJson(texto: string, inicio: number): number {
  let nivel = 0
  let emTexto = false
  for (let i = inicio; i < texto.length; i++) {
    const sinal = texto[i]
    if (sinal === '\\') i++
    else if (sinal === '"') emTexto = !emTexto
    else if (emTexto) continue
    else if (sinal === '[' || sinal === '{') nivel++
    else if ((sinal === ']' || sinal === '}') && --nivel === 0) return i + 1
  }
  return -1
}

/** The first JSON list of records with this key that a prompt carries. */
export function listaCom<T>(prompt: string, chave: string): T[] {
  for (const { index } of prompt.matchAll(/\[\s*\{/g)) {
    const trecho = prompt.slice(index, fimDoJson(prompt, index))
    if (!trecho.includes(`"${chave}"`)) continue
    try {
      return JSON.parse(trecho)
    } catch {
      // a sketch of the answer, no data
    }
  }
  return []
}
