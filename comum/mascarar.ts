/** A key's preview: never more than its last four characters. */
export function mascarar(valor: string): string {
  if (valor.length <= 4) return '****'
  return '*'.repeat(Math.min(valor.length - 4, 12)) + valor.slice(-4)
}

const OCULTO = '[REDACTED]'

/** What a key looks like. The order counts: a known shape goes before the general run of 40 characters. */
const FORMAS_DE_CHAVE: [RegExp, string][] = [
  [/sk-[\w-]{16,}/g, OCULTO],
  [/github_pat_\w{16,}/g, OCULTO],
  [/bearer\s+[\w.~+/-]{16,}/gi, `Bearer ${OCULTO}`],
  [/AIza[\w-]{35}/g, OCULTO],
  [/hf_[A-Za-z0-9]{30,}/g, OCULTO],
  [/(?<![\w-])(?=[0-9a-f]*[a-f])(?=[0-9a-f]*[0-9])[0-9a-f]{32}(?![\w-])/gi, OCULTO],
  [/\b[\w-]{40,}\b/g, OCULTO],
]

/** A text without anything that looks like a key, cut to its first `maximo` characters. */
export function ocultarChavesTexto(texto: string, maximo: number): string {
  return FORMAS_DE_CHAVE.reduce((limpo, [forma, marca]) => limpo.replace(forma, marca), texto).slice(0, maximo)
}
