import { writeFile } from 'node:fs/promises'
import sharp from 'sharp'
import { formatoDaImagem } from '@/comum/imagens/formato'
import { esquecerOrigemImagemAgnes, registrarOrigemImagemAgnes } from '@/lib/agnes/imagens-origem'
import { trocarArquivo } from '@/lib/base/pastas'
import { caminhoDaChave } from './arquivos'
import { pareceJpegValido, validarImagemNoDisco } from './validar'

export const QUALIDADE_JPEG = 92

/** JPEG bytes stay as they are; PNG and WEBP become JPEG. What is neither is given back for the checks to refuse. */
export async function emJpeg(bytes: Buffer): Promise<Buffer> {
  const formato = formatoDaImagem(bytes)
  if (!formato || formato === 'image/jpeg') return bytes
  return sharp(bytes, { failOn: 'truncated' }).jpeg({ quality: QUALIDADE_JPEG }).toBuffer()
}

/**
 * Stores a JPEG once it has proved to be a whole picture; until then the file that stood there stays.
 * `antesDeTrocar` runs between the two. Fails with the reason.
 */
export const gravarImagem = (destino: string, bytes: Buffer, antesDeTrocar?: () => Promise<void>): Promise<void> =>
  trocarArquivo(destino, async (temporario) => {
    if (!pareceJpegValido(bytes)) {
      throw new Error('resposta não é um JPEG válido (bytes insuficientes ou assinatura errada)')
    }
    await writeFile(temporario, bytes, { flush: true })
    const validacao = await validarImagemNoDisco(temporario)
    if (!validacao.ok) throw new Error(validacao.motivo)
    await antesDeTrocar?.()
  })

/** Stores the image of a shot. `urlPublica` is where Agnes hosts this very picture, if it does. */
export const gravarImagemDaTomada = (slug: string, chave: string, bytes: Buffer, urlPublica?: string): Promise<void> =>
  gravarImagem(caminhoDaChave(slug, chave), bytes, () =>
    // Before the file: a crash in between must not leave a new picture beside the address of the old one.
    urlPublica ? registrarOrigemImagemAgnes(slug, chave, urlPublica) : esquecerOrigemImagemAgnes(slug, chave),
  )
