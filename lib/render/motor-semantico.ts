import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { EventoOverlaySemantico } from '@/comum/video-final'
import { ehImagem } from '@/lib/bibliotecas/medir-edicao'
import { SEM_LISTAS, SO_IMAGENS } from '@/lib/ffmpeg/sondas'
import {
  aplicarEventos,
  coresDe,
  type Desenho,
  type FalhaEventoVisual,
  type Janela,
  sobrepor,
  type Tecnicas,
} from './camadas'

const lerArquivo = (caminho: string) =>
  ehImagem(caminho)
    ? [...SO_IMAGENS, '-loop', '1', '-framerate', `${FPS}`, '-i', caminho]
    : [...SEM_LISTAS, '-i', caminho]

const comOpacidade = (opacidade: number) => `lutyuv=a=val*${opacidade.toFixed(3)}`

const CANTO = `x=${Math.round(0.03 * LARGURA)}:y=${Math.round(0.03 * ALTURA)}`
const ALTURA_NO_CANTO = Math.round(0.16 * ALTURA)

/** A small element in the top left corner, far from the subtitles. It comes and goes softly. */
async function porNoCanto(evento: EventoOverlaySemantico, { quadros }: Janela): Promise<Desenho> {
  const { caminho, opacidade } = evento
  const duracaoSeg = quadros / FPS
  const fadeSeg = Math.max(0.1, Math.min(0.25, duracaoSeg / 4))
  const filtros = [
    `fps=${FPS}`,
    `tpad=stop=${quadros}:stop_mode=clone`,
    `trim=end_frame=${quadros}`,
    'setpts=N',
    `scale=-2:${ALTURA_NO_CANTO}:${await coresDe(caminho)}`,
    'format=yuva420p',
    `fade=t=in:d=${fadeSeg.toFixed(3)}:alpha=1`,
    `fade=t=out:st=${(duracaoSeg - fadeSeg).toFixed(3)}:d=${fadeSeg.toFixed(3)}:alpha=1`,
    comOpacidade(opacidade),
  ].join()
  return {
    entradas: lerArquivo(caminho),
    grafo: `[1:v]${filtros}[camada];[filme][camada]${sobrepor(quadros, CANTO)}[pronto]`,
  }
}

/** A faint layer over the whole picture. Where it ends sooner, the film is seen by itself. */
async function cobrirDeLeve({ caminho, opacidade }: EventoOverlaySemantico, { quadros }: Janela): Promise<Desenho> {
  const tela = `${LARGURA}:${ALTURA}`
  const filtros = [
    `fps=${FPS}`,
    `trim=end_frame=${quadros}`,
    'setpts=N',
    `scale=${tela}:force_original_aspect_ratio=increase:${await coresDe(caminho)}`,
    'format=yuva420p',
    `crop=${tela}`,
    'setsar=1',
    comOpacidade(opacidade),
  ].join()
  return {
    entradas: lerArquivo(caminho),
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
