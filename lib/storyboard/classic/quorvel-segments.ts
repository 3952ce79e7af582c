import { PALAVRAS_POR_MINUTO_NARRADOR } from '@/comum/constantes'
import { contarPalavras, fecharTitulos, frasesComMaiuscula } from '@/comum/texto'

/** One scene of a script that was cut by its words alone. */
export interface CenaSegmentada {
  /** From 1, in order. */
  numero: number
  narracao: string
  duracao_segundos: number
  inicio_segundos: number
  fim_segundos: number
  status: 'scene_ready'
  imagesPlanned: number
}

type Corte = Pick<CenaSegmentada, 'narracao' | 'duracao_segundos' | 'imagesPlanned'>

const SEGUNDOS_POR_CENA = 15
const MINIMO_DE_CENAS = 5
const PALAVRAS_DE_UMA_CENA = 12
const SEGUNDOS_POR_IMAGEM = 4

const centesimos = (segundos: number): number => Math.round(segundos * 100) / 100

const juntar = (frases: string[]): string => frases.join(' ').replace(/\s+/g, ' ').trim()

const frasesDo = (roteiro: string): string[] =>
  fecharTitulos(roteiro.replace(/\r\n?/g, '\n'))
    .split(/\n{2,}/)
    .flatMap(frasesComMaiuscula)

/** Cuts a script into scenes between its sentences, timed at the narrator's pace. */
export function segmentarRoteiroLocal(
  roteiro: string,
  duracaoAlvoSeg: number,
  palavrasPorMinuto = PALAVRAS_POR_MINUTO_NARRADOR,
): CenaSegmentada[] {
  const cenasAlvo = Math.max(MINIMO_DE_CENAS, Math.round(duracaoAlvoSeg / SEGUNDOS_POR_CENA))
  const palavrasAlvo = Math.max(PALAVRAS_DE_UMA_CENA, Math.ceil(contarPalavras(roteiro) / cenasAlvo))
  const segundosDe = (texto: string) => centesimos((contarPalavras(texto) * 60) / palavrasPorMinuto)

  const cortes: Corte[] = []
  let aberta: string[] = []
  const fechar = () => {
    const narracao = juntar(aberta)
    aberta = []
    if (contarPalavras(narracao) < 3) return
    const duracao_segundos = segundosDe(narracao)
    const imagesPlanned = Math.max(1, Math.ceil(duracao_segundos / SEGUNDOS_POR_IMAGEM))
    cortes.push({ narracao, duracao_segundos, imagesPlanned })
  }
  for (const frase of frasesDo(roteiro)) {
    aberta.push(frase)
    if (contarPalavras(juntar(aberta)) >= palavrasAlvo) fechar()
  }

  const resto = juntar(aberta)
  const ultima = cortes.at(-1)
  if (!ultima || contarPalavras(resto) >= PALAVRAS_DE_UMA_CENA) fechar()
  else if (resto) {
    ultima.narracao += ` ${resto}`
    ultima.duracao_segundos = centesimos(ultima.duracao_segundos + segundosDe(resto))
  }

  let fim = 0
  return cortes.map((corte, i) => {
    const inicio_segundos = fim
    fim = centesimos(inicio_segundos + corte.duracao_segundos)
    return { numero: i + 1, ...corte, inicio_segundos, fim_segundos: fim, status: 'scene_ready' }
  })
}

/** What is wrong with a segmentation; undefined when its scenes tell the whole script. */
export function validarCoberturaSegmentacao(
  roteiro: string,
  cenas: Pick<CenaSegmentada, 'numero' | 'narracao'>[],
): string | undefined {
  const inteiro = juntar([roteiro]).length
  const contado = juntar(cenas.map(({ narracao }) => narracao)).length
  if (contado < 0.95 * inteiro) return `Cobertura insuficiente: ${contado} vs ${inteiro} chars`
  const numeros = new Set(cenas.map(({ numero }) => numero))
  return numeros.size < cenas.length ? 'Números de cena duplicados detectados' : undefined
}
