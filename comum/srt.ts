interface Legenda {
  inicioSeg: number
  fimSeg: number
  texto: string
}

/** HH:MM:SS,mmm */
export function tempoSrt(segundos: number): string {
  const ms = Math.round(segundos * 1000)
  const dois = (valor: number) => String(Math.floor(valor)).padStart(2, '0')
  const milesimos = String(ms % 1000).padStart(3, '0')
  return `${dois(ms / 3_600_000)}:${dois((ms / 60_000) % 60)}:${dois((ms / 1000) % 60)},${milesimos}`
}

export const gerarSRTGenerico = (legendas: Legenda[]): string =>
  legendas
    .map(
      ({ inicioSeg, fimSeg, texto }, i) =>
        `${i + 1}\n${tempoSrt(inicioSeg)} --> ${tempoSrt(fimSeg)}\n${texto.trim()}\n`,
    )
    .join('\n')

/** The subtitles of an episode's scenes. */
export const gerarSRT = (cenas: { inicioSeg: number; fimSeg: number; narracao: string }[]): string =>
  gerarSRTGenerico(cenas.map(({ inicioSeg, fimSeg, narracao }) => ({ inicioSeg, fimSeg, texto: narracao })))

/** The subtitles of a narration's aligned sentences; blank ones take no number. */
export const gerarSRTDoAlinhamento = (frases: { startSec: number; endSec: number; text?: string }[]): string =>
  gerarSRTGenerico(
    frases
      .filter(({ text }) => text?.trim())
      .map(({ startSec, endSec, text = '' }) => ({ inicioSeg: startSec, fimSeg: endSec, texto: text })),
  )
