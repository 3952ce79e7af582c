import { type FaltaDosTempos, MENSAGEM_SEM_ALINHAMENTO, MENSAGEM_SEM_WHISPER_REAL } from './narracao'

export const LEGENDA_ESTILOS_VALIDOS = ['documentario', 'cinema', 'minimalista'] as const
export const LEGENDA_CORES_VALIDAS = ['branco', 'amarelo', 'vermelho', 'verde'] as const
export const LEGENDA_MODOS_VALIDOS = ['normal', 'speed'] as const

/** How a project's final video shows its subtitles: legenda-config.json of the project. */
export interface LegendaConfig {
  /** Burn them into the picture. */
  ativado: boolean
  estilo: (typeof LEGENDA_ESTILOS_VALIDOS)[number]
  /** "normal" shows blocks of at most two lines, "speed" one word at a time. */
  modo: (typeof LEGENDA_MODOS_VALIDOS)[number]
  cor: (typeof LEGENDA_CORES_VALIDAS)[number]
  /** Also lay the subtitle file beside the exported video. */
  exportarSrtSeparado: boolean
}

/** How the words look on the picture. */
export interface EstiloLegenda {
  nome: string
  fonte: string
  /** What stands in for the font where there is none of that name. */
  generica: 'serif' | 'sans-serif'
  negrito: boolean
  /** Of the letters, as a share of the picture's height. */
  tamanho: number
  /** Shares of the picture's height and width. */
  margens: { inferior: number; lateral: number }
  corContorno: string
  /** Pixels, where the picture has the common height. */
  larguraContorno: number
  sombra: number
}

export const ESTILOS_LEGENDA: Record<LegendaConfig['estilo'], EstiloLegenda> = {
  documentario: {
    nome: 'Documentário',
    ...{ fonte: 'Arial', generica: 'sans-serif', negrito: false, tamanho: 0.05 },
    margens: { inferior: 0.06, lateral: 0.08 },
    ...{ corContorno: '#000000', larguraContorno: 2, sombra: 1 },
  },
  cinema: {
    nome: 'Cinema',
    ...{ fonte: 'Georgia', generica: 'serif', negrito: false, tamanho: 0.042 },
    margens: { inferior: 0.08, lateral: 0.12 },
    ...{ corContorno: '#101010', larguraContorno: 1, sombra: 1 },
  },
  minimalista: {
    nome: 'Minimalista',
    ...{ fonte: 'Arial', generica: 'sans-serif', negrito: false, tamanho: 0.046 },
    margens: { inferior: 0.05, lateral: 0.08 },
    ...{ corContorno: '#000000', larguraContorno: 1, sombra: 0 },
  },
}

/** The one look of subtitles word by word: capitals. */
export const ESTILO_SPEED: EstiloLegenda = {
  nome: 'Speed',
  ...{ fonte: 'Impact', generica: 'sans-serif', negrito: true, tamanho: 0.075 },
  margens: { inferior: 0.08, lateral: 0.08 },
  ...{ corContorno: '#000000', larguraContorno: 3, sombra: 1 },
}

export const CORES_LEGENDA: Record<LegendaConfig['cor'], { nome: string; cor: string }> = {
  branco: { nome: 'Branco', cor: '#FFFFFF' },
  amarelo: { nome: 'Amarelo', cor: '#FFD700' },
  vermelho: { nome: 'Vermelho', cor: '#FF3B30' },
  verde: { nome: 'Verde', cor: '#2ECC71' },
}

export const MENSAGEM_SEM_SRT = 'Este projeto ainda não possui legenda sincronizada.'

/** Why there are no subtitles word by word. */
export const SEM_PALAVRAS = {
  'sem-alinhamento': MENSAGEM_SEM_ALINHAMENTO,
  'sem-whisper-real': MENSAGEM_SEM_WHISPER_REAL,
}

/** What a project's subtitles can be made of. */
export interface FontesDaLegenda {
  srtDisponivel: boolean
  /** Whether the times of the single words are known, or can be heard. */
  speedDisponivel: boolean
  speedIndisponivelMotivo: FaltaDosTempos | null
}

/** Why a film cannot show subtitles of this kind; null where it can. */
export function oQueFaltaALegenda(modo: LegendaConfig['modo'], fontes: FontesDaLegenda): string | null {
  if (modo === 'normal') return fontes.srtDisponivel ? null : MENSAGEM_SEM_SRT
  const { speedDisponivel, speedIndisponivelMotivo: motivo } = fontes
  if (speedDisponivel) return null
  return motivo ? SEM_PALAVRAS[motivo] : 'Este projeto ainda não possui alinhamento por palavra.'
}

const PALAVRAS_FUNCAO_LEGENDA = new Set(
  `a as o os um uma uns umas de do da dos das em no na nos nas ao aos à às por pra para pro pros e ou mas se que com sem`.split(
    ' ',
  ),
)

/** Whether a line that ends with this word leaves the reader hanging. */
const pedeContinuacao = (palavra = ''): boolean =>
  PALAVRAS_FUNCAO_LEGENDA.has(palavra.toLowerCase().replace(/[.,;:!?"'()]/g, ''))

/** The last place up to `ate` where a line of these words may end; at least the first one stays. */
function recuar(palavras: string[], ate: number): number {
  let fim = ate
  while (fim > 1 && pedeContinuacao(palavras[fim - 1])) fim--
  return fim
}

/** A text on one or two lines; all that the first one does not hold stands on the second. */
export function quebrarLinhasLegenda(texto: string, limite: number): string[] {
  const inteiro = texto.trim()
  const palavras = inteiro.split(/\s+/)
  if (inteiro.length <= limite || palavras.length === 1) return [inteiro]
  let cabem = 1
  while (palavras.slice(0, cabem + 1).join(' ').length <= limite) cabem++
  // A mere number on the second line would look like the next subtitle's, also to programs.
  const fim = recuar(palavras, /^\d+$/.test(palavras.slice(cabem).join(' ')) ? Math.max(1, cabem - 1) : cabem)
  return [palavras.slice(0, fim).join(' '), palavras.slice(fim).join(' ')]
}

/** The words in at most so many groups of about the same length. */
function repartir(palavras: string[], grupos: number): string[] {
  if (grupos === 1 || palavras.length === 1) return [palavras.join(' ')]
  const tamanho = (quantas: number) => palavras.slice(0, quantas).join(' ').length
  const distancia = (quantas: number) => Math.abs(tamanho(quantas) - tamanho(palavras.length) / grupos)
  let fim = 1
  while (fim + 1 < palavras.length && distancia(fim + 1) <= distancia(fim)) fim++
  fim = recuar(palavras, fim)
  return [palavras.slice(0, fim).join(' '), ...repartir(palavras.slice(fim), grupos - 1)]
}

/**
 * A text as it is shown: in parts of at most two lines, one after the other. A line is longer than the limit only where
 * a single word is.
 */
export function partesDaLegenda(texto: string, limite: number): string[][] {
  const palavras = texto.trim().split(/\s+/)
  const cabe = (linhas: string[]) => linhas.every((linha) => linha.length <= limite || !linha.includes(' '))
  for (let grupos = 1; grupos < palavras.length; grupos++) {
    const partes = repartir(palavras, grupos).map((parte) => quebrarLinhasLegenda(parte, limite))
    if (partes.every(cabe)) return partes
  }
  return palavras.map((palavra) => [palavra])
}

/** The parts of a subtitle one after the other, each for its share of the letters. */
export function repartirNoTempo(
  { startMs, endMs }: { startMs: number; endMs: number },
  partes: string[][],
): { startMs: number; endMs: number; linhas: string[] }[] {
  const letras = partes.map((linhas) => linhas.join('').length)
  const total = letras.reduce((soma, n) => soma + n, 0)
  let lidas = 0
  return partes.map((linhas, i) => {
    const inicio = startMs + ((endMs - startMs) * lidas) / total
    lidas += letras[i] ?? 0
    return { startMs: Math.round(inicio), endMs: Math.round(startMs + ((endMs - startMs) * lidas) / total), linhas }
  })
}
