import { type BinaryLike, createHash } from 'node:crypto'
import { createReadStream } from 'node:fs'
import { pipeline } from 'node:stream/promises'

// All in lower-case hexadecimal.

export const sha1 = (texto: string): string => createHash('sha1').update(texto).digest('hex')

export const sha256 = (dados: BinaryLike): string => createHash('sha256').update(dados).digest('hex')

export async function sha256DoArquivo(arquivo: string): Promise<string> {
  const hash = createHash('sha256')
  await pipeline(createReadStream(arquivo), hash)
  return hash.digest('hex')
}
