/** An object of JSON from outside: any key may be missing, or hold anything. */
export type Registro = Record<string, unknown>

export const ehRegistro = (valor: unknown): valor is Registro =>
  typeof valor === 'object' && valor !== null && !Array.isArray(valor)

/** The value itself, or an empty record for whatever is none. */
export const comoRegistro = (valor: unknown): Registro => (ehRegistro(valor) ? valor : {})

/** A text as it is; an empty one for whatever is none. */
export const comoTexto = (valor: unknown): string => (typeof valor === 'string' ? valor : '')

/** A finite number, or nothing. */
export const comoNumero = (valor: unknown): number | undefined =>
  typeof valor === 'number' && Number.isFinite(valor) ? valor : undefined
