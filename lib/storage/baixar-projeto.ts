import { randomUUID } from 'node:crypto'
import { createReadStream, createWriteStream } from 'node:fs'
import { readdir, rm, stat } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { pipeline } from 'node:stream/promises'
import { ZipFile } from 'yazl'
import { ErroApp } from '@/lib/base/erro-app'
import { estaVivo } from '@/lib/base/esta-vivo'
import { descartar, ehTemporario, listarPasta } from '@/lib/base/pastas'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { ehDaExportacao } from './arquivos-do-projeto'
import { pastaProjetoOuNulo } from './pasta-projeto'
import { lerRegistroDaNarracao } from './registro-da-narracao'

/** Adds a file as it is when its turn comes: a project can be worked on while hours of video are packed. */
async function adicionarArquivo(zip: ZipFile, caminho: string, nome: string): Promise<void> {
  const { mtime } = await stat(caminho)
  zip.addReadStreamLazy(nome, { mtime }, (entregar) => {
    const leitura = createReadStream(caminho)
    leitura.on('error', (erro) => zip.emit('error', erro))
    entregar(null, leitura)
  })
}

/** Which files an archive takes, by their paths in it; all unless told. */
type Escolha = (nome: string) => boolean

/** Adds what a folder holds, depth first, under names relative to it. */
async function adicionarPasta(zip: ZipFile, pasta: string, entra?: Escolha, prefixo = ''): Promise<void> {
  for (const entrada of await listarPasta(pasta)) {
    if (ehTemporario(entrada.nome)) continue
    const caminho = path.join(pasta, entrada.nome)
    const nome = prefixo + entrada.nome
    if (entrada.tipo === 'pasta') {
      if (!entra) zip.addEmptyDirectory(nome)
      await adicionarPasta(zip, caminho, entra, `${nome}/`)
    } else if (!entra || entra(nome)) {
      await adicionarArquivo(zip, caminho, nome)
    }
  }
}

/** What an export hands on. A narration by another service may lie beside the one that counts. */
async function daExportacao(slug: string): Promise<Escolha> {
  const atual = (await lerRegistroDaNarracao(slug))?.audioPath
  const antiga = (nome: string) => atual !== undefined && /^narracao\.\w+$/.test(nome) && nome !== path.basename(atual)
  return (nome) => ehDaExportacao(nome) && !antiga(nome)
}

async function compactar(pasta: string, destino: string, sinal: AbortSignal, entra?: Escolha): Promise<void> {
  const zip = new ZipFile()
  const parar = new AbortController()
  const falha = new Promise<never>((_, recusar) => zip.on('error', recusar))
  const leitura = adicionarPasta(zip, pasta, entra).then(() => zip.end())
  const arquivo = createWriteStream(destino, { mode: 0o600 }) // the temporary folder is everybody's
  const gravacao = pipeline(zip.outputStream, arquivo, {
    signal: AbortSignal.any([sinal, parar.signal]),
  })
  try {
    await Promise.race([falha, Promise.all([leitura, gravacao])])
  } finally {
    parar.abort() // whatever failed, the file is closed and can be deleted
  }
}

/** A server that ends in the middle of a download leaves its archive behind, which can be as large as the project. */
async function apagarAbandonados(): Promise<void> {
  for (const nome of await readdir(tmpdir())) {
    const pid = /^lumora-(\d+)-.*\.zip$/.exec(nome)?.[1]
    if (!pid || estaVivo(Number(pid))) continue
    await rm(path.join(tmpdir(), nome), { force: true }).catch(() => {}) // another user's
  }
}

/**
 * A project's folder as a ZIP file, or what an export of its scenes has made there. It is built on disk: hours of video
 * would not fit into memory.
 */
export async function baixarProjeto(pedido: Request, slug: string): Promise<Response> {
  const pasta = pastaProjetoOuNulo(slug)
  if (!pasta) throw new ErroApp(404, 'Projeto não encontrado.')
  const temporario = path.join(tmpdir(), `lumora-${process.pid}-${randomUUID()}.zip`)
  const apagar = () => descartar(temporario)
  try {
    await apagarAbandonados()
    const soExportacao = new URL(pedido.url).searchParams.get('so') === 'exportacao'
    await compactar(pasta, temporario, pedido.signal, soExportacao ? await daExportacao(slug) : undefined)
    return await servirArquivo(new Request(pedido.url, { method: pedido.method }), temporario, {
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
