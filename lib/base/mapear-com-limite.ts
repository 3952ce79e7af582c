import pLimit from 'p-limit'

/**
 * Runs `fn` over a list with at most so many at once, and gives the results in order. After the first failure nothing
 * more is begun, and it is told when what was running has ended.
 */
export async function mapearComLimite<T, R>(
  lista: readonly T[],
  limite: number,
  fn: (item: T, i: number) => Promise<R>,
): Promise<R[]> {
  const vagas = pLimit({ concurrency: limite, rejectOnClear: true })
  const resultados = lista.map((item, i) => vagas(fn, item, i))
  try {
    return await Promise.all(resultados)
  } catch (erro) {
    vagas.clearQueue()
    await Promise.allSettled(resultados)
    throw erro
  }
}
