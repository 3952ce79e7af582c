import path from 'node:path'

/** The last number in a file's name: "take_3_v12.mov" is the 12th. */
function numeroDe(arquivo: string): number | null {
  const digitos = path.parse(arquivo).name.match(/\d+/g)?.at(-1)
  return digitos ? Number(digitos) : null
}

interface Casamento {
  /** The file of each shot. */
  porTomada: (string | undefined)[]
  /** Numbered beyond the last shot. */
  extras: string[]
  /** All that share their number with another one. */
  duplicados: string[]
}

/** Finds the video of each shot by its number or, where no name has one, by the order of the names. */
export function casarComTomadas(arquivos: string[], totalTomadas: number): Casamento {
  const tomadas = Array.from({ length: totalTomadas }, (_, i) => i + 1)
  const numeros = arquivos.map(numeroDe)
  if (numeros.every((numero) => numero === null)) {
    return { porTomada: tomadas.map((n) => arquivos[n - 1]), extras: [], duplicados: [] }
  }
  return {
    porTomada: tomadas.map((n) => arquivos[numeros.indexOf(n)]),
    extras: arquivos.filter((_, i) => Number(numeros[i]) > totalTomadas),
    duplicados: arquivos.filter((_, i) => {
      const numero = numeros[i] ?? null
      return numero !== null && numeros.indexOf(numero) !== numeros.lastIndexOf(numero)
    }),
  }
}
