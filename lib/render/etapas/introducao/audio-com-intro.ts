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

/** Fails where the length can't be told: the film would end with its introduction. */
async function lerFormatoAudio(arquivo: string): Promise<{ taxa: number; canais: string; duracaoSeg: number }> {
  const resposta = await executarFfprobe([...FORMATO, '-of', 'json', arquivo], { limiteMs: 30_000 })
  const { streams = [], format = {} } = JSON.parse(resposta)
  const { sample_rate, channels } = streams[0] ?? {}
  const duracaoSeg = Number(format.duration)
  if (!(duracaoSeg > 0)) throw new Error('A duração da narração não pôde ser medida.')
  return { taxa: Number(sample_rate) || 48_000, canais: channels >= 2 ? 'stereo' : 'mono', duracaoSeg }
}

interface Formato {
  taxa: number
  canais: string
}

/**
 * Sounds one after the other, each exactly as long as its picture. In mono, like the narration: as stereo a voice would
 * lose 3 dB.
 */
export async function juntarSons(
  segmentos: SegmentoAudioIntro[],
  saida: string,
  { taxa, canais }: Formato = { taxa: 48_000, canais: 'mono' },
): Promise<void> {
  const silencio = ['-f', 'lavfi', '-i', `anullsrc=r=${taxa}:cl=${canais}`]
  const entradas = segmentos.flatMap(({ audioPath }) => (audioPath ? ['-i', audioPath] : silencio))
  const filtros = segmentos.map(({ duracaoSeg }, k) => {
    const amostras = Math.round(duracaoSeg * taxa)
    const formato = `aresample=${taxa},aformat=channel_layouts=${canais}`
    return `[${k}:a]${formato},apad=whole_len=${amostras},atrim=end_sample=${amostras}[s${k}]`
  })
  const ordem = segmentos.map((_, k) => `[s${k}]`).join('')
  const grafo = [...filtros, `${ordem}concat=n=${segmentos.length}:v=0:a=1[pronto]`].join(';')
  const total = segmentos.reduce((soma, { duracaoSeg }) => soma + duracaoSeg, 0)
  await trocarArquivo(saida, (temporario) =>
    executarFfmpeg(['-y', ...entradas, '-filter_complex', grafo, '-map', '[pronto]', temporario], {
      limiteMs: limiteDoFilmeMs(total),
    }),
  )
}

/** Puts the sounds of an introduction in front of a narration, whose format they take. */
export async function construirAudioComIntro(
  masterWav: string,
  segmentos: SegmentoAudioIntro[],
  saida: string,
): Promise<void> {
  const { duracaoSeg, ...formato } = await lerFormatoAudio(masterWav)
  await juntarSons([...segmentos, { audioPath: masterWav, duracaoSeg }], saida, formato)
}
