// Next.js bundles each route apart, with its own copy of every module. What must exist once in the
// server process therefore hangs on the global object, never on a module variable.

/** The process-wide value of this name, made at its first use. */
export function registroGlobal<T>(nome: string, criar: () => T): T {
  const mundo = globalThis as unknown as Record<string, T>
  mundo[nome] ??= criar()
  return mundo[nome]
}

/** Runs `fn` after everything that was queued under the same key, whether that succeeded or failed. */
export function emFila<T>(chave: string, fn: () => Promise<T> | T): Promise<T> {
  const filas = registroGlobal('__lumoraFilas', () => new Map<string, Promise<unknown>>())
  const minha = (filas.get(chave) ?? Promise.resolve()).then(fn, fn)
  const fim = minha.then(
    () => {},
    () => {},
  )
  filas.set(chave, fim)
  fim.then(() => filas.get(chave) === fim && filas.delete(chave))
  return minha
}

const emCurso = () => registroGlobal('__lumoraEmCurso', () => new Set<string>())

export const estaEmCurso = (chave: string): boolean => emCurso().has(chave)

/** Runs `fn`, unless something is under way under the same key: then nothing is begun, and the answer is null. */
export function seLivre<T>(chave: string, fn: () => Promise<T>): Promise<T> | null {
  if (estaEmCurso(chave)) return null
  emCurso().add(chave)
  return fn().finally(() => emCurso().delete(chave))
}
