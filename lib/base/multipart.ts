import { randomUUID } from 'node:crypto'
import { createWriteStream } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import path from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import busboy from 'busboy'
import { ErroApp } from './erro-app'

export interface ArquivoRecebido {
  campo: string
  /** The name that the sender gave it. */
  nome: string
  tipo: string
  /** Where its bytes lie now; whoever received it moves or deletes it. */
  caminho: string
  bytes: number
}

export interface Multipart {
  campos: Record<string, string>
  arquivos: ArquivoRecebido[]
}

/** Reads a multipart body; its files go straight to disk, into `pasta`, whatever their size. */
export async function receberMultipart(pedido: Request, pasta: string): Promise<Multipart> {
  const tipo = pedido.headers.get('content-type') ?? ''
  if (!pedido.body || !tipo.startsWith('multipart/form-data'))
    throw new ErroApp(400, 'Envie um formulário com arquivo.')
  await mkdir(pasta, { recursive: true })

  const campos: Multipart['campos'] = {}
  const arquivos: ArquivoRecebido[] = []
  const gravacoes: Promise<void>[] = []
  const leitor = busboy({ headers: { 'content-type': tipo }, defParamCharset: 'utf8' })
  leitor.on('field', (campo, valor) => {
    campos[campo] = valor
  })
  leitor.on('file', (campo, fluxo, { filename, mimeType }) => {
    const arquivo = {
      campo,
      nome: filename ?? '',
      tipo: mimeType,
      caminho: path.join(pasta, `.${randomUUID()}.tmp`),
      bytes: 0,
    }
    arquivos.push(arquivo)
    const destino = createWriteStream(arquivo.caminho)
    gravacoes.push(
      pipeline(fluxo, destino).then(() => {
        arquivo.bytes = destino.bytesWritten
      }),
    )
  })

  try {
    await pipeline(Readable.fromWeb(pedido.body as ReadableStream), leitor)
    await Promise.all(gravacoes)
    return { campos, arquivos }
  } catch (erro) {
    await Promise.allSettled(gravacoes)
    await Promise.all(arquivos.map(({ caminho }) => rm(caminho, { force: true })))
    throw erro
  }
}
