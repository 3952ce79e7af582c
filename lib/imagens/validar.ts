import { readFile } from 'node:fs/promises'
import sharp from 'sharp'
import { mensagemDe } from '@/lib/base/erro-app'
import { executarFfprobe } from '@/lib/ffmpeg/executar'
import { comoImagem } from '@/lib/ffmpeg/filtros'

const LADO_MINIMO = 64

type ValidacaoImagem = { ok: true; largura: number; altura: number } | { ok: false; motivo: string }

/** The cheap test of bytes in memory. */
export const pareceJpegValido = (bytes: Uint8Array): boolean =>
  bytes.length > 100 && bytes[0] === 0xff && bytes[1] === 0xd8 && bytes[2] === 0xff

/** Reads a picture to its end; fails for one that is cut off or none at all. */
export const decodificarInteira = (bytes: Buffer): Promise<unknown> => sharp(bytes, { failOn: 'truncated' }).stats()

const FORMATOS = ['jpeg', 'png', 'webp']

/** Size of a picture in one of the formats that engines deliver; null for anything else. */
export async function medirImagem(bytes: Buffer): Promise<{ largura: number; altura: number } | null> {
  const { format, width = 0, height = 0 } = await sharp(bytes).metadata()
  return FORMATOS.includes(format ?? '') && Math.min(width, height) >= LADO_MINIMO
    ? { largura: width, altura: height }
    : null
}

/** Whether these bytes are a whole picture that counts. */
export async function ehImagem(bytes: Buffer): Promise<boolean> {
  try {
    if (bytes.length < 100 || !(await medirImagem(bytes))) return false
    await decodificarInteira(bytes)
    return true
  } catch {
    return false
  }
}

/** The same of a file. */
export const imagemValida = (arquivo: string): Promise<boolean> => readFile(arquivo).then(ehImagem, () => false)

const PERGUNTA = ['-v', 'error', '-select_streams', 'v:0', '-show_entries', 'stream=codec_name,width,height']

/** Whether a file is a whole picture of at least 64 × 64. It never fails: every problem comes back as a reason. */
export async function validarImagemNoDisco(arquivo: string): Promise<ValidacaoImagem> {
  let entrada: Buffer
  let linhas: string
  try {
    entrada = await readFile(arquivo) // of its path, ffprobe would take a "%" or "{" in a folder's name for a pattern
    const saida = ['-of', 'default=noprint_wrappers=1', '-']
    linhas = await executarFfprobe([...PERGUNTA, ...comoImagem(entrada), ...saida], { entrada })
  } catch (erro) {
    return { ok: false, motivo: `ffprobe falhou ao decodificar: ${mensagemDe(erro)}` }
  }
  const campos = Object.fromEntries(linhas.split(/\r?\n/).map((linha) => linha.split('=')))
  const { codec_name: codec = '?' } = campos
  const largura = Number(campos.width) || 0
  const altura = Number(campos.height) || 0
  if (codec === '?' || largura < LADO_MINIMO || altura < LADO_MINIMO) {
    const achado = `codec=${codec}, ${largura}x${altura}`
    return { ok: false, motivo: `ffprobe não confirmou uma imagem decodificável (${achado})` }
  }
  // ffprobe is content with the head of a file whose rest was cut off.
  try {
    await decodificarInteira(entrada)
    return { ok: true, largura, altura }
  } catch (erro) {
    return { ok: false, motivo: `a imagem chegou incompleta ou danificada (${mensagemDe(erro)})` }
  }
}
