import { NUMERO_DO_SECULO } from '@/comum/seculos'
import { semAcentos } from '@/comum/texto'

// What a narration says that the editing library can underline.

const SECULOS = 's[ée]culos?'

const DATA = new RegExp(
  [
    String.raw`\b(?:1\d{3}|20[0-2]\d)\b`,
    String.raw`s[ée]culo\s+${NUMERO_DO_SECULO}`,
    String.raw`(?<!\p{L})h[áa]\s+\d+\s*(?:anos?|${SECULOS}|(?:milhões|milhao)\s+de\s+anos)`,
  ].join('|'),
  'iu',
)

const UNIDADES = [
  ...['km', 'quil[ôo]metros?', 'metros?', 'kg', 'quilos?', 'toneladas?', '%', 'mil', 'milhões', 'milhão'],
  ...['bilhões', 'bilhão', 'graus?'],
].join('|')

const NUMERO = new RegExp(String.raw`\b\d+(?:[.,]\d+)?\s*(?:${UNIDADES})\b`, 'i')

/** The first year, century or distance in time that a text names. */
export const acharData = (texto: string): string | undefined => DATA.exec(texto)?.[0]

/** The first number with its unit. */
export const acharNumero = (texto: string): string | undefined => NUMERO.exec(texto)?.[0]

const REVELACAO = [
  ...['descobriram', 'descoberta', 'revelou', 'revelaram', 'segredo', 'misterio', 'surpreendente', 'impressionante'],
  ...['chocante', 'inacreditavel', 'na verdade'],
]
const PERIGO = [
  ...['perigoso', 'perigosa', 'mortal', 'assustador', 'assustadora', 'terrivel', 'risco', 'ameaca', 'fatal', 'letal'],
]

/** The first of these words, which bear no accents, that stands anywhere in a text. */
function acharPalavra(texto: string, palavras: string[]): string | undefined {
  const simples = semAcentos(texto).toLowerCase()
  return palavras.find((palavra) => simples.includes(palavra))
}

export const acharRevelacao = (texto: string): string | undefined => acharPalavra(texto, REVELACAO)
export const acharPerigo = (texto: string): string | undefined => acharPalavra(texto, PERIGO)
