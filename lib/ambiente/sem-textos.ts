const ASPAS = 0x22
const BARRA = 0x5c

/** Bytes; kinds, dates and the names of fields are shorter. */
const TEXTO_LONGO = 64

/** Where the text ends that begins at `inicio`. A quote behind an odd number of backslashes belongs to it. */
function fimDoTexto(json: Buffer, inicio: number): number {
  let fim = inicio
  let barras = 0
  do {
    fim = json.indexOf(ASPAS, fim + 1)
    for (barras = 0; json[fim - 1 - barras] === BARRA; ) barras++
  } while (barras % 2)
  return fim
}

/**
 * What JSON holds beside long texts, which come out empty. They are nearly all of a project's record: without them
 * hundreds are read in the time of a few.
 */
export function lerSemTextos(json: Buffer): unknown {
  const partes: string[] = []
  let lido = 0
  for (let inicio = json.indexOf(ASPAS); inicio >= 0; ) {
    const fim = fimDoTexto(json, inicio)
    if (fim < 0) break
    if (fim - inicio > TEXTO_LONGO) {
      partes.push(json.toString('utf8', lido, inicio + 1))
      lido = fim
    }
    inicio = json.indexOf(ASPAS, fim + 1)
  }
  return JSON.parse(partes.join('') + json.toString('utf8', lido))
}
