import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import type { EventoTransicaoIdentidade } from '@/comum/video-final'
import { medirCores } from '@/lib/bibliotecas/tecnica-transicao'
import { DE_RGB, PARA_RGB } from '@/lib/ffmpeg/filtros'
import { SEM_LISTAS } from '@/lib/ffmpeg/sondas'
import {
  aplicarEventos,
  coresDe,
  type Desenho,
  type FalhaEventoVisual,
  type Janela,
  sobrepor,
  type Tecnicas,
} from './camadas'

const TELA = `${LARGURA}:${ALTURA}`

/** The first frames of a picture by themselves, on a clock of their own. */
const cortar = (quadros: number) => `trim=end_frame=${quadros},setpts=N`

/** The light of the clip is added to the picture; its black leaves the picture as it is. */
async function somarLuz({ caminho }: EventoTransicaoIdentidade, { quadros }: Janela): Promise<Desenho> {
  const encaixar = `scale=${TELA}:force_original_aspect_ratio=decrease:${await coresDe(caminho)},format=yuv420p`
  return {
    entradas: [...SEM_LISTAS, '-i', caminho],
    grafo: [
      '[filme]split[fundo][cena]',
      `[cena]${cortar(quadros)},${PARA_RGB}[imagem]`,
      `[1:v]${encaixar},pad=${TELA}:-1:-1,setsar=1,fps=${FPS},tpad=stop=${quadros},${cortar(quadros)},${PARA_RGB}[luz]`,
      `[imagem][luz]blend=all_mode=screen,${DE_RGB}[camada]`,
      `[fundo][camada]${sobrepor(quadros)}[pronto]`,
    ].join(';'),
  }
}

/** Whether a clip ends darker than it begins. Its very first frame is often left over from what stood before it. */
async function escurece(caminho: string): Promise<boolean> {
  const claridades = (await medirCores(caminho)).map((cor) => cor.reduce((soma, parte) => soma + parte, 0))
  return (claridades.at(-1) ?? 0) < (claridades[1] ?? 0)
}

/**
 * What was seen last stands still while the white of the clip uncovers the film going on. A clip that turns black instead
 * is taken as its own negative: it would cover the film and then let it jump.
 */
async function passarPano({ caminho }: EventoTransicaoIdentidade, { video, de, quadros }: Janela): Promise<Desenho> {
  const encher = `scale=${TELA}:force_original_aspect_ratio=increase:${await coresDe(caminho)},format=yuv420p`
  const negativo = (await escurece(caminho)) ? ',negate' : ''
  const antes = de > 1 ? ['-ss', ((de - 1.5) / FPS).toFixed(6)] : []
  return {
    entradas: [...antes, '-i', video, ...SEM_LISTAS, '-i', caminho],
    grafo: [
      '[filme]split[fundo][cena]',
      `[cena]${cortar(quadros)},${PARA_RGB}[viva]`,
      `[1:v]trim=end_frame=1,loop=loop=${quadros - 1}:size=1,settb=1/${FPS},setpts=N,${PARA_RGB}[parada]`,
      `[2:v]${encher},crop=${TELA},setsar=1,fps=${FPS},tpad=stop=${quadros}:stop_mode=clone,${cortar(quadros)},${PARA_RGB}${negativo}[pano]`,
      `[parada][viva][pano]maskedmerge,${DE_RGB}[camada]`,
      `[fundo][camada]${sobrepor(quadros)}[pronto]`,
    ].join(';'),
  }
}

const TECNICAS: Tecnicas<EventoTransicaoIdentidade> = new Map([
  ['flash-tela-preta', somarLuz],
  ['matte-luma', passarPano],
])

/** Marks the strong moments of a film with the channel's own transitions. It keeps its length and loses its sound. */
export async function aplicarTransicoesIdentidade(
  video: string,
  saida: string,
  eventos: readonly EventoTransicaoIdentidade[],
): Promise<{
  videoPath: string
  aplicadas: EventoTransicaoIdentidade[]
  falhas: FalhaEventoVisual<EventoTransicaoIdentidade>[]
}> {
  const { aplicados, falhas } = await aplicarEventos(video, saida, eventos, TECNICAS)
  return { videoPath: saida, aplicadas: aplicados, falhas }
}
