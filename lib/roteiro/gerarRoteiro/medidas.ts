import { cenasDa, narracaoDa } from '@/comum/cenas-da-resposta'
import { metasPorDuracao } from '@/comum/roteiro'
import { contarPalavras } from '@/comum/texto'

export const contarPalavrasCenas = (resposta: unknown): number =>
  cenasDa(resposta).reduce((soma, cena) => soma + contarPalavras(narracaoDa(cena)), 0)

/** Words by which a scene gives itself away as the closing call. */
const PALAVRAS_CTA = [
  'like',
  'curtir',
  'inscrever',
  'inscreva',
  'comentar',
  'compartilhar',
  'sino',
  'próximo vídeo',
  'até a próxima',
  'te vejo na próxima',
]

export const detectarCta = (texto: string): boolean => {
  const minusculo = texto.toLowerCase()
  return PALAVRAS_CTA.some((palavra) => minusculo.includes(palavra))
}

/** Words of a scene that shows three images. */
export const palavrasPorCena = (segPorImagem: number): number => metasPorDuracao(3 * segPorImagem).palavrasAlvo

/** Short scripts give their middle more time than their ends. */
const PESOS: Record<number, number[]> = {
  4: [0.2, 0.25, 0.3, 0.25],
  5: [0.15, 0.2, 0.25, 0.25, 0.15],
  6: [0.12, 0.16, 0.2, 0.2, 0.18, 0.14],
}

/** The seconds that a prompt suggests for each scene; rounding may leave the sum beside the total. */
export const distribuirDuracaoCenas = (totalSeg: number, numCenas: number): number[] =>
  (PESOS[numCenas] ?? Array<number>(numCenas).fill(1 / numCenas)).map((peso) => Math.round(peso * totalSeg))

/** That suggestion as prompts show it. */
export const divisaoSugerida = (totalSeg: number, numCenas?: number | null): string =>
  numCenas
    ? distribuirDuracaoCenas(totalSeg, numCenas)
        .map((segundos) => `${segundos}s`)
        .join(', ')
    : 'proporcional ao total'
