import { open } from 'node:fs/promises'
import { ErroApp } from '@/lib/base/erro-app'
import { exigirTamanho } from '@/lib/base/multipart'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { executarFfprobe } from '@/lib/ffmpeg/executar'

export const TAMANHO_MAXIMO_BYTES = 10 * 2 ** 20

const MENOR_LADO = 16
const MAIOR_LADO = 4096

const AVISO_SEM_TRANSPARENCIA =
  'Esta imagem não parece ter transparência (canal alfa) — ela será exibida com fundo sólido. O fundo NÃO será removido automaticamente.'

interface ImagemValidada {
  formato: 'png' | 'webp'
  /** The image can be used, but has no transparency. */
  aviso?: string
}

const recusar = (mensagem: string, cause?: unknown) => new ErroApp(400, mensagem, { cause })

async function formatoPelaAssinatura(arquivo: string): Promise<'png' | 'webp' | null> {
  const leitor = await open(arquivo)
  try {
    const { buffer } = await leitor.read(Buffer.alloc(12), 0, 12)
    if (buffer.subarray(0, 8).equals(Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'))) return 'png'
    return buffer.toString('latin1', 0, 4) === 'RIFF' && buffer.toString('latin1', 8) === 'WEBP' ? 'webp' : null
  } finally {
    await leitor.close()
  }
}

/** Checks an image by its content, whatever its name says; refuses one that cannot be laid over a video. */
export async function validarUploadMarcaDagua(arquivo: string): Promise<ImagemValidada> {
  exigirTamanho(await tamanhoDoArquivo(arquivo), TAMANHO_MAXIMO_BYTES)
  const formato = await formatoPelaAssinatura(arquivo)
  if (!formato) {
    throw recusar(
      'Formato não reconhecido pela assinatura real do arquivo — envie um PNG ou WEBP genuíno (a extensão do nome não é suficiente).',
    )
  }

  const naoAbre = (causa?: unknown) =>
    recusar('Falha ao processar a imagem — arquivo pode estar corrompido ou em formato inesperado.', causa)
  const perguntar = (campos: string, ...opcoes: string[]) =>
    executarFfprobe([
      '-v',
      'error',
      ...opcoes,
      '-select_streams',
      'v:0',
      '-show_entries',
      `stream=${campos}`,
      '-of',
      'csv=s=x:p=0',
      arquivo,
    ]).catch((erro) => {
      throw naoAbre(erro)
    })

  const resposta = await perguntar('width,height,pix_fmt')
  const [, largura, altura, pixels = ''] = /^(\d+)x(\d+)x?(.*)/.exec(resposta) ?? []
  const lados = [Number(largura), Number(altura)]
  if (!lados.every((lado) => lado > 0)) {
    throw recusar('Não foi possível ler as dimensões da imagem — arquivo pode estar corrompido.')
  }
  const tamanho = `${largura}x${altura}px`
  if (Math.min(...lados) < MENOR_LADO) throw recusar(`Imagem muito pequena (${tamanho}) — mínimo 16x16px.`)
  if (Math.max(...lados) > MAIOR_LADO) throw recusar(`Imagem muito grande (${tamanho}) — máximo 4096x4096px.`)
  // Half a file still tells its size.
  if (!Number.parseInt(await perguntar('nb_read_frames', '-count_frames'), 10)) throw naoAbre()
  const temTransparencia = /a$|rgba|argb|yuva|ya8|ya16|pa8/i.test(pixels)
  return { formato, ...(!temTransparencia && { aviso: AVISO_SEM_TRANSPARENCIA }) }
}
