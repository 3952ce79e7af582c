import { aparar } from '@/comum/texto'

/** A text field of a model's answer, trimmed; one that is missing, empty or no text takes the default. */
export const textOr = (value: unknown, fallback: string): string => aparar(value) || fallback
