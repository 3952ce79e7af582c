import { escaparAss, QUEBRA_ASS, roteiroAss, tempoAss } from '@/comum/ass'
import { ALTURA, LARGURA } from '@/comum/constantes'
import { type AberturaConfig, FAIXAS_ABERTURA } from '@/comum/edicao'
import { naFaixa } from '@/comum/numeros'

/** When what happens on the title card, in seconds. */
export interface TemposDaAbertura {
  /** The title is typed until then, and stands whole afterwards. */
  digitacao: number
  /** The card turns black. */
  corte: number
  total: number
}

export function temposDaAbertura({ duracaoSeg, holdTituloMs }: AberturaConfig): TemposDaAbertura {
  const espera = naFaixa(holdTituloMs, FAIXAS_ABERTURA.holdTituloMs) / 1000
  const digitacao = 0.55 * duracaoSeg
  return { digitacao, corte: Math.min(duracaoSeg, digitacao + espera), total: duracaoSeg }
}

const letrasDe = (texto: string): string[] => [...texto]

/** How wide letters are, as a share of the font's size. */
const LARGURA_DA_MAIUSCULA = 0.62
const LARGURA_DA_MINUSCULA = 0.58
/** So many pixels of a line are written on. */
const UTIL = LARGURA - 240

/** A text on lines of so many letters; only a single word may be longer. */
function quebrar(texto: string, limite: number): string[] {
  const linhas: string[] = []
  for (const palavra of texto.trim().split(/\s+/)) {
    const junta = linhas.length ? `${linhas.at(-1)} ${palavra}` : palavra
    if (linhas.length && letrasDe(junta).length <= limite) linhas.splice(-1, 1, junta)
    else linhas.push(palavra)
  }
  return linhas
}

/** A text in capitals of this size, on lines that fit. */
export const quebrarMaiusculas = (texto: string, tamanho: number): string[] =>
  quebrar(texto, Math.floor(UTIL / (LARGURA_DA_MAIUSCULA * tamanho)))

/** The lines of a title, and the size in which they fit. */
export function dispor(titulo: string): { linhas: string[]; tamanho: number } {
  const base = Math.round(0.075 * ALTURA)
  const linhas = quebrarMaiusculas(titulo, base)
  const maior = Math.max(...linhas.map((linha) => letrasDe(linha).length))
  const naLargura = Math.floor(UTIL / (LARGURA_DA_MAIUSCULA * (maior + 1)))
  const naAltura = Math.floor((0.38 * ALTURA) / (1.18 * linhas.length))
  return { linhas, tamanho: Math.max(28, Math.min(base, naLargura, naAltura)) }
}

/** The lines as far as so many letters reach. The end of a line stands for the blank that it replaced. */
function digitar(linhas: string[], letras: number): string {
  const vistas: string[] = []
  let resto = letras
  for (const linha of linhas) {
    if (resto <= 0) break
    vistas.push(escaparAss(letrasDe(linha).slice(0, resto).join('')))
    resto -= letrasDe(linha).length + 1
  }
  return vistas.join(QUEBRA_ASS)
}

const CURSOR = '▐'

/** A script in the large white letters of cards. */
export const roteiroDeCartao = (
  titulo: string,
  tamanho: number,
  eventos: { de: number; ate: number; texto: string }[],
): string =>
  roteiroAss({
    titulo,
    largura: LARGURA,
    altura: ALTURA,
    estilo: {
      ...{ fonte: 'Impact', tamanho, cor: '#FFFFFF', negrito: true, espacamento: 2 },
      ...{ larguraContorno: 2, sombra: 1, alinhamento: 5, margens: { esquerda: 60, direita: 60, vertical: 40 } },
    },
    eventos: eventos.map(({ de, ate, texto }) => ({ inicio: tempoAss(de), fim: tempoAss(ate), texto })),
  })

/** The title typed letter by letter, then whole with year and subtitle. */
export function roteiroDaAbertura(abertura: AberturaConfig, { digitacao, corte }: TemposDaAbertura): string {
  const titulo = abertura.titulo.trim().replace(/\s+/g, ' ').toLocaleUpperCase('pt-BR') || 'SEM TÍTULO'
  const { linhas, tamanho } = dispor(titulo)
  const quantas = letrasDe(titulo).length
  const digitando = Array.from({ length: quantas }, (_, k) => ({
    de: (k * digitacao) / quantas,
    ate: ((k + 1) * digitacao) / quantas,
    texto: `{\\fs${tamanho}}${digitar(linhas, k + 1)}${CURSOR}`,
  }))

  const ano = (abertura.anoModo === 'manual' && abertura.anoManual) || String(new Date().getFullYear())
  const cabe = Math.floor(UTIL / (LARGURA_DA_MINUSCULA * ano.length))
  const pequeno = Math.max(14, Math.min(Math.round(0.035 * ALTURA), ano.length > 4 ? cabe : ALTURA))
  const subtitulo = quebrar(abertura.subtitulo, Math.floor(UTIL / (LARGURA_DA_MINUSCULA * pequeno)))
  const abaixo = [ano, ...subtitulo].filter(Boolean)
  const inteiro = {
    de: digitacao,
    ate: Math.max(digitacao + 0.05, corte),
    texto: [
      `{\\fs${tamanho}}${digitar(linhas, quantas)}${CURSOR}`,
      ...abaixo.map((texto) => `{\\fs${pequeno}}${escaparAss(texto)}`),
    ].join(QUEBRA_ASS),
  }
  return roteiroDeCartao('Abertura Profissional', tamanho, [...digitando, inteiro])
}
