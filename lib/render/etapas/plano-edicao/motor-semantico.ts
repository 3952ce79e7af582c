import { readFile } from 'node:fs/promises'
import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { EventoOverlaySemantico } from '@/comum/video-final'
import { ehImagem } from '@/lib/bibliotecas/medir-edicao'
import { IMAGEM_NA_ENTRADA, SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import {
  aplicarEventos,
  coresDe,
  type Desenho,
  type FalhaEventoVisual,
  type Janela,
  sobrepor,
  type Tecnicas,
} from './camadas'

/** What FFmpeg reads of a file, and the filters that give its first frames: of a still image as many as are wanted. */
async function lerQuadros(caminho: string, quadros: number): Promise<Omit<Desenho, 'grafo'> & { filtros: string }> {
  if (!ehImagem(caminho)) {
    return { entradas: [...SEM_LISTAS, '-i', caminho], filtros: `fps=${FPS},trim=end_frame=${quadros},setpts=N` }
  }
  const filtros = `loop=loop=${quadros - 1}:size=1,settb=1/${FPS},setpts=N`
  return { entradas: IMAGEM_NA_ENTRADA, bytes: await readFile(caminho), filtros }
}

const comOpacidade = (opacidade: number) => `lutyuv=a=val*${opacidade.toFixed(3)}`

const CANTO = `x=${Math.round(0.03 * LARGURA)}:y=${Math.round(0.03 * ALTURA)}`
const ALTURA_NO_CANTO = Math.round(0.16 * ALTURA)

/** A small element in the top left corner, far from the subtitles. It comes and goes softly. */
async function porNoCanto(evento: EventoOverlaySemantico, { quadros }: Janela): Promise<Desenho> {
  const { caminho, opacidade } = evento
  const duracaoSeg = quadros / FPS
  const fadeSeg = Math.max(0.1, Math.min(0.25, duracaoSeg / 4))
  const { filtros: ler, ...lido } = await lerQuadros(caminho, quadros)
  const filtros = [
    ler,
    `tpad=stop=${quadros}:stop_mode=clone`,
    `scale=-2:${ALTURA_NO_CANTO}:${await coresDe(caminho)}`,
    'format=yuva420p',
    `fade=t=in:d=${fadeSeg.toFixed(3)}:alpha=1`,
    `fade=t=out:st=${(duracaoSeg - fadeSeg).toFixed(3)}:d=${fadeSeg.toFixed(3)}:alpha=1`,
    comOpacidade(opacidade),
  ].join()
  return {
    ...lido,
    grafo: `[1:v]${filtros}[camada];[filme][camada]${sobrepor(quadros, CANTO)}[pronto]`,
  }
}

/** A faint layer over the whole picture. Where it ends sooner, the film is seen by itself. */
async function cobrirDeLeve({ caminho, opacidade }: EventoOverlaySemantico, { quadros }: Janela): Promise<Desenho> {
  const tela = `${LARGURA}:${ALTURA}`
  const { filtros: ler, ...lido } = await lerQuadros(caminho, quadros)
  const filtros = [
    ler,
    `scale=${tela}:force_original_aspect_ratio=increase:${await coresDe(caminho)}`,
    'format=yuva420p',
    `crop=${tela}`,
    'setsar=1',
    comOpacidade(opacidade),
  ].join()
  return {
    ...lido,
    grafo: `[1:v]${filtros}[camada];[filme][camada]${sobrepor(quadros)}[pronto]`,
  }
}

const TECNICAS: Tecnicas<EventoOverlaySemantico> = new Map([
  ['alfa', porNoCanto],
  ['blend-suave', cobrirDeLeve],
])

/** Lays over a film what the library has for the things it speaks of. It keeps its length and loses its sound. */
export async function aplicarEventosMotorSemantico(
  video: string,
  saida: string,
  eventos: readonly EventoOverlaySemantico[],
): Promise<{
  videoPath: string
  aplicados: EventoOverlaySemantico[]
  falhas: FalhaEventoVisual<EventoOverlaySemantico>[]
}> {
  return { videoPath: saida, ...(await aplicarEventos(video, saida, eventos, TECNICAS)) }
}
