import { acharTrecho, type Lugar, type Palavra, palavrasDe } from './achar-trecho'
import { type CenaDaResposta, narracaoDa } from './cenas-da-resposta'
import { arredondar, dividirFrases, frasesFaladas } from './texto'

/** A line that begins a scene, such as "Cena 3", "CAPÍTULO 12:" or "shot 4". */
export const CABECALHO_CENA = /^\s*(cena|painel|quadro|cap[ií]tulo|sc[eê]ne|shot)\s*\d/i

const aparar = (trechos: string[]): string[] => trechos.map((trecho) => trecho.trim()).filter(Boolean)

/** Cuts a script into the pieces that become scenes: at its headers, else at blank lines, else into sentences. */
export function separarTrechosRoteiro(texto: string): string[] {
  const linhas = texto.split(/\r?\n/)
  if (linhas.some((linha) => CABECALHO_CENA.test(linha))) {
    const trechos: string[][] = [[]]
    for (const linha of linhas) {
      if (CABECALHO_CENA.test(linha)) trechos.push([])
      trechos.at(-1)?.push(linha)
    }
    return aparar(trechos.map((trecho) => trecho.join('\n')))
  }
  const paragrafos = aparar(texto.split(/\n\s*\n/))
  return paragrafos.length > 1 ? paragrafos : frasesFaladas(texto)
}

/** Nobody reads aloud the header of the next scene. */
function semCabecalhosNoFim(texto: string): string {
  const linhas = texto.trimEnd().split('\n')
  if (!CABECALHO_CENA.test(linhas.at(-1) ?? '')) return texto
  return semCabecalhosNoFim(linhas.slice(0, -1).join('\n').concat('\n'))
}

/** Which of a text's words begin its sentences; what stands behind a header in its line does too. */
function iniciosDeFrases(texto: string, palavras: Palavra[]): number[] {
  const lugares = new Set<number>()
  let em = 0
  for (const frase of texto.split(/\n+/).flatMap(dividirFrases)) {
    em = texto.indexOf(frase, em)
    lugares.add(em)
    if (CABECALHO_CENA.test(frase)) lugares.add(em + frase.search(/(?<=^\D*\d\S*\s+)\S/))
    em += frase.length
  }
  return palavras.flatMap((palavra, i) => (lugares.has(palavra.em) ? [i] : []))
}

/** Of an answer in which a larger part of the excerpts is strange to the script, none is trusted. */
const PARTE_ESTRANHA = 0.25

/** Models leave out, add or reword the first words of an excerpt: it begins with the sentence that it is nearest to. */
function fraseDe({ inicio, comum }: Lugar, frases: number[]): number {
  const perto = frases.filter((frase) => frase >= inicio - 8 && frase <= comum)
  return perto.sort((a, b) => Math.abs(a - inicio) - Math.abs(b - inicio))[0] ?? inicio
}

/** Where an excerpt begins and ends, counted in the script's words. */
interface Trecho {
  de: number
  ate: number
}

/**
 * Where these excerpts stand in a script, or null when they don't follow it. One that is nowhere, or is told twice, has
 * its place behind the one before it.
 */
function acharTrechos(trechos: Palavra[][], palavras: Palavra[], frases: number[]): Trecho[] | null {
  const achados: Trecho[] = []
  let [de, fim, ate, estranhos] = [0, 0, 0, 0]
  for (const trecho of trechos) {
    const lugar = acharTrecho(trecho, palavras, fim)
    if (lugar) {
      const { inicio } = lugar
      de = Math.max(de, inicio === ate ? inicio : fraseDe(lugar, frases))
      fim = lugar.fim
      ate = lugar.ate
      achados.push({ de, ate })
      continue
    }
    const antes = acharTrecho(trecho, palavras, 0)
    if (antes && antes.inicio < de) return null
    const proxima = frases.find((frase) => frase >= ate) ?? palavras.length
    achados.push({ de: proxima, ate: proxima })
    if (antes) continue
    ate += trecho.length
    if (++estranhos > PARTE_ESTRANHA * trechos.length) return null
  }
  return achados
}

/** A longer rest of the script than this is no part of the last scene. */
const PALAVRAS_DO_RESTO = 60

/** Seconds change with the number of words. */
function comTexto(cena: CenaDaResposta, narracao: string): CenaDaResposta {
  const [antes, agora] = [narracaoDa(cena), narracao].map((texto) => palavrasDe(texto).length) as [number, number]
  const segundos = Number(cena.duracao_segundos)
  if (antes === agora || !antes || !segundos) return { ...cena, narracao }
  return { ...cena, narracao, duracao_segundos: arredondar((segundos * agora) / antes, 2) }
}

const cortarSemModelo = (texto: string): CenaDaResposta[] =>
  separarTrechosRoteiro(texto).map((narracao) => ({ narracao }))

/**
 * Gives the scenes into which a model cut a script the script's own words, each up to where the next one begins, whatever
 * the model left out, told twice or reworded. A long rest that it did not come to is cut by `cortar`. An answer that does
 * not follow the script stays as it came.
 */
export function comTextoDoRoteiro(
  cenas: CenaDaResposta[],
  roteiro: string,
  cortar: (resto: string) => CenaDaResposta[] = cortarSemModelo,
): CenaDaResposta[] {
  const palavras = palavrasDe(roteiro)
  const frases = iniciosDeFrases(roteiro, palavras)
  const faladas = cenas.filter(narracaoDa)
  const trechos = faladas.map((cena) => palavrasDe(narracaoDa(cena)))
  const achados = acharTrechos(trechos, palavras, frases)
  const ultimo = achados?.at(-1)
  if (!achados || !ultimo) return cenas

  const texto = (de: number, ate: number) => roteiro.slice(palavras[de]?.em ?? roteiro.length, palavras[ate]?.em)
  const resto = frases.find((frase) => frase >= ultimo.ate) ?? palavras.length
  const sobra = palavras.length - resto > PALAVRAS_DO_RESTO
  const textos: string[] = []
  let proximo = sobra ? resto : palavras.length
  for (const { de, ate } of achados.toReversed()) {
    const fim = Math.min(Math.max(de, ate), proximo)
    textos.unshift((texto(Math.min(de, fim), fim) + semCabecalhosNoFim(texto(fim, proximo))).trim())
    proximo = Math.min(de, proximo)
  }
  textos[0] = (semCabecalhosNoFim(texto(0, proximo)) + textos[0]).trim()

  const comPalavras = cenas.flatMap((cena) => {
    const i = faladas.indexOf(cena)
    if (i < 0) return [cena]
    return textos[i] ? [comTexto(cena, textos[i])] : []
  })
  return sobra ? [...comPalavras, ...cortar(texto(resto, palavras.length))] : comPalavras
}
