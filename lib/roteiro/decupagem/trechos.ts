import { frasesFaladas } from '@/comum/texto'

/** A line that begins a scene, such as "Cena 3", "CAPÍTULO 12:" or "shot 4". */
export const CABECALHO_CENA = /^\s*(cena|painel|quadro|cap[ií]tulo|sc[eê]ne|shot)\s*\d/i

const aparar = (trechos: string[]): string[] => trechos.map((trecho) => trecho.trim()).filter(Boolean)

/** Cuts a script into the pieces that become scenes: at its headers, else at blank lines, else into sentences. */
export function separarTrechosRoteiro(texto: string): string[] {
  const linhas = texto.split(/\r?\n/)
  if (linhas.some((linha) => CABECALHO_CENA.test(linha))) {
    const trechos: string[][] = [[]]
    for (const linha of linhas) {
      if (CABECALHO_CENA.test(linha)) trechos.push([])
      trechos.at(-1)?.push(linha)
    }
    return aparar(trechos.map((trecho) => trecho.join('\n')))
  }
  const paragrafos = aparar(texto.split(/\n\s*\n/))
  return paragrafos.length > 1 ? paragrafos : frasesFaladas(texto)
}
