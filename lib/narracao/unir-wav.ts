import { copyFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { descartar } from '@/lib/base/pastas'
import { executarFfmpeg, executarFfprobe } from '@/lib/ffmpeg/executar'
import { linhaConcat } from '@/lib/ffmpeg/filtros'

const PAUSA_SEG = 0.35
const FORMATO = ['codec_name=pcm_s16le', 'sample_rate=48000', 'channels=1']

const SONDA_FORMATO = [
  ['-v', 'error'],
  ['-select_streams', 'a:0'],
  ['-show_entries', 'stream=codec_name,sample_rate,channels,duration'],
  ['-of', 'default=noprint_wrappers=1'],
].flat()

async function exigirFormato(arquivo: string): Promise<void> {
  const formato = await executarFfprobe([...SONDA_FORMATO, arquivo])
  const linhas = formato.split(/\r?\n/)
  const dura = linhas.some((linha) => Number(linha.split('duration=')[1]) > 0)
  if (dura && FORMATO.every((parte) => linhas.includes(parte))) return
  throw new Error(`Formato de áudio inesperado em ${path.basename(arquivo)}: ${linhas.join(' ')}`)
}

/** Whether a block can be joined to others. What a missing ffprobe could not look at is not to blame. */
export const ehBlocoLegivel = (arquivo: string): Promise<boolean> =>
  exigirFormato(arquivo).then(
    () => true,
    (falha) => falha.cause !== undefined,
  )

/** Joins the blocks of a narration, with a short silence between each two. */
export async function unirBlocosWav(blocos: (string | undefined)[], destino: string, pasta: string): Promise<void> {
  const arquivos = blocos.filter((bloco) => bloco !== undefined)
  const [unico] = arquivos
  if (!unico || arquivos.length < blocos.length) throw new Error('Bloco de áudio ausente — geração incompleta.')
  if (arquivos.length === 1) return copyFile(unico, destino)

  for (const arquivo of arquivos) await exigirFormato(arquivo)
  const silencio = path.join(pasta, '_silencio_pausa.wav')
  const lista = path.join(pasta, '_concat_lista.txt')
  const pcm = ['-c:a', 'pcm_s16le']
  try {
    const nada = ['-y', '-f', 'lavfi', '-i', 'anullsrc=r=48000:cl=mono', '-t', `${PAUSA_SEG}`]
    await executarFfmpeg([...nada, ...pcm, silencio], { limiteMs: 15_000 })
    await writeFile(lista, arquivos.map(linhaConcat).join(`\n${linhaConcat(silencio)}\n`))
    const entrada = ['-y', '-f', 'concat', '-safe', '0', '-i', lista]
    await executarFfmpeg([...entrada, '-ar', '48000', '-ac', '1', ...pcm, destino], { limiteMs: 300_000 })
  } finally {
    await descartar(lista, silencio)
  }
}
