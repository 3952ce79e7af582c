export type UnidadeDuracao = 'min' | 'seg'

/**
 * The typed length in seconds. In minutes, what follows a comma or point is read as seconds:
 * "5,34" is five minutes and 34 seconds, "5.3" five and a half.
 */
export function interpretarDuracao(texto: string, unidade: UnidadeDuracao): number {
  const inteiro = (parte = '') => Number.parseInt(parte, 10) || 0
  if (unidade === 'seg') return Math.max(10, inteiro(texto) || 10)
  const [minutos, segundos] = texto.replace(',', '.').split('.')
  if (segundos === undefined) return Math.max(60, 60 * (inteiro(minutos) || 1))
  return Math.max(10, 60 * inteiro(minutos) + Math.min(59, inteiro((segundos || '0').padEnd(2, '0').slice(0, 2))))
}

/** What a theme's documentary may last, in whole minutes. */
export const MINUTOS_DOCUMENTARIO = { min: 2, max: 30, padrao: '8' }

/** Beyond this share of the planned length, the user decides whether the narration's length is right. */
const TOLERANCIA_DURACAO = 0.1

export const foraDaDuracao = (realSeg: number | null, planejadaSeg: number | null): boolean =>
  realSeg !== null && !!planejadaSeg && Math.abs(realSeg - planejadaSeg) / planejadaSeg > TOLERANCIA_DURACAO
