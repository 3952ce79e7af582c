/** A repeatable sequence of numbers from 0 up to 1: the same seed gives the same texts and pictures. */
export function criarAcaso(semente: string): () => number {
  let estado = 2166136261
  for (const letra of semente) estado = Math.imul(estado ^ (letra.codePointAt(0) ?? 0), 16777619)
  return () => {
    estado = (estado + 0x6d2b79f5) | 0
    let valor = Math.imul(estado ^ (estado >>> 15), 1 | estado)
    valor = (valor + Math.imul(valor ^ (valor >>> 7), 61 | valor)) ^ valor
    return ((valor ^ (valor >>> 14)) >>> 0) / 2 ** 32
  }
}

/** Draws from a list without repeating an entry before all were drawn. */
export function criarBaralho<T>(lista: readonly T[], acaso: () => number): () => T {
  let monte: T[] = []
  return () => {
    if (monte.length === 0) {
      monte = lista
        .map((carta) => ({ carta, ordem: acaso() }))
        .sort((a, b) => a.ordem - b.ordem)
        .map(({ carta }) => carta)
    }
    return monte.pop() as T
  }
}
