/** A finite number brought into the range; anything else gives the default. */
export const numeroEntre = (valor: unknown, minimo: number, maximo: number, padrao: number): number =>
  typeof valor === 'number' && Number.isFinite(valor) ? Math.min(Math.max(valor, minimo), maximo) : padrao
