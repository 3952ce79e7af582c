import { mkdtemp, readFile, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { descartar, trocarArquivo } from '@/lib/base/pastas'
import { probarClipeAnimacao } from '@/lib/ffmpeg/clipe'
import { executarFfmpeg, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'
import { ARGS_MASTER, ARGS_PEDACO, comGrafo, prepararImagem } from '@/lib/ffmpeg/filtros'
import { IMAGEM_NA_ENTRADA } from '@/lib/ffmpeg/sondas'

/** An image over the whole film. */
export interface ImagemPorCima {
  arquivo: string
  filtros: string
  /** Place and time, as options of `overlay`. */
  lugar: string
}

interface Desenhos {
  /** What is written on the picture, in the format of `comum/ass`. */
  roteiro?: string
  imagem?: ImagemPorCima
  /** The result becomes part of another film, which copies it. */
  paraJuntar?: boolean
}

const ROTEIRO = 'legenda.ass'

/** Writes text and lays an image on every frame of a film, which is encoded once for both. Its sound stays. */
export async function desenharNoFilme(
  video: string,
  saida: string,
  { roteiro, imagem, paraJuntar }: Desenhos,
): Promise<void> {
  const sondagem = await probarClipeAnimacao(video)
  const ladoImpar = sondagem && (sondagem.largura % 2 || sondagem.altura % 2)
  const base = [
    ...(sondagem && (sondagem.matrizDeCor !== 'bt709' || ladoImpar) ? [prepararImagem(sondagem)] : []),
    // By its bare name: no escape holds for every folder that a path may lead through.
    ...(roteiro ? [`ass=${ROTEIRO}`] : []),
  ]
  const grafo = imagem
    ? `[0:v]${base.join() || 'null'}[filme];[1:v]${imagem.filtros}[imagem];[filme][imagem]overlay=${imagem.lugar}[pronto]`
    : `[0:v]${base.join() || 'null'}[pronto]`
  // What editing programs write as plain samples has no place in an MP4 file.
  const som = sondagem?.codecAudio.startsWith('pcm') ? ['-c:a', 'aac', '-b:a', '192k'] : ['-c:a', 'copy']
  // Of its path, FFmpeg would take a "%" in a folder's name for a pattern.
  const entrada = imagem && { entrada: await readFile(imagem.arquivo) }
  const pasta = await mkdtemp(path.join(tmpdir(), 'legenda-queimada-'))
  try {
    if (roteiro) await writeFile(path.join(pasta, ROTEIRO), roteiro)
    await trocarArquivo(path.resolve(saida), (temporario) =>
      comGrafo(grafo, (args) =>
        executarFfmpeg(
          [
            ...['-y', '-i', path.resolve(video), ...(imagem ? IMAGEM_NA_ENTRADA : []), ...args, '-map', '[pronto]'],
            ...['-map', '0:a?', ...(paraJuntar ? ARGS_PEDACO : ARGS_MASTER), ...som, temporario],
          ],
          { cwd: pasta, limiteMs: limiteDoFilmeMs(sondagem?.duracaoSeg ?? 0), ...entrada },
        ),
      ),
    )
  } finally {
    await descartar(pasta)
  }
}
