// A text model's answer is read field by field: anything may be missing or of another kind.

export type Answer = Record<string, unknown>

export const isRecord = (value: unknown): value is Answer =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A text field, trimmed; one that is missing, empty or no text takes the default. */
export const textOr = (value: unknown, fallback: string): string =>
  (typeof value === 'string' && value.trim()) || fallback
