import { readFile, stat } from 'node:fs/promises'
import path from 'node:path'
import { executarFfprobe } from './executar'

export const ehArquivo = (arquivo: string): Promise<boolean> =>
  stat(arquivo).then(
    (estado) => estado.isFile(),
    () => false,
  )

/** The sounds that can be mixed into a video, and that libraries hold; extensions in lower case. */
export const EXTENSOES_AUDIO_SUPORTADAS = ['.mp3', '.wav', '.m4a', '.aac', '.ogg']

/** For sounds from anywhere: a playlist that is called a sound would have FFmpeg open whatever files it names. */
export const SEM_LISTAS = ['-format_whitelist', 'wav,w64,mp3,mov,aac,ogg,flac,matroska']

/** The same for pictures. "100%d.png" is a name, not a numbered series. */
export const SO_IMAGENS = ['-format_whitelist', 'image2,png_pipe,jpeg_pipe,webp_pipe', '-pattern_type', 'none']

/** Such a picture by its bytes: FFmpeg itself would take its name for a series all the same. */
export const IMAGEM_NA_ENTRADA = ['-format_whitelist', 'png_pipe,jpeg_pipe,webp_pipe', '-i', 'pipe:0']

export type ValidacaoArquivoAudio = { valido: true; duracaoSeg: number } | { valido: false; erro: string }

/** Whether a file holds sound that can be mixed in. `extensao` stands for a file that does not bear its own name yet. */
export async function validarArquivoAudio(
  caminho: string,
  extensao = path.extname(caminho),
): Promise<ValidacaoArquivoAudio> {
  const tipo = extensao.toLowerCase()
  if (!EXTENSOES_AUDIO_SUPORTADAS.includes(tipo)) {
    return { valido: false, erro: `Formato não suportado (${tipo || 'sem extensão'}). Use MP3, WAV, M4A, AAC ou OGG.` }
  }
  if (!(await ehArquivo(caminho))) return { valido: false, erro: 'Arquivo de música não encontrado no caminho salvo.' }
  const pergunta = ['-v', 'error', '-select_streams', 'a:0', '-show_entries', 'stream=index:format=duration']
  try {
    const resposta = await executarFfprobe([...SEM_LISTAS, ...pergunta, '-of', 'json', caminho], { limiteMs: 30_000 })
    const { streams, format } = JSON.parse(resposta)
    const duracaoSeg = Number.parseFloat(format?.duration)
    if (streams?.length && duracaoSeg > 0) return { valido: true, duracaoSeg }
    return { valido: false, erro: 'Arquivo de música inválido — nenhum stream de áudio legível.' }
  } catch {
    const erro = 'Não foi possível ler o arquivo de música (FFprobe falhou) — pode estar corrompido.'
    return { valido: false, erro }
  }
}

export const EXTENSOES_MARCA_DAGUA_SUPORTADAS = ['.png', '.webp']

type ValidacaoArquivoMarcaDagua = { valido: true } | { valido: false; erro: string }

/** Whether a file is an image that can be laid over the video. */
export async function validarArquivoMarcaDagua(caminho: string): Promise<ValidacaoArquivoMarcaDagua> {
  if (!EXTENSOES_MARCA_DAGUA_SUPORTADAS.includes(path.extname(caminho).toLowerCase())) {
    return { valido: false, erro: "A marca-d'água precisa ser um arquivo PNG ou WEBP (com transparência)." }
  }
  if (!(await ehArquivo(caminho))) {
    return { valido: false, erro: "Arquivo de marca-d'água não encontrado no caminho salvo." }
  }
  const pergunta = ['-v', 'error', '-select_streams', 'v:0', '-show_entries', 'stream=width', '-of', 'csv=p=0']
  // Of its path, FFmpeg would take a "%" in a folder's name for a pattern.
  const largura = await readFile(caminho)
    .then((entrada) => executarFfprobe([...pergunta, ...IMAGEM_NA_ENTRADA], { limiteMs: 30_000, entrada }))
    .catch(() => '')
  if (largura) return { valido: true }
  return { valido: false, erro: 'Não foi possível ler o arquivo de imagem (pode estar corrompido).' }
}

const TAMANHO = ['-select_streams', 'v:0', '-show_entries', 'stream=width,height:stream_side_data=rotation']

/** The size in which a video is shown: phones store upright ones lying on their side. */
export async function lerResolucaoVideo(caminho: string): Promise<{ largura: number; altura: number }> {
  const resposta = await executarFfprobe(['-v', 'error', ...TAMANHO, '-of', 'json', caminho], { limiteMs: 30_000 })
  const { width, height, side_data_list: lados = [] } = JSON.parse(resposta).streams?.[0] ?? {}
  if (!width || !height) throw new Error('Não foi possível determinar a resolução do vídeo.')
  const deitado = lados.some(({ rotation = 0 }) => Math.abs(rotation) % 180 === 90)
  return deitado ? { largura: height, altura: width } : { largura: width, altura: height }
}
