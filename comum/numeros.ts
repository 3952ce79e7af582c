/** What a number may be, and what stands for anything that is none. */
export interface Faixa {
  min: number
  max: number
  padrao: number
}

/** A finite number brought into its range; anything else gives the default. */
export const naFaixa = (valor: unknown, { min, max, padrao }: Faixa): number =>
  typeof valor === 'number' && Number.isFinite(valor) ? Math.min(Math.max(valor, min), max) : padrao

/** The numbers that `faixas` names, each taken from a record and brought into its range. */
export const numerosNaFaixa = <Campo extends string>(
  registro: Partial<Record<NoInfer<Campo>, unknown>>,
  faixas: Record<Campo, Faixa>,
): Record<Campo, number> =>
  Object.fromEntries(
    Object.entries<Faixa>(faixas).map(([campo, faixa]) => [campo, naFaixa(registro[campo as Campo], faixa)]),
  ) as Record<Campo, number>
