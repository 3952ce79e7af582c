import { trocarArquivo } from '@/lib/base/pastas'
import { executarFfmpeg, executarFfprobe, limiteDoFilmeMs } from '@/lib/ffmpeg/executar'

/** What is heard during a part of the introduction; without a file, silence. */
export interface SegmentoAudioIntro {
  audioPath: string | null
  duracaoSeg: number
}

const FORMATO = [
  '-v',
  'error',
  '-select_streams',
  'a:0',
  '-show_entries',
  'stream=sample_rate,channels:format=duration',
]

async function lerFormatoAudio(arquivo: string): Promise<{ taxa: number; canais: string; duracaoSeg: number }> {
  const resposta = await executarFfprobe([...FORMATO, '-of', 'json', arquivo], { limiteMs: 30_000 }).catch(() => '{}')
  const { streams = [], format = {} } = JSON.parse(resposta)
  const { sample_rate, channels } = streams[0] ?? {}
  return {
    taxa: Number(sample_rate) || 48_000,
    canais: channels >= 2 ? 'stereo' : 'mono',
    duracaoSeg: Number(format.duration) || 0,
  }
}

/** Puts the sounds of an introduction in front of a narration, each exactly as long as its picture. */
export async function construirAudioComIntro(
  masterWav: string,
  segmentos: SegmentoAudioIntro[],
  saida: string,
): Promise<void> {
  const { taxa, canais, duracaoSeg } = await lerFormatoAudio(masterWav)
  const silencio = ['-f', 'lavfi', '-i', `anullsrc=r=${taxa}:cl=${canais}`]
  const entradas = segmentos.flatMap(({ audioPath }) => (audioPath ? ['-i', audioPath] : silencio))
  const formato = `aresample=${taxa},aformat=channel_layouts=${canais}`
  const grafo = segmentos.map((segmento, k) => {
    const amostras = Math.round(segmento.duracaoSeg * taxa)
    return `[${k}:a]${formato},apad=whole_len=${amostras},atrim=end_sample=${amostras}[s${k}]`
  })
  const ordem = segmentos.map((_, k) => `[s${k}]`).join('')
  grafo.push(`[${segmentos.length}:a]${formato}[voz]`)
  grafo.push(`${ordem}[voz]concat=n=${segmentos.length + 1}:v=0:a=1[pronto]`)
  const args = ['-y', ...entradas, '-i', masterWav, '-filter_complex', grafo.join(';'), '-map', '[pronto]']
  await trocarArquivo(saida, (temporario) =>
    executarFfmpeg([...args, temporario], { limiteMs: limiteDoFilmeMs(duracaoSeg) }),
  )
}
