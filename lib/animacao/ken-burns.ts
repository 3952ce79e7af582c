import { readFile, stat, utimes } from 'node:fs/promises'
import { ALTURA, FPS, LARGURA, SEGUNDOS_POR_IMAGEM } from '@/comum/constantes'
import { trocarArquivo } from '@/lib/base/pastas'
import { contarFramesVideo, IMAGEM_PARADA } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { argsClipe, comoImagem } from '@/lib/ffmpeg/filtros'
import { comVaga } from '@/lib/ffmpeg/vaga'

/** How strongly a picture moves: its largest zoom, the share of the frame that a pan travels, and the room around it. */
const ESTILOS = {
  estatico: { zoomMax: 1.02, panPct: 0.015, headroom: 1.05 },
  suave: { zoomMax: 1.05, panPct: 0.035, headroom: 1.1 },
  cinematografico: { zoomMax: 1.09, panPct: 0.065, headroom: 1.16 },
}
export type EstiloKenBurns = keyof typeof ESTILOS

/** A factor of the zoom, and how far the view lies right of and below the picture's centre, in pixels of the film. */
interface Vista {
  zoom: string
  x?: string
  y?: string
}

/** `e` runs from 0 to 1, slowly at both ends. */
type Movimento = (e: string, estilo: (typeof ESTILOS)['suave']) => Vista

const diagonal: Movimento = (e, { zoomMax, panPct }) => ({
  zoom: `(1+${(zoomMax - 1).toFixed(6)}*${e})`,
  x: `${LARGURA * panPct * 0.25}*${e}`,
  y: `${ALTURA * panPct * 0.25}*${e}`,
})

/** Nearing, leaving, to the right, to the left, upwards; any other number is the diagonal. */
const MOVIMENTOS: Movimento[] = [
  (e, { zoomMax }) => ({ zoom: `(1+${(zoomMax - 1).toFixed(6)}*${e})` }),
  (e, { zoomMax }) => ({ zoom: `(${zoomMax}-${(zoomMax - 1).toFixed(6)}*${e})` }),
  (e, { zoomMax, panPct }) => ({ zoom: `${zoomMax}`, x: `${LARGURA * panPct}*(${e}-0.5)` }),
  (e, { zoomMax, panPct }) => ({ zoom: `${zoomMax}`, x: `${LARGURA * panPct}*(0.5-${e})` }),
  (e, { zoomMax, panPct }) => ({ zoom: `${zoomMax}`, y: `${ALTURA * panPct}*(0.5-${e})` }),
]
const QUANTOS = MOVIMENTOS.length + 1

/**
 * The filter that moves the view. `crop` would do it in whole pixels, and the picture would tremble;
 * `perspective` works between them.
 */
function filtroDoMovimento(movimento: number, quadros: number, nome: EstiloKenBurns): string {
  const estilo = ESTILOS[nome]
  const mover = MOVIMENTOS[movimento % QUANTOS] ?? diagonal
  const p = `((in-1)/${quadros})` // the filter counts its frames from 1
  const { zoom, x = '0', y = '0' } = mover(`(${p}*${p}*(3-2*${p}))`, estilo)
  const z = `(${estilo.headroom}*${zoom})`
  const esquerda = `(W*(1-1/${z})/2+(${x})/${z})`
  const topo = `(H*(1-1/${z})/2+(${y})/${z})`
  const direita = `${esquerda}+W/${z}`
  const base = `${topo}+H/${z}`
  const cantos = [esquerda, topo, direita, topo, esquerda, base, direita, base]
  const pontos = cantos.map((valor, i) => `${i % 2 ? 'y' : 'x'}${i >> 1}='${valor}'`)
  return `perspective=eval=frame:sense=source:interpolation=linear:${pontos.join(':')}`
}

/** The whole picture in the film's size and colours; what stands over at two sides is cut off, never squeezed in. */
const ENCAIXAR = [
  `scale=${LARGURA}:${ALTURA}:force_original_aspect_ratio=increase:flags=lanczos:out_color_matrix=bt709:out_range=tv`,
  `crop=${LARGURA}:${ALTURA},setsar=1,format=yuv420p`,
].join()

/** Makes up, once for the whole clip, for what reading between the pixels will blur in each frame. */
const NITIDEZ = 'unsharp=3:3:0.4'

const parar = (quadros: number) => `loop=${quadros - 1}:1:0,settb=1/${FPS},setpts=N,fps=${FPS}`

/** Everything between an image and the encoder of a moving clip. `cores` change the image once, before it moves. */
export const filtrosDoClipe = (movimento: number, quadros: number, estilo: EstiloKenBurns, cores = ''): string =>
  [ENCAIXAR, ...(cores ? [cores] : []), NITIDEZ, parar(quadros), filtroDoMovimento(movimento, quadros, estilo)].join()

/**
 * Films an image for so many frames through these filters. The clip bears the time of its image: an image that is
 * replaced, even while the clip is being made, is newer than the clip.
 */
const filmar = (
  imagem: string,
  saida: string,
  quadros: number,
  filtros: string,
  codificar = argsClipe(quadros),
): Promise<void> =>
  trocarArquivo(saida, async (temporario) => {
    const { mtime } = await stat(imagem)
    const escrever = ['-frames:v', `${quadros}`, ...codificar, '-threads', '1', temporario]
    await comVaga(async () => {
      const entrada = await readFile(imagem) // of its path, FFmpeg would take a "%" or "{" in a folder's name for a pattern
      const args = ['-y', ...comoImagem(entrada), '-i', '-', '-filter_threads', '1', '-vf', filtros]
      await executarFfmpeg([...args, ...escrever], { limiteMs: 300_000, entrada })
    })
    await utimes(temporario, mtime, mtime)
    const feitos = await contarFramesVideo(temporario)
    if (feitos !== quadros) throw new Error(`O clipe saiu com ${feitos} quadros em vez de ${quadros}.`)
  })

const quadrosDe = (segundos: number) => Math.max(1, Math.round(segundos * FPS))

interface ParaUmFilme {
  /** Filters that change the image once, before it moves. */
  cores?: string
  /** The film is encoded once more, so that this clip need not be small. */
  rascunho?: boolean
}

/** A clip in which the view slowly nears, leaves or crosses an image. */
export function gerarClipe(
  imagem: string,
  saida: string,
  movimento: number,
  segundos = SEGUNDOS_POR_IMAGEM,
  vinheta = false,
  estilo: EstiloKenBurns = 'suave',
  { cores, rascunho }: ParaUmFilme = {},
): Promise<void> {
  const quadros = quadrosDe(segundos)
  const filtros = filtrosDoClipe(movimento, quadros, estilo, cores)
  const completos = vinheta ? `${filtros},vignette=angle=PI/4:mode=forward` : filtros
  return filmar(imagem, saida, quadros, completos, argsClipe(quadros, rascunho))
}

/** A clip of an image that stands still, and says so: it never counts as an animation. */
export function gerarClipeEstatico(imagem: string, saida: string, segundos = SEGUNDOS_POR_IMAGEM): Promise<void> {
  const quadros = quadrosDe(segundos)
  return filmar(imagem, saida, quadros, `${ENCAIXAR},${parar(quadros)}`, [
    ...argsClipe(quadros),
    ...['-metadata', `comment=${IMAGEM_PARADA}`],
  ])
}

/** A plain gray picture for where there is none yet. */
export async function gerarImagemPlaceholder(saida: string, largura = LARGURA, altura = ALTURA): Promise<void> {
  const cinza = ['-f', 'lavfi', '-i', `color=gray:s=${largura}x${altura}`]
  // "update" takes the name as it stands: else a "%" in the folder's would be a pattern.
  await executarFfmpeg(['-y', ...cinza, '-frames:v', '1', '-update', '1', saida])
}
