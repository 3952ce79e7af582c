import { ehRegistro } from '@/comum/registro'

/** The new number of a scene, by its old one. */
export type NewNumber = (number: number) => number

/** A picture's key, its files, and all that is named after the clip of a scene. */
const NAMES = [/^()(\d{1,5})(-\d{1,2})$/, /^(img-|original-|anterior-)(\d+)(-\d+\b.*)$/, /^(cena)(\d+)(_.+)$/]

/** A name with its scene's new number; one that names no scene stays as it is. */
export function renumberName(name: string, to: NewNumber): string {
  for (const pattern of NAMES) {
    const [, before, number, after] = pattern.exec(name) ?? []
    if (!number) continue
    const next = String(to(Number(number)))
    return before + (before === 'cena' ? next.padStart(2, '0') : next) + after
  }
  return name
}

/** A key, a name or the path of a file. Addresses are those of other computers. */
const renumberText = (text: string, to: NewNumber): string =>
  text.includes('://') ? text : text.replace(/[^\\/]+$/, (name) => renumberName(name, to))

/** A record in which everything that is named after a scene has its new number, keys included. */
export function renumberRecord<T>(value: T, to: NewNumber): T {
  const renumber = (part: unknown): unknown => {
    if (typeof part === 'string') return renumberText(part, to)
    if (Array.isArray(part)) return part.map(renumber)
    if (!ehRegistro(part)) return part
    return Object.fromEntries(Object.entries(part).map(([key, inner]) => [renumberName(key, to), renumber(inner)]))
  }
  return renumber(value) as T
}
