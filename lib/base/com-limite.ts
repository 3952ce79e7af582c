/** The promise's outcome, or an error with this message when it takes longer. What comes later is ignored. */
export function comLimite<T>(promessa: Promise<T>, limiteMs: number, mensagem: string): Promise<T> {
  return new Promise((resolver, recusar) => {
    const relogio = setTimeout(() => recusar(new Error(mensagem)), limiteMs)
    promessa.then(resolver, recusar).finally(() => clearTimeout(relogio))
  })
}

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
