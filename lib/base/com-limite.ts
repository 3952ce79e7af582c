/** The promise's outcome, or the signal's reason as soon as it is aborted. What comes later is ignored. */
export function ateCancelar<T>(promessa: Promise<T>, sinal?: AbortSignal): Promise<T> {
  if (!sinal) return promessa
  return new Promise((resolver, recusar) => {
    const cancelar = () => recusar(sinal.reason)
    if (sinal.aborted) cancelar()
    sinal.addEventListener('abort', cancelar, { once: true })
    promessa.then(resolver, recusar).finally(() => sinal.removeEventListener('abort', cancelar))
  })
}

/**
 * The work's outcome, or an error with this message when it takes longer, or the signal's reason as soon as it is aborted.
 * What comes later is ignored: the signal that the work itself gets keeps it from going on for nobody.
 */
export async function comLimite<T>(
  trabalhar: (ouvinte: AbortSignal) => Promise<T>,
  limiteMs: number,
  mensagem: string,
  sinal?: AbortSignal,
): Promise<T> {
  const espera = new AbortController()
  const ouvinte = sinal ? AbortSignal.any([espera.signal, sinal]) : espera.signal
  const relogio = setTimeout(() => espera.abort(new Error(mensagem)), limiteMs)
  try {
    return await ateCancelar(trabalhar(ouvinte), ouvinte)
  } finally {
    clearTimeout(relogio)
  }
}

/** Waits; an abort ends the wait at once, with the signal's reason. */
export function esperar(ms: number, sinal?: AbortSignal): Promise<void> {
  return new Promise((resolver, recusar) => {
    sinal?.throwIfAborted()
    const cancelar = () => {
      clearTimeout(relogio)
      recusar(sinal?.reason)
    }
    const relogio = setTimeout(() => {
      sinal?.removeEventListener('abort', cancelar)
      resolver()
    }, ms)
    sinal?.addEventListener('abort', cancelar, { once: true })
  })
}
