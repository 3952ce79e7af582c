interface Ritmo {
  intervaloMs?: number
  /** So many lost answers in a row mean that the server is gone, or has long ceased to know the work. */
  maximoDeFalhas?: number
}

/**
 * Follows work in the server: reads its state again and again, until `lerFim` gives or throws how it has ended. Gives
 * undefined when the server was lost.
 */
export async function acompanhar<Estado, Fim>(
  ler: () => Promise<Estado>,
  lerFim: (estado: Estado) => Fim | undefined,
  sinal: AbortSignal,
  { intervaloMs = 2000, maximoDeFalhas = 15 }: Ritmo = {},
): Promise<Fim | undefined> {
  for (let falhas = 0; falhas < maximoDeFalhas; ) {
    await new Promise((passar) => setTimeout(passar, intervaloMs))
    sinal.throwIfAborted()
    const estado = await ler().catch(() => null)
    sinal.throwIfAborted()
    falhas = estado ? 0 : falhas + 1
    const fim = estado ? lerFim(estado) : undefined
    if (fim !== undefined) return fim
  }
  return undefined
}
