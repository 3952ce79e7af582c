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

/**
 * A stored record with every field of a model: what is missing there, or of another kind, is as in the model. Where that
 * has null, any value will do.
 */
export function comoModelo<T extends object>(modelo: T, guardado: unknown): T {
  const registro = comoRegistro(guardado)
  const campos = Object.entries(modelo).map(([campo, padrao]): [string, unknown] => {
    const valor = registro[campo]
    if (padrao === null) return [campo, valor ?? null]
    if (Array.isArray(padrao)) return [campo, Array.isArray(valor) ? valor.filter((item) => item != null) : padrao]
    if (ehRegistro(padrao)) return [campo, comoModelo(padrao, valor)]
    return [campo, typeof valor === typeof padrao ? valor : padrao]
  })
  return { ...registro, ...(Object.fromEntries(campos) as T) }
}
