/** How long a service asks to wait, in ms: its Retry-After header names seconds or a date. Undefined when it does not say. */
export function esperaPedidaMs(cabecalhos: Headers): number | undefined {
  const valor = cabecalhos.get('retry-after')?.trim()
  if (!valor) return undefined
  const ms = Number.isNaN(Number(valor)) ? Date.parse(valor) - Date.now() : Number(valor) * 1000
  return Number.isNaN(ms) ? undefined : Math.max(ms, 0)
}
