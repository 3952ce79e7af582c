import { ALTURA, FPS, LARGURA } from '@/comum/constantes'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO, comGrafo } from '@/lib/ffmpeg/filtros'

export interface Cartao {
  videoPath: string
  /** Null: it is silent. */
  audioPath: string | null
  /** Exactly as long as its frames. */
  duracaoSeg: number
}

interface Desenho {
  quadros: number
  /** From [0:v], which is black, to [pronto]. */
  grafo: string
  saida: string
  pasta: string
  /** Bytes of an image, which is [1:v]. */
  imagem?: Buffer
}

/** Draws on black, in the format that films are joined from. */
export async function desenharNoPreto({ quadros, grafo, saida, pasta, imagem }: Desenho): Promise<void> {
  const preto = ['-f', 'lavfi', '-i', `color=c=black:size=${LARGURA}x${ALTURA}:rate=${FPS},format=yuv420p`]
  await comGrafo(grafo, (args) =>
    executarFfmpeg(
      [
        ...['-y', ...preto, ...(imagem ? ['-i', '-'] : []), ...args],
        ...['-map', '[pronto]', '-frames:v', `${quadros}`, ...ARGS_PEDACO, saida],
      ],
      { cwd: pasta, limiteMs: 300_000, ...(imagem && { entrada: imagem }) },
    ),
  )
}
