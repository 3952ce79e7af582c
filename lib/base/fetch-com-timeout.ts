const SEGREDO = /([?&][^=&#]*(?:key|token|signature|sig|secret|credential|password)[^=&#]*=)[^&#]*/gi

/** An address that may be shown: the values of its secret parameters are hidden. */
export const enderecoSemSegredos = (url: string): string => url.replace(SEGREDO, '$1****')

/** A request that gives up when no answer has begun within the limit. Reading its body is not limited. */
export async function fetchComTimeout(url: string, opcoes: RequestInit = {}, limiteMs = 60_000): Promise<Response> {
  const controle = new AbortController()
  const relogio = setTimeout(() => controle.abort(), limiteMs)
  try {
    return await fetch(url, { ...opcoes, signal: controle.signal })
  } catch (erro) {
    if (!controle.signal.aborted) throw erro
    throw new Error(`Timeout após ${limiteMs}ms aguardando resposta de ${enderecoSemSegredos(url)}`, { cause: erro })
  } finally {
    clearTimeout(relogio)
  }
}
