/** What the files of a long-story scene are called: "scene_007". The number may come from a model, so it is checked. */
export function nomeCenaLN(numero: number): string {
  if (Number.isSafeInteger(numero) && numero > 0) return `scene_${String(numero).padStart(3, '0')}`
  throw new Error(`Número de cena inválido: ${numero}.`)
}
