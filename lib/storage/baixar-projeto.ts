import { randomUUID } from 'node:crypto'
import { createWriteStream } from 'node:fs'
import { readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import { ZipFile } from 'yazl'
import { ErroApp } from '@/lib/base/erro-app'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { pastaProjetoOuNulo } from './pasta-projeto'

/** Adds what a folder holds, depth first, under names relative to it. */
async function adicionarPasta(zip: ZipFile, pasta: string, prefixo = ''): Promise<void> {
  for (const entrada of await readdir(pasta, { withFileTypes: true })) {
    const caminho = path.join(pasta, entrada.name)
    const nome = prefixo + entrada.name
    if (entrada.isDirectory()) {
      zip.addEmptyDirectory(nome)
      await adicionarPasta(zip, caminho, `${nome}/`)
    } else {
      zip.addFile(caminho, nome)
    }
  }
}

async function compactar(pasta: string, destino: string, sinal: AbortSignal): Promise<void> {
  const zip = new ZipFile()
  const falha = new Promise<never>((_, recusar) => zip.on('error', recusar))
  const gravacao = pipeline(zip.outputStream, createWriteStream(destino), { signal: sinal })
  await adicionarPasta(zip, pasta)
  zip.end()
  await Promise.race([gravacao, falha])
}

/** A project's folder as a ZIP file. It is built on disk: hours of video would not fit into memory. */
export async function baixarProjeto(pedido: Request, slug: string): Promise<Response> {
  const pasta = pastaProjetoOuNulo(slug)
  if (!pasta) throw new ErroApp(404, 'Projeto não encontrado.')
  const temporario = path.join(tmpdir(), `lumora-${randomUUID()}.zip`)
  const apagar = () => rm(temporario, { force: true })
  try {
    await compactar(pasta, temporario, pedido.signal)
    return await servirArquivo(new Request(pedido.url), temporario, {
      tipo: 'application/zip',
      // A header carries Latin-1 only.
      cabecalhos: { 'Content-Disposition': `attachment; filename="${encodeURIComponent(slug)}.zip"` },
      aoFechar: apagar,
    })
  } catch (erro) {
    await apagar()
    console.error('Erro ao criar ZIP:', erro)
    throw new ErroApp(500, 'Não foi possível criar o arquivo ZIP.', { cause: erro })
  }
}
