import { fecharTitulos } from '@/comum/texto'
import { aplicarDicionarioPronuncia, type EntradaDicionarioPronuncia } from './dicionario-pronuncia'

export interface ResultadoNormalizacaoFala {
  textoNormalizado: string
  substituicoesPronuncia: EntradaDicionarioPronuncia[]
  avisos: string[]
}

const AVISO_FIXO =
  'Números/datas/moedas por extenso NÃO são reescritos do zero aqui — o normalizador nativo do provedor (Azure/DoreRavizov) já trata isso corretamente em pt-BR; esta etapa só troca SÍMBOLOS que costumam ser lidos errado (R$, %, °, km², &) e expande abreviações comuns.'
const AVISO_SEM_DICIONARIO =
  'Nenhuma entrada no dicionário de pronúncia — nenhuma substituição de nomes/termos aplicada.'

type Troca = [RegExp, string | ((...partes: string[]) => string)]

const ARRUMACAO: Troca[] = [
  [/[!?]+([!?])/g, '$1'],
  [/\.{4,}/g, '...'],
  [/[ \t]{2,}/g, ' '],
  [/\s+([,.;:!?])/g, '$1'],
  [/^\s+|\s+$/g, ''],
]

/** At the start of a word, together with the blank that follows. */
const abreviacao = (forma: string, extenso: string, opcoes = ''): Troca => [
  new RegExp(`(?<![\\p{L}\\p{N}_])${forma}\\s`, `gu${opcoes}`),
  `${extenso} `,
]

const ABREVIACOES: Troca[] = [
  abreviacao('Dr\\.', 'Doutor'),
  abreviacao('Dra\\.', 'Doutora'),
  abreviacao('Sr\\.', 'Senhor'),
  abreviacao('Sra\\.', 'Senhora'),
  abreviacao('Prof\\.', 'Professor'),
  abreviacao('Profa\\.', 'Professora'),
  abreviacao('p\\. ?ex\\.', 'por exemplo', 'i'),
  abreviacao('vs\\.', 'versus', 'i'),
  [/(?<![\p{L}\p{N}_])etc\.(?=\s|$)/gu, 'etcétera'],
]

/** "R$ 3 milhões" is said "3 milhões de reais", "R$ 7 mil" "7 mil reais". */
const moeda = (simbolo: string, nome: string): Troca => [
  new RegExp(`${simbolo}\\s?(\\d(?:[\\d.,]*\\d)?)(?:\\s+(mil|(?:mi|bi|tri)lh(?:ão|ões))(?![\\p{L}\\p{N}_]))?`, 'gu'),
  (_, numero = '', escala) => {
    if (!escala) return `${numero} ${nome}`
    return `${numero} ${escala} ${escala === 'mil' ? '' : 'de '}${nome}`
  },
]

const SINGULARES: Record<string, string> = { reais: 'real', dólares: 'dólar', euros: 'euro', graus: 'grau' }

const SIMBOLOS: Troca[] = [
  moeda('R\\$', 'reais'),
  moeda('US\\$', 'dólares'),
  moeda('€', 'euros'),
  [/(\d)\s?%/g, '$1 por cento'],
  [/°C/g, ' graus Celsius'],
  [/°F/g, ' graus Fahrenheit'],
  [/(\d)\s?°/g, '$1 graus'],
  [/km²/g, 'quilômetros quadrados'],
  [/(?<![\p{L}\p{N}_])m²/gu, 'metros quadrados'],
  [/km\/h/g, 'quilômetros por hora'],
  [/\s&\s/g, ' e '],
  [/(?<![\d.,])(1 +)(reais|dólares|euros|graus)(?!\p{L})/gu, (_, um = '', unidades = '') => um + SINGULARES[unidades]],
]

const trocar = (texto: string, trocas: Troca[]): string =>
  trocas.reduce((atual, [forma, novo]) => atual.replace(forma, novo as string), texto)

/** A script as speech engines read it well: symbols and abbreviations in words, the user's pronunciations applied. */
export function normalizarTextoParaFala(
  texto: string,
  dicionario: EntradaDicionarioPronuncia[] = [],
): ResultadoNormalizacaoFala {
  if (!texto.trim()) return { textoNormalizado: texto, substituicoesPronuncia: [], avisos: [AVISO_FIXO] }
  const escrito = trocar(fecharTitulos(trocar(texto, ARRUMACAO)), [...ABREVIACOES, ...SIMBOLOS])
  const { textoComPronuncia, substituicoes } = aplicarDicionarioPronuncia(escrito, dicionario)
  return {
    textoNormalizado: textoComPronuncia,
    substituicoesPronuncia: substituicoes,
    avisos: dicionario.length ? [AVISO_FIXO] : [AVISO_FIXO, AVISO_SEM_DICIONARIO],
  }
}
