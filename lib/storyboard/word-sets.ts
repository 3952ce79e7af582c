/** The words of a prompt that say something: lower case, longer than four characters. */
export const longWords = (text: string): Set<string> =>
  new Set(
    text
      .toLowerCase()
      .split(/\W+/)
      .filter((word) => word.length > 4),
  )

/** How much two word sets share, 0 to 1, measured on the larger one. */
export function wordOverlap(a: ReadonlySet<string>, b: ReadonlySet<string>): number {
  const larger = Math.max(a.size, b.size)
  if (larger === 0) return 0
  let shared = 0
  for (const word of a) if (b.has(word)) shared++
  return shared / larger
}
