// What the browser keeps for us. It may be full, switched off or hold foreign text: then the built-in value stays.

export function lerGuardado(chave: string): string | null {
  try {
    return localStorage.getItem(chave)
  } catch {
    return null
  }
}

/** Null removes the key. */
export function guardar(chave: string, valor: string | null): void {
  try {
    if (valor === null) localStorage.removeItem(chave)
    else localStorage.setItem(chave, valor)
  } catch {
    // the page works without it
  }
}

/** Stored JSON, or undefined. Whoever reads it checks its fields. */
export function lerGuardadoJson(chave: string): unknown {
  try {
    return JSON.parse(lerGuardado(chave) ?? '') ?? undefined
  } catch {
    return undefined
  }
}
