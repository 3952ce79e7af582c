/**
 * An FNV-1a in which the product is rounded to double precision before it is cut to 32 bits.
 * Stored files hold these values, so neither `Math.imul` nor a BigInt may take the multiplication's place.
 */
function hashArredondado(texto: string | null | undefined, maximo: number): string {
  const entrada = (texto ?? '').slice(0, maximo)
  let estado = 0x811c9dc5
  for (let i = 0; i < entrada.length; i++) {
    estado = ((estado ^ entrada.charCodeAt(i)) * 0x01000193) >>> 0
  }
  return estado.toString(16).padStart(8, '0')
}

/** Change key of a script, a voice or a subtitle. */
export const hashSimples = (texto?: string | null) => hashArredondado(texto, 2048)

/** Change key of a whole script in narrations and checkpoints. */
export const hashRoteiro = (texto?: string | null) => hashArredondado(texto, 512)
