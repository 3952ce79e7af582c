/** Models break lines inside strings and leave commas before a closing bracket. */
function consertar(texto: string): string {
  let dentroDeTexto = false
  return texto.replace(/,\s*([}\]])/g, '$1').replace(/\\[\s\S]|["\n\r\t]/g, (sinal) => {
    if (sinal === '"') dentroDeTexto = !dentroDeTexto
    return dentroDeTexto && /^[\n\r\t]$/.test(sinal) ? ' ' : sinal
  })
}

/**
 * The JSON value of a model's answer, which is JSON more or less: fenced, behind a remark, or slightly broken.
 * A remark after the value makes it unreadable, so that no half answer is taken for a whole one.
 */
export function extrairJSONDaResposta(resposta: unknown, falha: string | Error): unknown {
  const texto = typeof resposta === 'string' ? resposta : (JSON.stringify(resposta ?? undefined) ?? '')
  const inicio = texto.search(/[[{]/)
  const candidatos = [
    () => texto,
    () => /```(?:json)?([\s\S]*?)```/.exec(texto)?.[1]?.trim(),
    () => (inicio < 0 ? undefined : consertar(texto.slice(inicio))),
  ]
  for (const candidato of candidatos) {
    try {
      return JSON.parse(candidato() ?? '')
    } catch {
      // the next way
    }
  }
  throw typeof falha === 'string' ? new Error(falha) : falha
}
