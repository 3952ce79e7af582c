import { z } from 'zod'
import { comoRegistro } from '@/comum/registro'
import { ErroApp } from './erro-app'

/** A text without which nothing can begin, and what is said when it is missing or blank. */
export const textoExigido = (falta: string) =>
  z.string({ error: falta }).refine((texto) => texto.trim() !== '', { error: falta })

/** The fields of a request. All but the required ones should have a `catch`: a wrong kind then counts as not given. */
export function lerPedido<T>(campos: z.ZodType<T>, corpo: unknown): T {
  const { data, error } = campos.safeParse(comoRegistro(corpo))
  if (error) throw new ErroApp(400, error.issues[0]?.message ?? 'Pedido inválido.')
  return data
}
