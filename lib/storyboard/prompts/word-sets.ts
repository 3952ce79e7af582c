/** The words of a prompt that say something: lower case, longer than four characters. */
export const longWords = (text: string): Set<string> =>
  new Set(
    text
      .toLowerCase()
      .split(/\W+/)
      .filter((word) => word.length > 4),
  )

const sharedCount = (a: ReadonlySet<string>, b: ReadonlySet<string>): number =>
  [...a].filter((entry) => b.has(entry)).length

/** How much two word sets share, 0 to 1, measured on the larger one. */
export const wordOverlap = (a: ReadonlySet<string>, b: ReadonlySet<string>): number =>
  sharedCount(a, b) / Math.max(a.size, b.size, 1)

/** The same measured on the smaller one: 1 when the other holds all of it. */
export const partHeld = (a: ReadonlySet<string>, b: ReadonlySet<string>): number =>
  sharedCount(a, b) / Math.max(Math.min(a.size, b.size), 1)
