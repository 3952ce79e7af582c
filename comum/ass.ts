// The text format in which FFmpeg is told what to write on a picture.

interface Estilo {
  fonte: string
  tamanho: number
  /** Colours as #RRGGBB. */
  cor: string
  contorno?: string
  negrito: boolean
  espacamento?: number
  larguraContorno: number
  sombra: number
  /** As on a number pad: 2 is the bottom centre, 5 the middle. */
  alinhamento: 2 | 5
  margens: { esquerda: number; direita: number; vertical: number }
}

interface Roteiro {
  titulo: string
  largura: number
  altura: number
  estilo: Estilo
  eventos: { inicio: string; fim: string; texto: string }[]
}

const FORMATO_DO_ESTILO =
  'Format: Name, Fontname, Fontsize, PrimaryColour, SecondaryColour, OutlineColour, BackColour, Bold, Italic, Underline, StrikeOut, ScaleX, ScaleY, Spacing, Angle, BorderStyle, Outline, Shadow, Alignment, MarginL, MarginR, MarginV, Encoding'
const FORMATO_DO_EVENTO = 'Format: Layer, Start, End, Style, Name, MarginL, MarginR, MarginV, Effect, Text'

/** A colour in this format, which counts from blue to red. */
const corAss = (cor: string): string => `&H00${cor.slice(5)}${cor.slice(3, 5)}${cor.slice(1, 3)}&`

function linhaDoEstilo(estilo: Estilo): string {
  const { fonte, tamanho, cor, contorno = '#000000', negrito, espacamento = 0 } = estilo
  const { esquerda, direita, vertical } = estilo.margens
  const letra = [
    fonte,
    tamanho,
    corAss(cor),
    '&H000000FF&',
    corAss(contorno),
    '&H00000000&',
    Number(negrito),
    0,
    0,
    0,
    100,
    100,
  ]
  const borda = [espacamento, 0, 1, estilo.larguraContorno, estilo.sombra, estilo.alinhamento]
  return `Style: Default,${[...letra, ...borda, esquerda, direita, vertical, 1].join()}`
}

/** A whole script with one style. Texts stand as they are: what came from outside passes through `escaparAss` first. */
export const roteiroAss = ({ titulo, largura, altura, estilo, eventos }: Roteiro): string =>
  [
    '[Script Info]',
    `Title: ${titulo}`,
    'ScriptType: v4.00+',
    `PlayResX: ${largura}`,
    `PlayResY: ${altura}`,
    'WrapStyle: 2',
    'ScaledBorderAndShadow: yes',
    '',
    '[V4+ Styles]',
    FORMATO_DO_ESTILO,
    linhaDoEstilo(estilo),
    '',
    '[Events]',
    FORMATO_DO_EVENTO,
    ...eventos.map(({ inicio, fim, texto }) => `Dialogue: 0,${inicio},${fim},Default,,0,0,0,,${texto}`),
    '',
  ].join('\n')

/** Braces begin commands, and so do backslashes before some letters, unless something invisible stands between. */
export const escaparAss = (texto: string): string => texto.replaceAll('\\', '\\\u2060').replace(/[{}]/g, '\\$&')

/** The hard break between two lines. */
export const QUEBRA_ASS = '\\N'

function emCentesimos(total: number): string {
  const dois = (valor: number) => String(valor).padStart(2, '0')
  const segundos = Math.floor(total / 100)
  return `${Math.floor(segundos / 3600)}:${dois(Math.floor(segundos / 60) % 60)}:${dois(segundos % 60)}.${dois(total % 100)}`
}

/** H:MM:SS.cc of milliseconds, of which the last are cut off: subtitles never come late. */
export const tempoAssCortado = (ms: number): string => emCentesimos(Math.floor(Math.max(0, Math.round(ms)) / 10))

/** H:MM:SS.cc of seconds, to the nearest hundredth. */
export const tempoAss = (segundos: number): string => emCentesimos(Math.round(Math.max(0, segundos) * 100))
