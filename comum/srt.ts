import { partesDaLegenda, quebrarLinhasLegenda, repartirNoTempo } from './legendas'
import { dividirFrases } from './texto'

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

/** A blank line would end its subtitle and lose what follows. */
const semLinhasVazias = (texto: string): string => texto.trim().replace(/\n\s*\n/g, '\n')

export const gerarSRTGenerico = (legendas: Legenda[]): string =>
  legendas
    .map(
      ({ inicioSeg, fimSeg, texto }, i) =>
        `${i + 1}\n${tempoSrt(inicioSeg)} --> ${tempoSrt(fimSeg)}\n${semLinhasVazias(texto)}\n`,
    )
    .join('\n')

/** A subtitle has two lines of at most so many letters. */
const LETRAS_POR_LINHA = 42

const cabeNumaSo = (texto: string): boolean =>
  quebrarLinhasLegenda(texto, LETRAS_POR_LINHA).every((linha) => linha.length <= LETRAS_POR_LINHA)

/** Nobody says more words in one sentence: a transcript without full stops is cut all the same. */
const PALAVRAS_DA_FRASE = 60

function semFrasesInfinitas(frase: string): string[] {
  const palavras = frase.split(/\s+/)
  const pedacos = Math.ceil(palavras.length / PALAVRAS_DA_FRASE)
  return Array.from({ length: pedacos }, (_, i) =>
    palavras.slice(i * PALAVRAS_DA_FRASE, (i + 1) * PALAVRAS_DA_FRASE).join(' '),
  )
}

/** A text as it is read: short sentences together, long ones in parts. */
function partesLegiveis(texto: string): string[][] {
  const grupos: string[] = []
  for (const frase of dividirFrases(texto).flatMap(semFrasesInfinitas)) {
    const comAnterior = [...grupos.slice(-1), frase].join(' ')
    if (cabeNumaSo(comAnterior)) grupos.splice(-1, 1, comAnterior)
    else grupos.push(frase)
  }
  return grupos.flatMap((grupo) => partesDaLegenda(grupo, LETRAS_POR_LINHA))
}

interface CenaFalada {
  inicioSeg: number
  fimSeg: number
  narracao: string
}

/** Lessons tell their speaker where to pause. */
const PAUSA = /\s*\[PAUSA\]/gi

/** What a scene says, in as many subtitles as a viewer needs to read it, each for its share of the scene. */
function legendasDaCena({ inicioSeg, fimSeg, narracao }: CenaFalada): Legenda[] {
  const texto = narracao.replace(PAUSA, '')
  if (cabeNumaSo(texto)) return [{ inicioSeg, fimSeg, texto }]
  const tempos = { startMs: inicioSeg * 1000, endMs: fimSeg * 1000 }
  return repartirNoTempo(tempos, partesLegiveis(texto)).map(({ startMs, endMs, linhas }) => ({
    inicioSeg: startMs / 1000,
    fimSeg: endMs / 1000,
    texto: linhas.join('\n'),
  }))
}

/** The subtitles of an episode's scenes. */
export const gerarSRT = (cenas: CenaFalada[]): string => gerarSRTGenerico(cenas.flatMap(legendasDaCena))

/** The subtitles of a narration's aligned sentences; blank ones take no number. */
export const gerarSRTDoAlinhamento = (frases: { startSec: number; endSec: number; text?: string }[]): string =>
  gerarSRTGenerico(
    frases
      .filter(({ text }) => text?.trim())
      .map(({ startSec, endSec, text = '' }) => ({ inicioSeg: startSec, fimSeg: endSec, texto: text })),
  )

export interface CueLegenda extends Legenda {
  /** 0 without a number of its own. */
  indice: number
}

const TEMPO = String.raw`(\d{2}):(\d{2}):(\d{2}),(\d{3})`
const LINHA_DE_TEMPO = new RegExp(`${TEMPO} --> ${TEMPO}`)

function segundosDe([h, min, s, ms]: string[]): number {
  return Number(h) * 3600 + Number(min) * 60 + Number(s) + Number(ms) / 1000
}

/** The subtitles of a SubRip text. One whose times can't be read lies at 0. */
export const lerSRT = (srt: string): CueLegenda[] =>
  srt
    .split(/\r?\n\r*\n/)
    .map((bloco) => bloco.trim())
    .filter(Boolean)
    .map((bloco) => {
      const [numero = '', tempos = '', ...linhas] = bloco.split(/\r?\n/)
      const partes = LINHA_DE_TEMPO.exec(tempos)?.slice(1)
      return {
        indice: Number.parseInt(numero, 10) || 0,
        inicioSeg: partes ? segundosDe(partes.slice(0, 4)) : 0,
        fimSeg: partes ? segundosDe(partes.slice(4)) : 0,
        texto: linhas.join(' ').trim(),
      }
    })

/** A subtitle that is shown, its text on one line. */
export interface CueSrt {
  index: number
  startMs: number
  endMs: number
  texto: string
}

const TEMPO_TOLERANTE = /(\d{2}):(\d{2}):(\d{2})[,.](\d{3})/

function lerMs(texto = ''): number | null {
  const partes = TEMPO_TOLERANTE.exec(texto)?.slice(1)
  return partes ? Math.round(segundosDe(partes) * 1000) : null
}

/** How subtitles ask for italics, colours or another place. None of it is text. */
const MARCAS = /<\/?(?:[bius]|font)\b[^>]*>|\{\\[^}]*\}/gi

/** The same of a file from any program, for showing them in a film: what has no text or no time is left out. */
export function lerCuesSrt(srt: string): CueSrt[] {
  const cues: CueSrt[] = []
  const blocos = srt
    .replace(/^\uFEFF/, '')
    .replaceAll('\r\n', '\n')
    .split(/\n\s*\n/)
  for (const bloco of blocos) {
    const linhas = bloco.trim().split('\n')
    const numerado = /^\d+$/.test(linhas[0]?.trim() ?? '')
    const [tempos = '', ...textos] = numerado ? linhas.slice(1) : linhas
    const [inicio, fim] = tempos.split('-->')
    const [startMs, endMs] = [lerMs(inicio), lerMs(fim)]
    const texto = textos.join(' ').replace(MARCAS, '').replace(/\s+/g, ' ').trim()
    if (startMs === null || endMs === null || !texto) continue
    cues.push({ index: numerado ? Number(linhas[0]) : cues.length + 1, startMs, endMs, texto })
  }
  return cues
}

/** Subtitles so much later. All that is no time stays as it is written. */
export const adiarSrt = (srt: string, atrasoMs: number): string =>
  srt.replace(/^.*-->.*$/gm, (linha) =>
    linha.replace(new RegExp(TEMPO_TOLERANTE, 'g'), (tempo) => tempoSrt(((lerMs(tempo) ?? 0) + atrasoMs) / 1000)),
  )
